// The reports that installments are exported as: all loans with what is due next, and what one year came to.
import { overdueText } from '#core/model/due.ts';
import { formatNumber, formatPercent, localizedDigits } from '#core/model/format.ts';
import { type UpcomingDues, upcomingDuesByMonth } from '#core/model/installments/due-months.ts';
import {
  type InRials,
  installmentPaidRatio,
  planPaid,
  planRemaining,
  planRials,
  planTotal,
} from '#core/model/installments/plan.ts';
import { planProgressPercent } from '#core/model/installments/report.ts';
import { formatJalaliDate, formatJalaliDateTime, formatJalaliMonthYear, jalaliMonthName } from '#core/model/jalali.ts';
import { type AppLanguage, type Texts, textsIn } from '#core/model/language.ts';
import type { MoneyWriter } from '#core/model/money-writer.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { words } from '#core/model/words.ts';
import type { ReportContent } from '#features/export/index.ts';
import { typeText, untitledText } from './texts.ts';
import type { YearInstallmentSummary } from './year-summary.ts';

/**
 * Both reports take these as they are, so that language, figures and time agree throughout one
 * report.
 */
export interface ReportSources {
  readonly language: AppLanguage;
  /** An export shows its figures, whatever the screen covers. */
  readonly money: MoneyWriter;
  /**
   * Plans may be in different currencies; their amounts can be added up only after this.
   */
  readonly inRials: InRials;
  /**
   * Decides which installments are late or still ahead, and is also printed as the time of making.
   */
  readonly now: number;
}

/**
 * Taken from the export's own type, so that a change there shows up here when types are checked.
 */
type Section = ReportContent['sections'][number];

/**
 * Fills a cell that has nothing to tell, since a row needs a text for each column.
 */
const none = '—';
const sliceColors = ['#0BA66B', '#2E90FA'];
/**
 * A title of spaces alone counts as missing.
 */
const titleOf = (t: Texts, { title }: Aghsat) => title.trim() || untitledText(t);
const generatedLine = (t: Texts, { now, language }: ReportSources) =>
  t('تاریخ تهیه: ', 'Generated: ', 'تاريخ الإنشاء: ') + formatJalaliDateTime(now, language);

/**
 * Adds up all plans in rials for the summary, the chart and the total line, while each row starts
 * from the plan's own amounts and currency. What is due next comes as extra sections. The plans
 * given are not reordered, because sorting works on a copy: most paid first by ratio, then by
 * amount. The row number is given after sorting.
 */
export function buildInstallmentsReport(
  plans: readonly Aghsat[],
  includeCharts: boolean,
  sources: ReportSources,
): ReportContent {
  const { language, money, inRials, now } = sources;
  const t = textsIn[language];
  // Converts plan by plan before adding. The second parameter narrows the sum to one group and is
  // all plans by default.
  const sumOf = (amountOf: (plan: Aghsat) => number, of = plans) =>
    of.reduce((sum, plan) => sum + planRials(plan, amountOf(plan), inRials), 0);
  // Kept as a number, unlike the remaining sum, because the chart divides by it.
  const total = sumOf(planTotal);
  const remaining = money.ofRials(sumOf(planRemaining));
  // Used twice, among the filters and, with a tone added, in the summary.
  const countLine = {
    label: t('تعداد وام', 'Loan count', 'عدد القروض'),
    value: formatNumber(plans.length, { language }),
  };
  const remainingLabel = t('جمع مانده', 'Total remaining', 'مجموع المتبقي');
  // Groups by the written name rather than the stored type, so types that read the same share one
  // slice. The largest comes first.
  const byType = [...Map.groupBy(plans, ({ aghsatType }) => typeText(t, aghsatType))]
    .map(([label, of]) => ({ label, value: sumOf(planTotal, of) }))
    .sort((a, b) => b.value - a.value);
  const columnTitles = {
    title: t(...words.title),
    type: t(...words.type),
  };
  // The chart is left out when the total is 0, as each share is a part of that total and would be
  // a division by zero. An absent chart is undefined, not an empty list of slices.
  return {
    title: t('گزارش وام‌ها و اقساط', 'Loans and installments report', 'تقرير القروض والأقساط'),
    summaryHeading: t('خلاصه‌ی وام‌ها', 'Loans summary', 'ملخص القروض'),
    filters: [countLine, { label: columnTitles.type, value: t(...words.all) }],
    summary: [
      {
        label: t('جمع مبلغ کل', 'Total amount sum', 'مجموع المبلغ الكلي'),
        value: money.ofRials(total),
        tone: 'neutral',
      },
      {
        label: t('جمع پرداخت‌شده', 'Total paid', 'مجموع المدفوع'),
        value: money.ofRials(sumOf(planPaid)),
        tone: 'income',
      },
      {
        label: remainingLabel,
        value: remaining,
        hint: t('تا تسویه', 'Until settled', 'حتى التسوية'),
        tone: 'net',
        emphasis: true,
      },
      { ...countLine, tone: 'neutral' },
    ],
    chart:
      includeCharts && total > 0
        ? {
            title: t('مبلغ کل به تفکیک نوع', 'Total amount by type', 'إجمالي المبلغ حسب النوع'),
            slices: byType.map(({ label, value }, index) => ({
              label,
              valueText: money.ofRials(value),
              share: value / total,
              colorHex: sliceColors[index]!,
            })),
          }
        : undefined,
    columns: [
      { title: t('ردیف', 'Row', 'صف'), width: 1 },
      { title: columnTitles.title, width: 3 },
      { title: columnTitles.type, width: 2 },
      { title: t('مبلغ کل', 'Total amount', 'المبلغ الكلي'), width: 3, alignEnd: true },
      { title: t('پرداخت‌شده', 'Paid', 'المدفوع'), width: 3, alignEnd: true },
      { title: t(...words.remaining), width: 3, alignEnd: true },
      { title: t('پیشرفت', 'Progress', 'التقدم'), width: 2, alignEnd: true },
    ],
    rows: plans
      .toSorted((a, b) => installmentPaidRatio(b) - installmentPaidRatio(a) || planPaid(b) - planPaid(a))
      .map((plan, index) => [
        formatNumber(index + 1, { language }),
        titleOf(t, plan),
        typeText(t, plan.aghsatType),
        ...[planTotal(plan), planPaid(plan), planRemaining(plan)].map((amount) =>
          money.converted(amount, plan.currencyId),
        ),
        formatPercent(planProgressPercent(plan), language),
      ]),
    rowTones: [],
    total: { label: remainingLabel, value: remaining },
    sections: dueSections(upcomingDuesByMonth(plans, inRials, now), sources),
    generatedLine: generatedLine(t, sources),
    fileName: 'loans-report',
  };
}

/**
 * Makes up to two tables from the same dues: one line for each month, then one for each
 * installment. Both end in the same sum.
 */
function dueSections({ months, laterCount, laterTotal }: UpcomingDues, { language, money }: ReportSources): Section[] {
  const t = textsIn[language];
  const count = (value: number) => formatNumber(value, { language });
  // Months without dues get no row, though the label of the total still names the whole span.
  const filled = months.filter(({ dues }) => dues.length > 0);
  // Dues that all lie after the span are still worth a table, so both must be empty to give none.
  if (filled.length === 0 && laterCount === 0) return [];
  // Leaves out what comes after the span. With 14 installments of 10e6 inside it and 2 after it,
  // the total says 140e6 and the later 20e6 stands only in its own row.
  const sum = money.ofRials(filled.reduce((total, month) => total + month.total, 0));
  // Each due keeps the month it was filed under, because a late one is listed in the present month
  // while its due date is in an earlier one.
  const dues = filled.flatMap((month) => month.dues.map((due) => ({ ...due, month })));
  const amountColumn = { title: t(...words.amount), width: 3, alignEnd: true };
  const monthColumn = { title: t('ماه', 'Month', 'الشهر'), width: 3 };
  // The row for later dues comes after the months and appears only when there are some.
  const byMonth: Section = {
    title: t('اقساطِ ماه‌های آینده', 'Upcoming months’ installments', 'أقساط الأشهر القادمة'),
    columns: [
      monthColumn,
      { title: t('تعداد قسط', 'Installments', 'عدد الأقساط'), width: 2, alignEnd: true },
      amountColumn,
    ],
    rows: [
      ...filled.map((month) => [
        formatJalaliMonthYear(month, language),
        count(month.dues.length),
        money.ofRials(month.total),
      ]),
      ...(laterCount > 0
        ? [[t('پس از این بازه', 'After this window', 'بعد هذه الفترة'), count(laterCount), money.ofRials(laterTotal)]]
        : []),
    ],
    total: {
      label: t(`مجموعِ ${months.length} ماه`, `Total of ${months.length} months`, `إجمالي ${months.length} شهر`),
      value: sum,
    },
  };
  // One row for each installment within the span; later ones are known only as a count and a sum,
  // so they cannot be listed.
  const oneByOne: Section = {
    title: t('سررسیدهای ماه‌به‌ماه', 'Dues month by month', 'الاستحقاقات شهرًا بشهر'),
    columns: [
      monthColumn,
      { title: t(...words.title), width: 4 },
      { title: t('قسط', 'Installment', 'القسط'), width: 2 },
      { title: t('سررسید', 'Due date', 'تاريخ الاستحقاق'), width: 3 },
      amountColumn,
    ],
    rows: dues.map(({ plan, item, rials, month }) => {
      // The number of installments comes from the bank's terms; without it the cell gets a dash
      // instead of a place such as 3 of 12.
      const all = plan.aghsatBanki?.teadadAghsat;
      // The index starts at 0, people count from 1.
      const number = item.index + 1;
      const date = formatJalaliDate(item.dueDate, language);
      return [
        formatJalaliMonthYear(month, language),
        titleOf(t, plan),
        all ? t(`قسط ${number} از ${all}`, `Installment ${number} of ${all}`, `القسط ${number} من ${all}`) : none,
        item.state === 'overdue' ? `${date} — ${overdueText(t)}` : date,
        money.ofRials(rials),
      ];
    }),
    total: {
      label: t(`${dues.length} قسط پیشِ‌رو`, `${dues.length} upcoming installments`, `${dues.length} قسط قادم`),
      value: sum,
    },
  };
  // With nothing but later dues, the second table would have no rows.
  return dues.length > 0 ? [byMonth, oneByOne] : [byMonth];
}

/**
 * Exported so that other places can show the same title as the report itself.
 */
export const yearReportTitle = (t: Texts, year: number): string =>
  t(`جمع‌بندی اقساط سال ${year}`, `Installments summary ${year}`, `ملخص الأقساط ${year}`);

/**
 * Only lays out a summary that was worked out before: its sums go to the writer as rials, with no
 * conversion here. The months paid in make the main table and the chart, and the loans follow in a
 * section of their own.
 */
export function buildYearReport(
  summary: YearInstallmentSummary,
  includeCharts: boolean,
  sources: ReportSources,
): ReportContent {
  const { language, money } = sources;
  const { year, months, loans, total } = summary;
  const t = textsIn[language];
  const count = (value: number) => formatNumber(value, { language });
  // Turns the digits only; a number format could group the year like an amount.
  const yearText = localizedDigits(String(year), language);
  // The name is taken from the place in the full list before empty months drop out. If only the
  // second and fifth months have payments, they keep the names of months 2 and 5.
  const filled = months.flatMap((month, index) =>
    month.count > 0 ? [{ ...month, name: jalaliMonthName(index + 1, language) }] : [],
  );
  // The 0 matters for a year without payments, where the maximum of nothing would be minus
  // infinity. It also switches the chart off below.
  const most = Math.max(...filled.map((month) => month.total), 0);
  const byMonthTitle = t('ماه‌به‌ماه', 'Month by month', 'شهرًا بشهر');
  // The same line heads the summary and closes the table, so the two cannot differ.
  const paidLine = {
    label: t(`در سال ${year} به اقساط پرداختی`, `Paid to installments in ${year}`, `ما دفعته للأقساط في ${year}`),
    value: money.ofRials(total),
  };
  const paymentsLabel = t('تعداد پرداخت', 'Payments', 'عدد الدفعات');
  const amountLabel = t(...words.amount);
  // Shares in this chart are measured against the heaviest month, not the year's total: months of
  // 10e6 and 20e6 give 0.5 and 1. All slices have one colour, as they are the same kind of thing.
  return {
    title: yearReportTitle(t, year),
    summaryHeading: byMonthTitle,
    filters: [{ label: t('سال', 'Year', 'السنة'), value: yearText }],
    summary: [
      { ...paidLine, tone: 'net', emphasis: true },
      { label: paymentsLabel, value: count(summary.paymentCount), tone: 'neutral' },
      {
        label: t('وام تسویه‌شده', 'Loans settled', 'قروض مسدّدة'),
        value: count(summary.settledLoanCount),
        tone: 'income',
      },
      {
        label: t('میانگین هر ماه', 'Monthly average', 'المتوسط الشهري'),
        value: money.ofRials(summary.monthlyAverage),
        tone: 'neutral',
      },
    ],
    chart:
      includeCharts && most > 0
        ? {
            title: byMonthTitle,
            slices: filled.map((month) => ({
              label: month.name,
              valueText: money.ofRials(month.total),
              share: month.total / most,
              colorHex: sliceColors[0]!,
            })),
          }
        : undefined,
    columns: [
      { title: t('ماه', 'Month', 'الشهر'), width: 3 },
      { title: paymentsLabel, width: 2, alignEnd: true },
      { title: amountLabel, width: 3, alignEnd: true },
    ],
    rows: filled.map((month) => [month.name, count(month.count), money.ofRials(month.total)]),
    rowTones: [],
    total: paidLine,
    sections: [
      {
        title: t('وام‌ها در این سال', 'Loans this year', 'القروض في هذا العام'),
        columns: [
          { title: t(...words.title), width: 4 },
          { title: t(...words.type), width: 2 },
          { title: paymentsLabel, width: 2, alignEnd: true },
          { title: amountLabel, width: 3, alignEnd: true },
          { title: t('وضعیت', 'Status', 'الحالة'), width: 2 },
        ],
        rows: loans.map(({ plan, paymentCount, amount, settledThisYear }) => [
          titleOf(t, plan),
          typeText(t, plan.aghsatType),
          count(paymentCount),
          money.ofRials(amount),
          settledThisYear ? t('تسویه شد', 'Settled', 'سُدِّد') : none,
        ]),
      },
    ],
    generatedLine: generatedLine(t, sources),
    fileName: `loans-year-${year}`,
  };
}
