// The report that categories are exported as: how many there are, and a line for each.
import { formatNumber } from '#core/model/format.ts';
import { formatJalaliDateTime } from '#core/model/jalali.ts';
import { type AppLanguage, textsIn } from '#core/model/language.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { words } from '#core/model/words.ts';
import type { ReportContent } from '#features/export/index.ts';

/**
 * Whatever is not hazine counts as income, in the summary and in the rows alike.
 */
const isExpense = ({ type }: TransactionCategory) => type === 'hazine';

/**
 * Takes the time and language as arguments and reads no state, so the same input gives the same
 * report.
 */
export function buildCategoriesReport(
  categories: readonly TransactionCategory[],
  language: AppLanguage,
  now: number,
): ReportContent {
  const t = textsIn[language];
  const digits = (count: number) => formatNumber(count, { language });
  // Type codes are compared, not their translations: daramad comes before hazine, so income is
  // listed first in every language. Names follow Persian collation even in an English report. The
  // copy leaves the caller's list in its order.
  const sorted = categories.toSorted((a, b) => a.type.localeCompare(b.type) || a.name.localeCompare(b.name, 'fa'));
  // Income is later taken as the total minus this, so the two always add up to the count: 4
  // categories with 3 expenses leave 1.
  const expenses = categories.filter(isExpense).length;
  const count = digits(categories.length);
  const expense = t(...words.expense);
  const income = t(...words.income);
  // Rows are numbered after sorting, starting at 1. A name of nothing but spaces gets a
  // substitute, so that no line looks nameless by mistake.
  return {
    title: t('گزارش دسته‌بندی‌ها', 'Categories report', 'تقرير الفئات'),
    subtitle: t('خلاصه‌ی دسته‌ها', 'Categories summary', 'ملخص الفئات'),
    summaryHeading: t('خلاصه‌ی دسته‌ها', 'Categories summary', 'ملخص الفئات'),
    filters: [{ label: t('تعداد', 'Count', 'العدد'), value: count }],
    summary: [
      { label: t('تعداد دسته', 'Category count', 'عدد الفئات'), value: count, tone: 'net', emphasis: true },
      { label: expense, value: digits(expenses), tone: 'expense' },
      { label: income, value: digits(categories.length - expenses), tone: 'income' },
    ],
    columns: [
      { title: t('ردیف', 'Row', 'الصف'), width: 1 },
      { title: t(...words.name), width: 4 },
      { title: t(...words.type), width: 2 },
      { title: t('دسترسی', 'Access', 'الوصول'), width: 2 },
    ],
    rows: sorted.map((category, index) => [
      digits(index + 1),
      category.name.trim() ? category.name : t('بدون نام', 'No name', 'بلا اسم'),
      isExpense(category) ? expense : income,
      category.isPublic ? t('عمومی', 'Public', 'عام') : t('شخصی', 'Private', 'خاص'),
    ]),
    rowTones: [],
    sections: [],
    generatedLine: t('تاریخ تهیه: ', 'Generated at: ', 'تاريخ الإنشاء: ') + formatJalaliDateTime(now, language),
    fileName: 'categories-report',
  };
}
