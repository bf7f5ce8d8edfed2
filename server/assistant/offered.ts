// Every question that the app itself offers, with the intent that has to answer it: people tap them, so each is understood.
import {
  chatQuestions,
  type OfferedQuestion,
  openingQuestions,
  offeredQuestion as row,
} from '#core/model/assistant-questions.ts';

export const offered: readonly OfferedQuestion[] = [
  ...Object.values(chatQuestions),
  ...openingQuestions,
  row('debt_free', 'کی از قسط‌هام آزاد می‌شم؟', 'When will I be free of my installments?', 'متى سأتحرر من أقساطي؟'),
  row(
    'installments_of_month',
    'این ماه چقدر قسط دارم؟',
    'How much in installments do I have this month?',
    'كم عليّ من الأقساط هذا الشهر؟',
  ),
  row(
    'goals',
    'با این روند کی به هدفم می‌رسم؟ هدف «سفر کیش»',
    'At this pace, when will I reach my goal “سفر کیش”?',
    'بهذا المعدل، متى سأصل إلى هدفي «سفر کیش»؟',
  ),
  row('budgets', 'از بودجه کافه چقدر مونده؟', 'How much is left in my کافه budget?', 'كم تبقى من ميزانية کافه؟'),
  row('spent', 'این ماه کجا بیشتر خرج کردم؟', 'Where did I spend the most this month?', 'أين أنفقت أكثر هذا الشهر؟'),
  row(
    'trend',
    'چه الگوهایی در خرج‌هام می‌بینی؟',
    'What patterns do you see in my spending?',
    'ما الأنماط التي تراها في إنفاقي؟',
  ),
  row('net_worth', 'خالص دارایی من چقدره؟', 'What is my net worth?', 'كم صافي ثروتي؟'),
  row('runs_short', 'جریان نقدی من چطوره؟', 'How is my cash flow?', 'كيف هو تدفقي النقدي؟'),
  row('compare', 'هفته قبل چطور بودم؟', 'How did I do last week?', 'كيف كان أدائي الأسبوع الماضي؟'),
  row(
    'unfiled',
    'تراکنش‌های بدون دسته‌بندی رو پیدا کن',
    'Find my uncategorised transactions',
    'ابحث عن معاملاتي غير المصنفة',
  ),
  row(
    'next_installment',
    'قسط «وام خودرو» ۳ روز دیر؛ از پس اقساطم برمیام؟',
    'Installment “وام خودرو” 3 days late; can I keep up with my installments?',
    'القسط «وام خودرو» متأخر ۳ أيام؛ هل أستطيع سداد أقساطي؟',
  ),
  row(
    'cheques_covered',
    'چک «کلاس» امروز؛ برای چک‌های آینده پول کافی دارم؟',
    'Cheque “کلاس” today; do I have enough money for upcoming cheques?',
    'الشيك «کلاس» اليوم؛ هل لدي مال كافٍ للشيكات القادمة؟',
  ),
  row(
    'dues',
    '«شارژ» فردا؛ برای پرداخت‌های آینده پول کافی دارم؟',
    '“شارژ” tomorrow; do I have enough money for upcoming payments?',
    '«شارژ» غدًا؛ هل لدي مال كافٍ للمدفوعات القادمة؟',
  ),
  row(
    'what_now',
    'این ماه ۳۰٪ بیشتر برای کافه خرج کردی؛ یعنی چی و چی کار کنم؟',
    'You spent 30% more on cafés — what does it mean and what should I do?',
    'أنفقت ٣٠٪ أكثر على المقاهي؛ ماذا يعني وماذا أفعل؟',
  ),
  row(
    'what_now',
    'این خلاصه‌ی هفته‌ام است:\nاین هفته سررسیدی نداری.\n\nمهم‌ترین نکته‌اش را برایم توضیح بده و بگو هفته‌ی بعد چه کار کنم.',
    'Here is my weekly summary:\nNothing falls due this week.\n\nExplain the most important point and tell me what to do next week.',
    'هذا ملخّص أسبوعي:\nلا استحقاقات هذا الأسبوع.\n\nاشرح لي أهم نقطة فيه وقل لي ماذا أفعل الأسبوع القادم.',
  ),
  row('cut_down', 'کدوم هزینه‌ها قابل کاهش هستن؟', 'Which expenses could be reduced?', 'ما النفقات التي يمكن تقليلها؟'),
  row(
    'runs_short',
    'گفتی تا ۱۸ روز دیگه ۲٬۰۰۰٬۰۰۰ تومان می‌تونم خرج کنم؛ تا آخر ماه چقدر پول برام می‌مونه؟',
    'You said I can spend 2,000,000 Toman in the next 18 days; how much will I have left at the end of the month?',
    'قلت إنني أستطيع إنفاق ٢٬٠٠٠٬٠٠٠ تومان خلال ١٨ يومًا القادمة؛ كم سيتبقى لي من المال حتى نهاية الشهر؟',
  ),
  row('saved', 'این ماه چقدر پس‌انداز کردم؟', 'How much did I save this month?', 'كم ادخرت هذا الشهر؟'),
  row(
    'cut_down',
    'این ماه خرجم از درآمدم بیشتر شد؛ از کجا شروع کنم؟',
    'This month I spent more than I earned; where do I start?',
    'هذا الشهر أنفقت أكثر من دخلي؛ من أين أبدأ؟',
  ),
  row('what_now', '«وام خودرو» را برایم تحلیل کن', 'Analyse وام خودرو for me', 'حلّل لي وام خودرو', 'aghsat'),
];

/**
 * The last piece is the question. A single line break does not split, so the weekly summary falls
 * into three pieces at its two blank lines, and its heading stays with the line below it.
 */
const separators = /[؛;—]|\n\n/;
/**
 * Only one of the two groups is filled, by the kind of quotes found. Without the g flag exec
 * starts at the beginning each time; bare makes its own global copy to take out every name.
 */
const quoted = /«([^»]*)»|“([^”]*)”/u;

/** Without what only leads up to the question, and without the names in it. */
const bare = (text: string): string => text.split(separators).at(-1)!.replace(new RegExp(quoted, 'gu'), ' ').trim();

/**
 * Both sides go through bare, so even the gap that a name leaves is the same: "goal “سفر کیش”?"
 * keeps two spaces before its question mark here and in the lookup. Nothing else is evened out,
 * and of two equal keys the later intent would win.
 */
const keys = new Map(offered.flatMap(({ intent, text }) => text.map((one) => [bare(one), intent] as const)));

/** A sentence of the app's own, whatever is called by name in it. */
export function offeredIn(text: string) {
  const key = keys.get(bare(text));
  // Searched in the whole text, because the name often stands in the part that bare drops: "وام
  // خودرو" comes from before the "؛". Of several names the first is taken.
  const [, persian, english] = quoted.exec(text) ?? [];
  // "قسط «وام خودرو» ۳ روز دیر؛ از پس اقساطم برمیام؟" asks only the last part.
  const asked = text.split(separators).at(-1)!.trim();
  // Here key is the intent that was found, not the bare text. Unlike that text, asked still has
  // its quoted names, and name is undefined where nothing is quoted.
  return key === undefined ? undefined : { key, asked, name: persian ?? english };
}
