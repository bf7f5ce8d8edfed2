// The closed sets of names that the server speaks of, with how each looks.
import { memberOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { jobTitles, logTitles } from '#core/model/monitor.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import type { ReadableColor } from '#core/ui/theme/palette.ts';

/**
 * Turns names that come from the server into something to show: an icon, a tone and a label in
 * three languages. The lookups share one pattern: `memberOf` searches a fixed table, and `??`
 * supplies a fallback, so a new name from the server still gets a look. What the fallback says
 * differs and matters: events, jobs and logs show their raw name, sources and areas become
 * "Other", while health and services count as healthy. Some tables are exported too, and the types
 * of their keys are drawn from them, so the names stand in one place.
 */
export interface Look {
  readonly icon: IconName;
  readonly tone: ReadableColor;
  readonly label: TextTriple;
}

/**
 * Takes the label as three loose words in the order Persian, English, Arabic. That is the order
 * `t` is called with, so words in the wrong order would show in the wrong language.
 */
const look = (icon: IconName, tone: ReadableColor, ...label: TextTriple): Look => ({ icon, tone, label });
/**
 * For names without a translation: the same word stands in for all three languages.
 */
const asItIs = (name: string): TextTriple => [name, name, name];

/** What is not in the table shows its own name. */
const looksOf = (looks: Readonly<Record<string, Look>>, other: IconName) => (name: string) =>
  memberOf(looks, name) ?? look(other, 'textMuted', ...asItIs(name));

/**
 * `looksOf` binds the table and the spare icon once and returns the lookup itself. So
 * `eventLook("login")` gives the sign-in look, and an unlisted "export" gives the spare icon, a
 * muted tone and the label "export".
 */
export const eventLook = looksOf(
  {
    login: look('login', 'success', 'ورود', 'Sign-in', 'تسجيل دخول'),
    logout: look('logout', 'textMuted', 'خروج', 'Sign-out', 'تسجيل خروج'),
    failed_login: look('gpp_bad', 'danger', 'ورود ناموفق', 'Failed sign-in', 'تسجيل دخول فاشل'),
    forbidden: look('block', 'danger', 'دسترسی رد شد', 'Access denied', 'رُفض الوصول'),
    rate_limited: look('speed', 'warning', 'محدودیت تعداد', 'Too many attempts', 'محاولات كثيرة'),
    restart: look('restart_alt', 'info', 'شروع دوباره‌ی سرور', 'Server restart', 'إعادة تشغيل الخادم'),
  },
  'circle_notifications',
);
/**
 * Signing out counts here as much as signing in; a failed sign-in belongs to the dangers below.
 */
const comings: ReadonlySet<string> = new Set(['login', 'logout']);
export const isComing = ({ kind }: { readonly kind: string }): boolean => comings.has(kind);
/**
 * Chosen apart from the tones above: a restart is listed here although its look has the tone
 * `info`. A kind that is in neither set is false for both tests.
 */
const dangers: ReadonlySet<string> = new Set(['failed_login', 'forbidden', 'rate_limited', 'restart']);
export const isDanger = ({ kind }: { readonly kind: string }): boolean => dangers.has(kind);

/** In the order in which they are stacked. */
export const errorSources = {
  server: look('dns', 'danger', 'خطای سرور', 'Server error', 'خطأ في الخادم'),
  panic: look('local_fire_department', 'gold', 'خطای پیش‌بینی‌نشده', 'Unforeseen error', 'خطأ غير متوقع'),
  job: look('schedule', 'textMuted', 'کار پس‌زمینه', 'Background job', 'مهمة خلفية'),
  client: look('phone_android', 'info', 'اپ', 'App', 'التطبيق'),
} as const satisfies Readonly<Record<string, Look>>;
export type ErrorSource = keyof typeof errorSources;
/**
 * `Object.keys` keeps the order in which such keys are written, so this is server, panic, job,
 * client. The cast is needed because its result is typed as plain strings.
 */
export const sourceNames = Object.keys(errorSources) as readonly ErrorSource[];
export const sourceLook = (source: string): Look =>
  memberOf<Look>(errorSources, source) ?? look('help_outline', 'textMuted', 'سایر', 'Other', 'أخرى');

export const problemStates = {
  open: ['باز', 'Open', 'مفتوحة'],
  regressed: ['برگشته', 'Back again', 'عادت'],
  resolved: ['حل‌شده', 'Resolved', 'محلولة'],
  ignored: ['نادیده', 'Ignored', 'متجاهلة'],
} as const satisfies Readonly<Record<string, TextTriple>>;
/**
 * An unlisted status reads as open, which agrees with `isOpenProblem`, so the label and the test
 * don't contradict each other.
 */
export const problemState = (status: string): TextTriple =>
  memberOf<TextTriple>(problemStates, status) ?? problemStates.open;
/**
 * Names the closed states and not the open ones. So `regressed` is open again, and so is a status
 * that nobody listed.
 */
export const isOpenProblem = (status: string) => status !== 'resolved' && status !== 'ignored';

/**
 * Lists only the states that aren't plainly healthy. Anything else falls through to "Healthy", so
 * a new kind of trouble shows as green until it gets an entry here.
 */
export const healthLook = (health: string): Look =>
  memberOf(
    {
      failing: look('error', 'danger', 'در حال خطا', 'Failing', 'تفشل'),
      overdue: look('schedule', 'warning', 'عقب‌افتاده', 'Overdue', 'متأخرة'),
      never: look('help', 'warning', 'اجرا نشده', 'Never run', 'لم تعمل'),
      starting: look('hourglass_top', 'info', 'در انتظار اولین اجرا', 'Waiting for its first run', 'بانتظار أول تشغيل'),
      idle: look('pause_circle', 'textMuted', 'بی‌رویداد', 'Nothing to do', 'لا شيء لعمله'),
    },
    health,
  ) ?? look('check_circle', 'success', 'سالم', 'Healthy', 'سليمة');

/**
 * Works like `healthLook`: a status other than these three shows as healthy.
 */
export const serviceState = (status: string): Look =>
  memberOf(
    {
      degraded: look('hub', 'warning', 'ناپایدار', 'Unstable', 'غير مستقرة'),
      down: look('hub', 'danger', 'قطع', 'Down', 'متوقفة'),
      idle: look('hub', 'textMuted', 'بی‌فراخوانی', 'No calls', 'بلا استدعاءات'),
    },
    status,
  ) ?? look('hub', 'success', 'سالم', 'Healthy', 'سليمة');

const outsideKinds: Readonly<Record<string, readonly [icon: IconName, label: TextTriple]>> = {
  sms: ['sms', ['پیامک', 'SMS', 'الرسائل القصيرة']],
  push: ['notifications', ['اعلان', 'Push', 'الإشعارات']],
  llm: ['smart_toy', ['هوش مصنوعی', 'AI', 'الذكاء الاصطناعي']],
  price: ['show_chart', ['منبع قیمت', 'Price source', 'مصدر الأسعار']],
  oauth2: ['key', ['ورود با حساب بیرونی', 'Sign-in with another account', 'الدخول بحساب خارجي']],
  geo: ['public', ['جای نشانی‌ها', 'Location of addresses', 'موقع العناوين']],
  storage: ['cloud', ['فضای فایل', 'File storage', 'تخزين الملفات']],
  email: ['email', ['ایمیل', 'Email', 'البريد']],
  website: ['language', ['بازسازی سایت', 'Website', 'الموقع']],
};

/** An outside service by its kind and provider, such as "llm:api.example". */
export function outsideLook({ name, kind }: { readonly name: string; readonly kind: string }) {
  const [icon, label] = memberOf(outsideKinds, kind) ?? (['extension', asItIs(name)] as const);
  // Takes what follows the first colon or dot that has something after it: "llm:api.example" gives
  // "api.example", later dots included. A bare "geo" has no match and gives the empty string.
  const provider = /[:.](.+)$/.exec(name)?.[1] ?? '';
  // The filter drops an empty provider, so "geo" shows its label without a trailing bullet, while
  // "llm:api.example" reads "AI • api.example". `map` keeps the three words but loses the tuple
  // type, hence the cast.
  return { icon, label: label.map((word) => [word, provider].filter(Boolean).join(' • ')) as unknown as TextTriple };
}

/**
 * A job without a title shows its raw name, the same in the three languages.
 */
export const jobTitle = (name: string): TextTriple => memberOf(jobTitles, name) ?? asItIs(name);
export const logTitle = (name: string): TextTriple => memberOf(logTitles, name) ?? asItIs(name);

export const platformLook = (platform: string): Look =>
  memberOf(
    {
      android: look('android', 'primary', 'اندروید', 'Android', 'أندرويد'),
      ios: look('phone_iphone', 'primary', 'iOS', 'iOS', 'iOS'),
      web: look('language', 'primary', 'وب', 'Web', 'الويب'),
      windows: look('desktop_windows', 'primary', 'ویندوز', 'Windows', 'ويندوز'),
      macos: look('laptop_mac', 'primary', 'مک', 'Mac', 'ماك'),
      linux: look('terminal', 'primary', 'لینوکس', 'Linux', 'لينكس'),
    },
    platform,
  ) ?? look('help_outline', 'textMuted', 'نامشخص', 'Unknown', 'غير معروف');

export const segments = {
  power: look('bolt', 'success', 'پرکار', 'Very active', 'نشطون جدًا'),
  regular: look('event_repeat', 'info', 'منظم', 'Regular', 'منتظمون'),
  casual: look('schedule', 'warning', 'گاه‌به‌گاه', 'Now and then', 'أحيانًا'),
  dormant: look('bedtime', 'textMuted', 'خاموش', 'Dormant', 'خاملون'),
} as const satisfies Readonly<Record<string, Look>>;
export type Segment = keyof typeof segments;
/**
 * An unlisted segment is shown as `casual`, not as unknown.
 */
export const segmentLook = (segment: string): Look => memberOf<Look>(segments, segment) ?? segments.casual;

/**
 * Holds no tone, since `areaLook` gives the same one to known and unknown areas. The icon comes
 * first, then the three words.
 */
const areas: Readonly<Record<string, readonly [icon: IconName, ...label: TextTriple]>> = {
  admin: ['admin_panel_settings', 'پنل مدیریت', 'Staff console', 'لوحة الإدارة'],
  aghsat: ['credit_card', 'اقساط', 'Installments', 'الأقساط'],
  app_update: ['system_update', 'به‌روزرسانی اپ', 'App updates', 'تحديث التطبيق'],
  article: ['article', 'مقاله‌ها', 'Articles', 'المقالات'],
  assistant: ['smart_toy', 'دستیار مالی', 'Assistant', 'المساعد'],
  attachment: ['attach_file', 'فایل‌ها', 'Files', 'الملفات'],
  auth: ['lock_outline', 'ورود و حساب کاربری', 'Sign-in and account', 'الدخول والحساب'],
  bank_sms: ['sms', 'پیامک بانکی', 'Bank messages', 'رسائل البنك'],
  basic: ['dataset', 'اطلاعات پایه', 'Reference data', 'البيانات المرجعية'],
  building: ['apartment', 'ساختمان', 'Buildings', 'المباني'],
  chat: ['chat_bubble_outline', 'گفتگو', 'Chat', 'المحادثة'],
  chek: ['payments', 'چک‌ها', 'Cheques', 'الشيكات'],
  daraei: ['pie_chart', 'دارایی و بازار', 'Assets and market', 'الأصول والسوق'],
  dong: ['groups', 'دنگ', 'Dong', 'دونغ'],
  hadaf: ['flag', 'هدف‌ها', 'Goals', 'الأهداف'],
  hesab_banki: ['account_balance', 'حساب‌ها', 'Accounts', 'الحسابات'],
  hoshdar: ['notifications_active', 'هشدارها', 'Alerts', 'التنبيهات'],
  notification: ['notifications_none', 'اعلان‌ها', 'Notifications', 'الإشعارات'],
  plan: ['event_note', 'برنامه‌ریزی', 'Planning', 'التخطيط'],
  preferences: ['tune', 'شخصی‌سازی', 'Personalisation', 'التخصيص'],
  property: ['home_work', 'املاک', 'Property', 'العقارات'],
  referral: ['card_giftcard', 'دعوت از دوستان', 'Inviting friends', 'دعوة الأصدقاء'],
  reminder: ['alarm', 'یادآورها', 'Reminders', 'التذكيرات'],
  support: ['support_agent', 'پشتیبانی', 'Support', 'الدعم'],
  sync: ['sync', 'همگام‌سازی', 'Synchronisation', 'المزامنة'],
  talab: ['handshake', 'طلب و بدهی', 'Debts', 'الديون'],
  transaction: ['receipt_long', 'تراکنش و بودجه', 'Transactions and budgets', 'المعاملات والميزانيات'],
  wallet: ['account_balance_wallet', 'کیف پول و پاداش', 'Wallet and rewards', 'المحفظة والمكافآت'],
};

/**
 * For "chek" this gives the payments icon and "Cheques"; an unlisted area becomes "Other", and its
 * raw name isn't shown.
 */
export function areaLook(area: string): Look {
  const known = memberOf(areas, area);
  return known
    ? look(known[0], 'primary', known[1], known[2], known[3])
    : look('keyboard_control', 'primary', 'سایر', 'Other', 'أخرى');
}

/**
 * An action other than these three, such as "read", gets the muted tone.
 */
export const actionTone = (action: string): ReadableColor =>
  memberOf<ReadableColor>({ create: 'success', update: 'warning', delete: 'danger' }, action) ?? 'textMuted';
