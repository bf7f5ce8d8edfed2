/*
 * Lists the rows of the referral settings form as plain data. The referral screen hands them to
 * SettingsForm together with the loaded settings and the save function, and each row with a name
 * stands for the setting of that name. Nothing is checked or computed here apart from the help
 * texts about caps, which are put together when the module loads.
 */
import type { TextTriple } from '#core/model/language.ts';
import type { ReferralSettings } from '#core/model/records/referral-rules.ts';
import type { FormField } from '../../../common/index.ts';

/**
 * Adds the meaning of 0 to a help text in each of the three languages, in the order Persian,
 * English, Arabic. 'For each referrer.' becomes 'For each referrer. 0 means no cap.' It only words
 * the rule; use it just for settings where 0 really lifts the cap.
 */
const noLimit = (...rest: TextTriple): TextTriple => [
  `${rest[0]} ۰ یعنی بدون سقف.`,
  `${rest[1]} 0 means no cap.`,
  `${rest[2]} 0 يعني بلا حد.`,
];

/**
 * The order here is the order of the form: a heading opens a group that runs to the next heading,
 * and the main switch stands before the first one. Three settings are caps with the note about 0:
 * sagfPadash, sagfRozane and sagfKol. The days for entering a code have no such note, as theirs is
 * a time window. {code} and {link} in the help of the message are literal text, not template
 * slots, so they must stay unchanged in each language.
 */
export const settingFields: readonly FormField<ReferralSettings>[] = [
  {
    kind: 'switch',
    name: 'faal',
    label: ['برنامه‌ی معرفی روشن است', 'Referral programme is on', 'برنامج الإحالة مفعّل'],
    help: [
      'وقتی خاموش است، دعوت تازه‌ای ثبت و پاداشی پرداخت نمی‌شود.',
      'While off, no new invite is recorded and nothing is paid.',
      'حين يكون متوقفًا لا تُسجّل دعوة جديدة ولا يُدفع شيء.',
    ],
  },
  {
    kind: 'heading',
    label: [
      'پاداش‌ها (هر وارنوکوین یک تومان است)',
      'Rewards (a VarnuCoin is a toman)',
      'المكافآت (الوارنوكوين تومان واحد)',
    ],
  },
  {
    kind: 'amount',
    name: 'padashHarDaavat',
    label: ['پاداش هر دعوت (معرف)', 'Reward per invite (referrer)', 'مكافأة كل دعوة (الداعي)'],
  },
  {
    kind: 'amount',
    name: 'padashDaavatShode',
    label: ['هدیه‌ی خوش‌آمد (دعوت‌شده)', 'Welcome credit (invitee)', 'رصيد الترحيب (المدعو)'],
  },
  {
    kind: 'amount',
    name: 'sagfPadash',
    label: ['سقف دریافت هر معرف', 'Lifetime payout cap per referrer', 'الحد الأقصى لما يكسبه الداعي'],
    help: noLimit(
      'بیشترین چیزی که یک نفر از دعوت‌ها می‌گیرد.',
      'The most that one account can ever earn.',
      'أقصى ما يمكن لحساب واحد كسبه.',
    ),
  },
  { kind: 'heading', label: ['محدودیت‌ها', 'Limits', 'الحدود'] },
  {
    kind: 'number',
    name: 'panjereEntesabRooz',
    label: ['مهلت ثبت کد (روز)', 'Days to enter a code', 'أيام إدخال الرمز'],
    help: [
      'تا چند روز پس از عضویت می‌شود کد معرف را وارد کرد.',
      'For so many days after signing up a newcomer may enter a code.',
      'عدد الأيام بعد التسجيل التي يمكن فيها إدخال رمز.',
    ],
  },
  {
    kind: 'number',
    name: 'sagfRozane',
    label: ['دعوت تأییدشده در روز', 'Confirmed invites a day', 'الدعوات المؤكدة في اليوم'],
    help: noLimit('برای هر معرف.', 'For each referrer.', 'لكل داعٍ.'),
  },
  {
    kind: 'number',
    name: 'sagfKol',
    label: ['دعوت تأییدشده در کل', 'Confirmed invites in total', 'الدعوات المؤكدة إجمالًا'],
    help: noLimit('برای هر معرف.', 'For each referrer.', 'لكل داعٍ.'),
  },
  { kind: 'heading', label: ['متن و لینک اشتراک‌گذاری', 'Share text and link', 'نص المشاركة ورابطها'] },
  {
    kind: 'text',
    name: 'matnEshterakGozari',
    label: ['پیام آماده‌ی ارسال', 'Ready-to-send message', 'رسالة جاهزة للإرسال'],
    lines: 3,
    help: [
      '{code} و {link} با کد و لینک هر کاربر جایگزین می‌شوند. خالی یعنی متن خود برنامه.',
      '{code} and {link} are replaced with each user’s own. Left empty, the app’s own text is used.',
      'يُستبدل {code} و{link} برمز كل مستخدم ورابطه. إن تُرك فارغًا يُستخدم نص التطبيق.',
    ],
  },
  {
    kind: 'text',
    name: 'linkPaye',
    label: ['لینک پایه', 'Base link', 'الرابط الأساسي'],
    latin: true,
    keyboard: 'url',
    help: [
      'کد هر کاربر پشت آن می‌آید. خالی یعنی لینک خود برنامه.',
      'Each user’s code follows it. Left empty, the app’s own link is used.',
      'يأتي رمز كل مستخدم بعده. إن تُرك فارغًا يُستخدم رابط التطبيق.',
    ],
  },
];
