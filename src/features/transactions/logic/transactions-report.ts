// The report that transactions are exported as: totals, the expenses by category and a line for each transaction.
import type { ReportRowTone } from '#core/model/enums.ts';
import { formatNumber, localizedDigits } from '#core/model/format.ts';
import { formatJalaliDate, formatJalaliDateTime, timeOfDay, toJalali } from '#core/model/jalali.ts';
import { type AppLanguage, textsIn } from '#core/model/language.ts';
import type { MoneyWriter } from '#core/model/money-writer.ts';
import { momentOf, sortNewestFirst } from '#core/model/newest-first.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { type AmountOf, totalsOf } from '#core/model/totals.ts';
import { words } from '#core/model/words.ts';
import type { CategoriesById } from '#features/categories/index.ts';
import type { ExportChartSlice, ExportRange, ReportContent } from '#features/export/index.ts';
import { signedAmountOf } from './signed-amount.ts';

/**
 * What the report needs besides the transactions, handed in so that building it reads no store or
 * clock.
 */
export interface ReportSources {
  readonly language: AppLanguage;
  readonly categoriesById: CategoriesById;
  /**
   * Keyed by the account id of a transaction. A missing or blank name is shown as a dash.
   */
  readonly accountNames: ReadonlyMap<string, string>;
  /** An export shows its figures, whatever the screen covers. */
  readonly money: MoneyWriter;
  /**
   * Feeds the totals and the chart only; the rows keep the currency that each transaction has.
   */
  readonly amountInRials: AmountOf;
  /**
   * Used only for the line that tells when the report was generated.
   */
  readonly now: number;
}

/**
 * Both limits are inclusive, and the order of the transactions is kept.
 */
export function transactionsInPeriod(
  transactions: readonly Transaction[],
  { from, to }: ExportRange,
): readonly Transaction[] {
  if (!from && !to) return transactions;
  // An undated transaction has no finite moment, so safe integers drop it even where one side is
  // open. Infinite bounds could let it through.
  const [first, last] = [from ? +from : Number.MIN_SAFE_INTEGER, to ? +to : Number.MAX_SAFE_INTEGER];
  return transactions.filter((transaction) => momentOf(transaction) >= first && momentOf(transaction) <= last);
}

/** The chosen days; where one is open, that of the oldest or newest transaction. */
export function exportPeriodText(
  { from, to }: ExportRange,
  transactions: readonly Transaction[],
  language: AppLanguage,
): string | undefined {
  // Undated transactions must go first, or they would decide the oldest or newest day.
  const moments = transactions.map(momentOf).filter(Number.isFinite);
  // Starting from infinity lets an empty list reduce to something not finite, which the check
  // below turns into no text. A chosen limit wins over the moments.
  const first = from ?? moments.reduce((a, b) => Math.min(a, b), Number.POSITIVE_INFINITY);
  const last = to ?? moments.reduce((a, b) => Math.max(a, b), Number.NEGATIVE_INFINITY);
  // The unary plus makes numbers of dates. One open side without any dated transaction is enough
  // to give no text: with only a start chosen, the end stays at minus infinity.
  if (!Number.isFinite(+first) || !Number.isFinite(+last)) return;
  const [start, end] = [formatJalaliDate(first, language), formatJalaliDate(last, language)];
  return textsIn[language](`از ${start} تا ${end}`, `From ${start} to ${end}`, `من ${start} إلى ${end}`);
}

/**
 * Month and day are not padded here, as in 1404/2/11 09:05, while the period text writes
 * 1404/02/11.
 */
function dateTextOf(transaction: Transaction, language: AppLanguage): string {
  if (!transaction.tarikh) return '-';
  const { year, month, day } = toJalali(transaction.tarikh);
  return localizedDigits(`${year}/${month}/${day} ${timeOfDay(transaction.tarikh)}`, language);
}

/**
 * Sums are made in rials and written through the money writer, while each row shows its own
 * currency. Rows include transfers and what stays out of reports, so they need not add up to the
 * totals.
 */
export function buildTransactionsReport(
  transactions: readonly Transaction[],
  { includeCharts, periodText }: { includeCharts: boolean; periodText?: string },
  { language, categoriesById, accountNames, money, amountInRials, now }: ReportSources,
): ReportContent {
  const t = textsIn[language];
  const noCategory = t('بدون دسته', 'No category', 'بدون فئة');
  const kinds: Readonly<Record<string, { name: string; tone: ReportRowTone | null }>> = {
    hazine: { name: t(...words.expense), tone: 'expense' },
    daramad: { name: t(...words.income), tone: 'income' },
    // Money that only changes its place is neither earned nor spent.
    enteghal: { name: t(...words.transfer), tone: null },
  };
  // An unknown type is shown as income. This agrees with the totals, where whatever counts and is
  // not 'hazine' adds to income.
  const kindOf = (transaction: Transaction) => kinds[transaction.transactionType] ?? kinds.daramad!;
  // No category, an unknown one and one with an empty name all get the same label.
  const nameOf = (categoryId: string | null) => categoriesById.get(categoryId ?? '')?.name || noCategory;

  // Rows and row tones are both mapped from this one array and belong together by index, so
  // neither may be sorted or filtered alone. Row number 1 is the newest.
  const sorted = sortNewestFirst(transactions);
  const { income, expense, categoryShares } = totalsOf(sorted, amountInRials);
  const net = income - expense;
  // Counts all transactions handed in, not the count that the totals return, which leaves out what
  // does not count in reports. For the five in the test it is 5, where the totals count 3.
  const count = formatNumber(transactions.length, { language });
  const countLabel = t('تعداد تراکنش', 'Transaction count', 'عدد المعاملات');

  // The slices keep the order of the totals, largest first. Their shares refer to all expenses, so
  // 300 of 400 rials gives 0.75.
  const slices = categoryShares.map(
    ({ categoryId, amount, share }): ExportChartSlice => ({
      label: nameOf(categoryId),
      valueText: money.ofRials(amount),
      share,
      colorHex: categoriesById.get(categoryId ?? '')?.iconColor || '#98A2B3',
    }),
  );

  // The summary writes the net without its sign, since the hint tells deficit or surplus; the
  // total line keeps the sign. The chart needs both the option and some expense. Amounts of
  // transfers carry no sign, in line with their missing tone.
  return {
    title: t('گزارش تراکنش‌ها', 'Transactions report', 'تقرير المعاملات'),
    subtitle: periodText,
    summaryHeading: t('گزارش درآمد و هزینه', 'Income and expense report', 'تقرير الدخل والمصروفات'),
    filters: [
      { label: countLabel, value: count },
      { label: t(...words.type), value: t(...words.all) },
    ],
    summary: [
      { label: t('جمع درآمد', 'Total income', 'إجمالي الدخل'), value: money.ofRials(income), tone: 'income' },
      { label: t('جمع هزینه', 'Total expense', 'إجمالي المصروفات'), value: money.ofRials(expense), tone: 'expense' },
      {
        label: t('تراز خالص', 'Net balance', 'الرصيد الصافي'),
        value: money.ofRials(Math.abs(net)),
        hint: net < 0 ? t('کسری', 'Deficit', 'عجز') : t('مازاد', 'Surplus', 'فائض'),
        tone: 'net',
        emphasis: true,
      },
      { label: countLabel, value: count, tone: 'neutral' },
    ],
    chart:
      includeCharts && expense > 0
        ? { title: t('هزینه به تفکیک دسته‌بندی', 'Expenses by category', 'المصروفات حسب الفئة'), slices }
        : undefined,
    columns: [
      { title: t('ردیف', 'No.', 'م'), width: 1 },
      { title: t(...words.date), width: 3 },
      { title: t('دسته‌بندی', 'Category', 'الفئة'), width: 3 },
      { title: t('توضیحات', 'Description', 'الوصف'), width: 3 },
      { title: t('حساب', 'Account', 'الحساب'), width: 2 },
      { title: t(...words.type), width: 2 },
      { title: t(...words.amount), width: 3, alignEnd: true },
    ],
    rows: sorted.map((transaction, index) => [
      formatNumber(index + 1, { language }),
      dateTextOf(transaction, language),
      nameOf(transaction.categoryId),
      transaction.description?.trim() ? transaction.description : t('بدون شرح', 'No description', 'بدون وصف'),
      accountNames.get(transaction.hesabBankiId ?? '')?.trim() || '-',
      kindOf(transaction).name,
      money.own(signedAmountOf(transaction), transaction.currencyId, {
        signed: transaction.transactionType !== 'enteghal',
      }),
    ]),
    rowTones: sorted.map((transaction) => kindOf(transaction).tone),
    total: { label: t('جمع خالص', 'Net total', 'الإجمالي الصافي'), value: money.ofRials(net) },
    sections: [],
    generatedLine: t('تاریخ تهیه: ', 'Generated: ', 'تاريخ الإنشاء: ') + formatJalaliDateTime(now, language),
    fileName: 'transactions-report',
  };
}
