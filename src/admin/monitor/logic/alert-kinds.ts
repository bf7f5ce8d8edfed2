// What the server warns of: what it means, and where to look next.
import { memberOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { countText, durationText, msText, percentText, type Writing } from './texts.ts';

/**
 * Explains the alerts of the server: an icon, a meaning in three languages, often a hint on where
 * to look, and a way to write the figures. Callers hand the name of a kind to `alertKind` and get
 * an entry back even for a name that isn't listed. They then pass the raw value or threshold to
 * `write`, which knows the unit of that kind, be it percent, milliseconds, seconds, days or a
 * plain count. So the unit is settled here, once for each kind, and callers don't convert anything
 * beforehand.
 */
export interface AlertKind {
  readonly icon: IconName;
  readonly meaning: TextTriple;
  /**
   * May be absent: `collector_stalled` and the fallback for unlisted kinds have none, so whoever
   * shows an alert must cope with undefined.
   */
  readonly hint?: TextTriple;
  /** How its figures are written. */
  readonly write: (value: number, writing: Writing) => string;
}

/**
 * Rounds before writing, so a queue lag of 3.6 is shown as 4. It serves `queue_lag` and the kinds
 * that aren't listed.
 */
const rounded = (value: number, writing: Writing) => countText(Math.round(value), writing);
/**
 * Expects a value that is already in days and rounds it to the nearest whole one: 12.4 becomes "12
 * days" and 12.5 becomes "13 days". Anything below half a day therefore reads as 0 days. Both
 * `cert_expiry` and `disk_forecast` write their figures this way.
 */
const inDays = (value: number, { t }: Writing) => {
  const days = Math.round(value);
  return t(`${days} روز`, `${days} days`, `${days} أيام`);
};

/**
 * Kept general on purpose of its use: it has to hold true for a kind about which nothing more is
 * known than that a threshold was crossed.
 */
const crossed: TextTriple = [
  'یکی از آستانه‌های پایش رد شده است.',
  'One of the monitor’s thresholds was crossed.',
  'جرى تجاوز أحد حدود المراقبة.',
];
/**
 * What `alertKind` gives for a name outside the table. The unit of such a figure isn't known, so
 * it is written as a rounded count without one: 12.7 shows as 13. It carries no hint.
 */
const unknown: AlertKind = { icon: 'warning_amber', meaning: crossed, write: rounded };

/**
 * One object stands behind `job_failing`, `job_overdue` and `job_never`. A change to its texts or
 * its writer shows in all three, so a kind that needs words of its own must first get its own
 * entry in the table.
 */
const aboutJobs: AlertKind = {
  icon: 'settings_suggest',
  meaning: [
    'کاری که سرور خودش انجام می‌دهد، آن‌طور که باید پیش نمی‌رود.',
    'Something that the server does by itself isn’t going as it should.',
    'عملٌ يقوم به الخادم بنفسه لا يسير كما ينبغي.',
  ],
  hint: [
    'تب «پس‌زمینه» را باز کن و آخرین خطای این کار را ببین.',
    'Open the “Background” tab and look at the last error of this job.',
    'افتح تبويب «الخلفية» وانظر إلى آخر خطأ لهذه المهمة.',
  ],
  // The figures of job alerts are taken as seconds, which is what `durationText` is given
  // elsewhere in the table too, so they pass through without scaling.
  write: (seconds, writing) => durationText(seconds, writing),
};

/** Also what the figures of the same name mean. */
const kinds: Readonly<Record<string, AlertKind>> = {
  error_rate: {
    icon: 'error_outline',
    meaning: [
      'سهم درخواست‌هایی که سرور نتوانسته درست پاسخ دهد. آنچه سرور رد کرده، مثل نشست منقضی یا فرم نادرست، اینجا شمرده نمی‌شود. زیر ۲٪ عادی است؛ بالاتر یعنی بخشی از کاربران همین حالا با خطا روبه‌رو می‌شوند.',
      'The share of requests that the server failed to answer. What it refused, such as an expired session or an invalid form, isn’t counted here. Below 2% is normal; more means that some users are seeing errors right now.',
      'نسبة الطلبات التي عجز الخادم عن الإجابة عنها. ما رفضه الخادم، كجلسة منتهية أو نموذج غير صحيح، لا يُحتسب هنا. ما دون 2٪ طبيعي، وما فوقه يعني أن بعض المستخدمين يواجهون أخطاء الآن.',
    ],
    hint: [
      'در تب «API» بخش «خطاهای اخیر» را ببین: کدام مسیر بیشترین خطا را می‌دهد؟',
      'See “Recent errors” on the “API” tab: which path fails most?',
      'انظر «الأخطاء الأخيرة» في تبويب «API»: أي مسار يفشل أكثر؟',
    ],
    write: percentText,
  },
  latency: {
    icon: 'timelapse',
    meaning: [
      'از هر ۱۰۰ درخواست، ۹۵ تا سریع‌تر از این پاسخ گرفته‌اند. هرچه بزرگ‌تر باشد، برنامه برای کاربر کندتر است.',
      'Out of 100 requests, 95 were answered faster than this. The larger it is, the slower the app feels.',
      'من كل 100 طلب، أُجيب عن 95 أسرع من هذا. كلما كبر، بدا التطبيق أبطأ.',
    ],
    hint: [
      'در تب «API» بخش «کندترین مسیرها» را ببین؛ معمولاً یک پرس‌وجوی سنگین مقصر است.',
      'See “Slowest paths” on the “API” tab; usually one heavy query is to blame.',
      'انظر «أبطأ المسارات» في تبويب «API»؛ غالبًا ما يكون السبب استعلامًا ثقيلًا.',
    ],
    write: msText,
  },
  cpu: {
    icon: 'developer_board',
    meaning: [
      'سهمی از پردازنده که در کار است. ماندن طولانی بالای ۸۵٪ یعنی سرور کم آورده و پاسخ‌ها کند می‌شوند.',
      'The share of the processor that is at work. Staying above 85% for long means that answers become slow.',
      'نسبة عمل المعالج. البقاء طويلًا فوق 85٪ يعني أن الإجابات تتباطأ.',
    ],
    hint: [
      'در تب «سرور» هسته‌ها و «روند منابع» را ببین تا بفهمی این جهش گذراست یا ماندگار.',
      'See the cores and the “Trend of resources” on the “Server” tab: is it passing or lasting?',
      'انظر الأنوية و«مسار الموارد» في تبويب «الخادم»: أهي قفزة عابرة أم دائمة؟',
    ],
    write: percentText,
  },
  mem: {
    icon: 'memory',
    meaning: [
      'سهمی از حافظه‌ی سرور که پر است. حافظه‌ی پر باعث می‌شود سرور ناگهان از نو شروع کند.',
      'The share of the server’s memory in use. Once it is full, the server restarts without warning.',
      'نسبة ذاكرة الخادم المستخدمة. إن امتلأت، أُعيد تشغيل الخادم فجأة.',
    ],
    hint: [
      'روند حافظه را در تب «سرور» دنبال کن؛ رشد پیوسته و بی‌بازگشت یعنی نشت حافظه.',
      'Follow the trend of the memory on the “Server” tab; steady growth means a leak.',
      'تابع مسار الذاكرة في تبويب «الخادم»؛ النمو المستمر يعني تسرّبًا.',
    ],
    write: percentText,
  },
  disk: {
    icon: 'storage',
    meaning: [
      'سهمی از دیسک سرور که پر است. دیسک پر، پایگاه داده و همه‌ی سامانه را از کار می‌اندازد.',
      'The share of the server’s disk in use. A full disk stops the database, and everything with it.',
      'نسبة قرص الخادم المستخدمة. القرص الممتلئ يوقف قاعدة البيانات وكل شيء معها.',
    ],
    hint: [
      'در تب «سرور» با «مدیریت گزارش‌ها» گزارش‌های قدیمی را پاک کن تا جا باز شود.',
      'Delete old logs on the “Server” tab to free some room.',
      'احذف السجلات القديمة في تبويب «الخادم» لتوفير مساحة.',
    ],
    write: percentText,
  },
  db_locked: {
    icon: 'dns',
    meaning: [
      'برنامه‌ی دیگری پایگاه داده را برای نوشتن نگه داشته است. خواندن ادامه دارد، و تغییرهای کاربران تا آزاد شدنش روی دستگاهشان می‌ماند.',
      'Another program keeps the database to itself for writing. Reading goes on, and people’s changes stay on their devices until it is free.',
      'برنامج آخر يحجز قاعدة البيانات للكتابة. تستمر القراءة، وتبقى تغييرات المستخدمين على أجهزتهم حتى تتحرر.',
    ],
    hint: [
      'روی سرور ببین چه چیزی پرونده‌ی داده‌ها را باز دارد، مثل پشتیبان‌گیری.',
      'See on the server what has the data file open, such as a backup.',
      'انظر على الخادم ما الذي يفتح ملف البيانات، كالنسخ الاحتياطي.',
    ],
    // The figure is how long the lock has lasted, taken as seconds: 90 goes to `durationText` as
    // 90. Compare `collector_stalled` below, whose figure has to be divided first.
    write: (seconds, writing) => durationText(seconds, writing),
  },
  collector_stalled: {
    icon: 'update_disabled',
    meaning: [
      'آنچه هر چند ثانیه سرور را اندازه می‌گیرد پاسخ نمی‌دهد؛ تا آن وقت عددهای این صفحه قدیمی‌اند.',
      'What measures the server every few seconds doesn’t answer; until then the figures here are old.',
      'ما يقيس الخادم كل بضع ثوانٍ لا يجيب؛ وحتى ذلك الحين تبقى الأرقام هنا قديمة.',
    ],
    // This kind counts in milliseconds while `durationText` is given seconds, hence the division:
    // 45000 becomes 45. Without it the duration would come out a thousand times too long.
    write: (ms, writing) => durationText(ms / 1000, writing),
  },
  cert_expiry: {
    icon: 'verified_user',
    meaning: [
      'گواهی امن دامنه رو به پایان است. بعد از آن برنامه به سرور وصل نمی‌شود.',
      'The domain’s certificate is about to expire. After that the app can’t reach the server.',
      'شهادة النطاق توشك أن تنتهي. بعدها لا يصل التطبيق إلى الخادم.',
    ],
    hint: ['گواهی را پیش از پایانش تازه کن.', 'Renew the certificate before it expires.', 'جدّد الشهادة قبل انتهائها.'],
    write: inDays,
  },
  job_failing: aboutJobs,
  job_overdue: aboutJobs,
  job_never: aboutJobs,
  dependency_down: {
    icon: 'hub',
    meaning: [
      'سرویسی بیرون از این سرور چند بار پشت سر هم پاسخ نداده است.',
      'A service outside this server failed several times in a row.',
      'خدمة خارج هذا الخادم فشلت عدة مرات متتالية.',
    ],
    hint: [
      'در تب «پس‌زمینه» همان سرویس را باز کن: آخرین خطا و کد پاسخ آنجاست.',
      'Open that service on the “Background” tab: its last error and answer stand there.',
      'افتح تلك الخدمة في تبويب «الخلفية»: هناك آخر خطأ ورمز الإجابة.',
    ],
    // This alert has no figure worth writing, and the empty string says so. `statusTable` filters
    // out empty figures before joining them, so the value cell stays empty and doesn't show a lone
    // " / ". Other callers must expect the empty string as well.
    write: () => '',
  },
  queue_lag: {
    icon: 'low_priority',
    meaning: ['صف کارها عقب مانده است.', 'The work queue is behind.', 'طابور الأعمال متأخر.'],
    hint: [
      'صف را در تب «پس‌زمینه» ببین: آیا چیزی ناموفق مانده است؟',
      'See the queue on the “Background” tab: did something fail?',
      'انظر الطابور في تبويب «الخلفية»: هل فشل شيء؟',
    ],
    write: rounded,
  },
  disk_forecast: {
    icon: 'sd_storage',
    meaning: [
      'با این روند، دیسک تا چند روز دیگر پر می‌شود.',
      'At this rate the disk will be full within days.',
      'بهذا المعدل يمتلئ القرص خلال أيام.',
    ],
    hint: [
      'در تب «سرور» بزرگ‌ترین جدول‌ها را ببین و گزارش‌های قدیمی را پاک کن.',
      'See the largest tables on the “Server” tab, and delete old logs.',
      'انظر أكبر الجداول في تبويب «الخادم»، واحذف السجلات القديمة.',
    ],
    write: inDays,
  },
};

/**
 * Never gives undefined, so callers can take `write` or `meaning` from the result at once. For
 * "cpu" they get the processor entry, which writes percents; for an unlisted name such as "fan"
 * they get the general warning and a rounded count. A new kind of alert thus shows up without a
 * change here, only with less to say.
 */
export const alertKind = (kind: string): AlertKind => memberOf(kinds, kind) ?? unknown;
