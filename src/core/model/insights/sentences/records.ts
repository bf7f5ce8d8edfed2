// Of how well the books are kept.
import type { Sentences } from './sentences.ts';

/**
 * Words the insights about the quality of the records: categories, missing days, inconsistent
 * sorting and spending without a category. Statements carry the measured values, and their .action
 * and .tradeoff texts have no braces, so they can be shown without any parameters. Two time
 * estimates are kept as constants because more than one tradeoff uses them. Editing either
 * constant changes the text of every insight that points to it.
 */
const aFewMinutes = ['چند دقیقه وقت می‌بره.', 'It’ll take a few minutes.', 'سيستغرق بضع دقائق.'] as const;
/**
 * Shared by the tradeoffs of 'ins.data.consistency' and 'ins.data.misc_backlog'. The figure is
 * written out in each language, in Persian digits or as the Arabic dual, so a new estimate means
 * rewriting three texts rather than one number.
 */
const twoMinutes = ['حدود ۲ دقیقه وقت می‌بره.', 'It takes about 2 minutes.', 'يستغرق نحو دقيقتين.'] as const;

/**
 * The shares here are of money, not of the number of transactions. In 'ins.tx.uncategorized', 4
 * transactions out of 40 may hold 35% of the spending, and the text then shows 35% beside a count
 * of 4. 'ins.data.misc_backlog' is wider, as it also takes in what was filed as miscellaneous.
 * {names} is one value that has to hold the whole list of unused categories. Both structure
 * variants, .dominant and .unused, lean on a single action and tradeoff.
 */
export const recordSentences = {
  'ins.category.structure.dominant': [
    '{sharePct} از خرجت توی یه دسته‌ست («{name}»)؛ چند زیردسته، تصویر رو روشن‌تر می‌کنه.',
    '{sharePct} of your spending sits in one category (“{name}”); a few subcategories would make it clearer.',
    '{sharePct} من إنفاقك في فئة واحدة («{name}»)؛ بضع فئات فرعية توضح الصورة.',
  ],
  'ins.category.structure.unused': [
    '{count} دسته ({names}) {days} روزه استفاده نشده؛ ادغام یا پنهانشون کنی، انتخابِ دسته ساده‌تر می‌شه.',
    '{count} categories ({names}) haven’t been used for {days} days; merge or hide them to make picking a category simpler.',
    '{count} فئات ({names}) لم تُستخدم منذ {days} أيام؛ ادمجها أو أخفها ليسهل اختيار الفئة.',
  ],
  'ins.category.structure.action': ['دسته‌ها رو مرتب کن', 'Tidy up the categories', 'رتّب الفئات'],
  'ins.category.structure.tradeoff': [
    'فقط پیشنهاده؛ چیزی خودکار عوض نمی‌شه.',
    'Just a suggestion; nothing changes automatically.',
    'مجرد اقتراح؛ لا يتغير شيء تلقائيًا.',
  ],
  'ins.data.accuracy': [
    'دسته‌بندی تراکنش‌هات {scorePct} دقیقه.',
    'Your transactions are sorted {scorePct} accurately.',
    'دقة تصنيف معاملاتك {scorePct}.',
  ],
  'ins.data.accuracy.action': ['چند تراکنش رو مرتب کن', 'Sort a few transactions', 'رتّب بعض المعاملات'],
  'ins.data.accuracy.tradeoff': [
    'بعدش گزارش‌ها دقیق‌تر می‌شن.',
    'Your reports get more accurate for it.',
    'تصبح تقاريرك أدق بعدها.',
  ],
  'ins.data.completeness': [
    'این ماه فقط {activeDays} روز از {days} روز تراکنش ثبت شده؛ گزارش‌ها ممکنه ناقص باشن.',
    'Only {activeDays} of {days} days this month have recorded transactions; reports may be incomplete.',
    'سُجّلت معاملات في {activeDays} فقط من أصل {days} أيام هذا الشهر؛ قد تكون التقارير ناقصة.',
  ],
  'ins.data.completeness.action': ['پیامک‌های بانک رو وارد کن', 'Import your bank SMS messages', 'استورد رسائل البنك'],
  'ins.data.completeness.tradeoff': aFewMinutes,
  'ins.data.consistency': [
    '{count} تراکنشِ هم‌عنوان توی دسته‌های مختلف رفتن.',
    '{count} transactions with similar titles sit in different categories.',
    '{count} معاملات بعناوين متشابهة في فئات مختلفة.',
  ],
  'ins.data.consistency.action': ['یکدستشون کن', 'Bring them together', 'وحّدها'],
  'ins.data.consistency.tradeoff': twoMinutes,
  'ins.data.misc_backlog': [
    '{sharePct} از خرجت ({amountRial}) بی‌دسته یا متفرقه مونده.',
    '{sharePct} of your spending ({amountRial}) is uncategorised or miscellaneous.',
    '{sharePct} من إنفاقك ({amountRial}) بلا فئة أو متفرقات.',
  ],
  'ins.data.misc_backlog.action': ['براشون دسته انتخاب کن', 'Choose categories for them', 'اختر لها فئات'],
  'ins.data.misc_backlog.tradeoff': twoMinutes,
  'ins.tx.uncategorized': [
    '{sharePct} از خرج این یک ماه ({count} تراکنش) دسته نداره؛ گزارش‌ها فقط {accuracyPct} دقیقن.',
    '{sharePct} of this month’s spending ({count} transactions) has no category; reports are only {accuracyPct} accurate.',
    '{sharePct} من إنفاق هذا الشهر ({count} معاملات) بلا فئة؛ دقة التقارير {accuracyPct} فقط.',
  ],
  'ins.tx.uncategorized.action': ['براشون دسته انتخاب کن', 'Choose categories for them', 'اختر لها فئات'],
  'ins.tx.uncategorized.tradeoff': aFewMinutes,
} as const satisfies Sentences;
