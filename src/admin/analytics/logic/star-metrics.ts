// The product metrics by their keys: what they are called and what is counted.
import type { Texts, TextTriple } from '#core/model/language.ts';
import { type FigureKind, figureText, type Writing } from './figure-text.ts';
import type { StarMetric } from './reports.ts';

/**
 * Puts product metrics into words when they arrive as a key, a unit and a value that may be null.
 * The key leads to a label and an explanation, the unit and value become the written figure, and
 * for a null value the gap leads to the reason. These lookups keep no state and can be called in
 * any order. An undescribed key or unit still gives something to show, while an unknown gap gives
 * undefined. Each triple holds Persian, English and Arabic in that order, because it is spread
 * into the three arguments of t.
 */
interface About {
  readonly label: TextTriple;
  readonly explanation: TextTriple;
  /**
   * Either true or left out, so a plain truth test is enough. A metric that nobody described
   * leaves it out as well.
   */
  readonly lowerIsBetter?: true;
}

/**
 * Shared by both reconciliation metrics, the percentage and the median in rial, which is why one
 * sentence names both. An edit here changes the explanation of the two together.
 */
const drift: TextTriple = [
  'سهم حساب‌هایی که موجودی‌شان با آخرین پیامک بانک نمی‌خواند، و میانه‌ی اندازه‌ی این فاصله',
  'Share of accounts whose balance differs from the last bank SMS, and the median size of that drift',
  'حصة الحسابات التي يختلف رصيدها عن آخر رسالة بنكية، ووسيط حجم هذا الفرق',
];
/**
 * Shared by the 30-day and the 90-day retention, so it has to name both. For somebody who signed
 * up on day 0, the first of them looks at days 30 to 36.
 */
const stayed: TextTriple = [
  'از کسانی که ثبت‌نام کردند، چند درصد ۳۰ یا ۹۰ روز بعد، در هفته‌ی پس از آن، دوباره آمدند',
  'Share of sign-ups who came again in the week that began 30 or 90 days later',
  'نسبة المسجلين الذين عادوا في الأسبوع الذي بدأ بعد 30 أو 90 يومًا',
];

/**
 * The keys must match exactly what aboutStar is asked for; a misspelt one isn't reported, it just
 * makes the raw key appear as the label. Where a fall is the good direction, lowerIsBetter has to
 * be set by hand, as nothing derives it from the key.
 */
const metrics: Readonly<Record<string, About>> = {
  auto_capture_pct: {
    label: ['ثبت خودکار از پیامک', 'Auto-capture from SMS', 'الالتقاط التلقائي من الرسائل'],
    explanation: [
      'سهم تراکنش‌های این بازه که از پیامک بانک ساخته شده‌اند',
      'Share of this window’s transactions that were made from a bank SMS',
      'حصة معاملات هذه الفترة التي أُنشئت من رسالة بنكية',
    ],
  },
  category_suggestion_acceptance_pct: {
    label: ['پذیرش پیشنهاد دسته', 'Category suggestion acceptance', 'قبول اقتراح التصنيف'],
    explanation: [
      'از تراکنش‌هایی که برنامه برایشان دسته پیشنهاد کرد، چند درصد با همان دسته ذخیره شدند',
      'Of the transactions for which the app suggested a category, how many were saved with it',
      'من المعاملات التي اقترح التطبيق تصنيفها، كم حُفظ بالتصنيف نفسه',
    ],
  },
  reconciliation_open_drift_pct: {
    label: ['انحراف باز مغایرت', 'Open reconciliation drift', 'انحراف التسوية المفتوح'],
    explanation: drift,
    lowerIsBetter: true,
  },
  reconciliation_median_drift_rial: {
    label: ['میانه‌ی انحراف مغایرت', 'Median reconciliation drift', 'وسيط انحراف التسوية'],
    explanation: drift,
    lowerIsBetter: true,
  },
  time_to_first_aha_hours: {
    label: ['زمان تا اولین بینش', 'Time to first aha', 'الوقت حتى أول لحظة فهم'],
    explanation: [
      'میانه‌ی ساعت از ثبت‌نام تا وقتی که برنامه برای اولین بار چیزی از پول خود کاربر به او گفت',
      'Median hours from sign-up until the app first told somebody something about their own money',
      'وسيط الساعات من التسجيل حتى أخبر التطبيق الشخص لأول مرة بشيء عن ماله',
    ],
    lowerIsBetter: true,
  },
  aha_reached_pct: {
    label: ['رسیدن به اولین بینش', 'Reached first aha', 'الوصول إلى أول لحظة فهم'],
    explanation: [
      'سهم ثبت‌نامی‌های این بازه که به اولین بینش رسیدند',
      'Share of this window’s sign-ups who reached the first-aha moment',
      'حصة المسجلين في هذه الفترة الذين وصلوا إلى أول لحظة فهم',
    ],
  },
  active_days_per_week: {
    label: ['روز فعال در هفته', 'Active days per week', 'أيام النشاط في الأسبوع'],
    explanation: [
      'میانگین روزهای فعال هر کاربر در هفته‌هایی که آمده است',
      'Mean active days per user, in the weeks in which they came',
      'متوسط أيام النشاط لكل مستخدم في الأسابيع التي أتى فيها',
    ],
  },
  advice_action_rate_pct: {
    label: ['نرخ اقدام به توصیه', 'Advice action rate', 'معدل التفاعل مع النصائح'],
    explanation: [
      'نسبت لمس توصیه به نمایش توصیه',
      'Advice taps divided by advice shown',
      'نسبة النقر على النصيحة إلى عرضها',
    ],
  },
  realised_savings_rial: {
    label: ['صرفه‌جویی محقق‌شده', 'Realised savings', 'الوفورات المحققة'],
    explanation: [
      'مجموع اثر واقعی توصیه‌هایی که در این بازه سنجیده شده‌اند (مثبت یعنی کاربر بهتر از حالت فرضی عمل کرد)',
      'Total realised effect of the advice evaluated in this window (positive means that people did better than without it)',
      'إجمالي الأثر الفعلي للنصائح التي قُيّمت في هذه الفترة (الموجب يعني أداء أفضل مما كان بدونها)',
    ],
  },
  grant_to_paid_pct: {
    label: ['از اعطایی تا پرداختی', 'Grant to paid', 'من الممنوح إلى المدفوع'],
    explanation: [
      'سهم اشتراک‌های هدیه یا اعتباری که صاحبشان بعداً خودش خرید',
      'Share of free subscriptions whose owner later bought one',
      'حصة الاشتراكات المجانية التي اشترى أصحابها اشتراكًا لاحقًا',
    ],
  },
  renewal_rate_pct: {
    label: ['نرخ تمدید', 'Renewal rate', 'معدل التجديد'],
    explanation: [
      'سهم اشتراک‌هایی که در این بازه تمام شدند و صاحبشان دوباره اشتراک گرفت',
      'Share of subscriptions that ended in this window and whose owner took another',
      'حصة الاشتراكات التي انتهت في هذه الفترة وأخذ أصحابها اشتراكًا آخر',
    ],
  },
  retention_d30_pct: { label: ['ماندگاری روز ۳۰', 'D30 retention', 'البقاء ليوم 30'], explanation: stayed },
  retention_d90_pct: { label: ['ماندگاری روز ۹۰', 'D90 retention', 'البقاء ليوم 90'], explanation: stayed },
  push_disabled_pct: {
    label: ['خاموشی اعلان', 'Push disabled', 'إيقاف الإشعارات'],
    explanation: [
      'سهم کاربرانی که کلید اصلی اعلان را خاموش کرده‌اند',
      'Share of users with the push master switch off',
      'حصة المستخدمين الذين أوقفوا مفتاح الإشعارات الرئيسي',
    ],
    lowerIsBetter: true,
  },
};

/** One that nobody described yet is called by its key. */
export const aboutStar = (key: string): About =>
  Object.hasOwn(metrics, key) ? metrics[key]! : { label: [key, key, key], explanation: [key, key, key] };

/**
 * From the unit of a metric to the way its number is written. Hours and days per week are medians
 * or means and not whole counts, hence 'average'. A unit that is missing here is written as a
 * count.
 */
const kinds: Readonly<Record<string, FigureKind>> = {
  pct: 'percent',
  hours: 'average',
  days_per_week: 'average',
  rial: 'money',
};

/**
 * Lets figureText write the number first and then adds words for the two units that the kind
 * 'average' can't tell apart. A figure written as 5 becomes “5 hours” or “5 days a week”;
 * percentages, money and counts are returned as figureText wrote them.
 */
export function starText(unit: string, value: number | null, writing: Writing): string {
  const text = figureText(kinds[unit] ?? 'count', value, writing);
  const { t } = writing;
  // Must come before the units are added: otherwise the text for a missing value would be followed
  // by “hours” or “days a week”.
  if (value === null) return text;
  if (unit === 'hours') return t(`${text} ساعت`, `${text} hours`, `${text} ساعة`);
  if (unit === 'days_per_week') return t(`${text} روز در هفته`, `${text} days a week`, `${text} يوم في الأسبوع`);
  return text;
}

/**
 * Keyed by the gap that comes with a metric: one reason for what isn't recorded at all, one for a
 * window in which there was nothing to measure.
 */
const gaps: Readonly<Record<string, TextTriple>> = {
  not_recorded: ['هنوز ثبت نمی‌شود', 'Not recorded yet', 'لم يُسجَّل بعد'],
  insufficient_data: [
    'در این بازه چیزی برای سنجش نبود',
    'Nothing to measure in this window',
    'لا يوجد ما يُقاس في هذه الفترة',
  ],
};

/** Why there is no value. */
export function gapText({ value, gap }: StarMetric, t: Texts): string | undefined {
  // Only a null value is explained. A value of 0 is a measurement, so it gives no reason even if a
  // gap is set. The check for an own key keeps inherited names such as “toString” from passing as
  // a reason.
  const known = value === null && Object.hasOwn(gaps, gap) ? gaps[gap] : undefined;
  // Without a known reason this is undefined and not an empty text, so the caller can leave the
  // line out.
  return known && t(...known);
}
