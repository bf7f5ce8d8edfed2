// The report that what is owned is exported as: what it is worth, what it cost, and a line for each purchase.
import { lotWorth, type Portfolio, partText } from '#core/model/assets/holdings.ts';
import { formatNumber, formatPercent } from '#core/model/format.ts';
import { formatJalaliDateTime } from '#core/model/jalali.ts';
import { type AppLanguage, textsIn } from '#core/model/language.ts';
import type { MoneyWriter } from '#core/model/money-writer.ts';
import { words } from '#core/model/words.ts';
import type { ReportContent } from '#features/export/index.ts';

/**
 * What the report needs beside the portfolio. It is passed in, so that buildPortfolioReport itself
 * reads neither the app's state nor the clock.
 */
export interface ReportSources {
  readonly language: AppLanguage;
  /** An export shows its figures, whatever the screen covers. */
  readonly money: MoneyWriter;
  /**
   * Goes only into the line that says when the report was made; no figure depends on it.
   */
  readonly now: number;
}

/**
 * Given out in the order of the holdings and begun again after the last, so the ninth slice has
 * the colour of the first.
 */
const sliceColors = ['#0BA66B', '#2E90FA', '#F79009', '#7A5AF8', '#EE46BC', '#06AED4', '#F04438', '#66C61C'];

/**
 * The summary, the chart and the total speak of whole holdings, the table of single lots. The
 * chart needs a value above zero, since each share is divided by it: a holding of 75 in a
 * portfolio of 300 gets 0.25, a fraction and not a percentage. A profit of exactly zero takes the
 * tone of income, in the summary as in the rows.
 */
export function buildPortfolioReport(
  { holdings, value, cost, profit }: Portfolio,
  includeCharts: boolean,
  { language, money, now }: ReportSources,
): ReportContent {
  const t = textsIn[language];
  // Stands where a cost or a profit is null, so that an unknown figure is not read as zero.
  const none = '-';
  // A holding bought in three lots gives three lines, the most valuable line of the whole
  // portfolio first. The sorting has to be done here, because rows and rowTones both walk this
  // array and belong together by index. flatMap has made a new array, so sorting in place leaves
  // the holdings in their order for the chart.
  const lines = holdings
    .flatMap((holding) => holding.lots.map((lot) => ({ lot, holding, ...lotWorth(lot, holding) })))
    .sort((a, b) => b.value - a.value);
  // Counts holdings, not lots: two holdings with five lots between them show 2 here, while the
  // rows of the table are numbered up to 5.
  const count = formatNumber(holdings.length, { language });
  const countLabel = t('تعداد دارایی', 'Asset count', 'عدد الأصول');
  const profitLabel = t('سود / زیان', 'Profit / loss', 'الربح / الخسارة');
  // The cells of each row follow the order of the columns by position alone, so a column that is
  // added or moved needs the same change in rows.
  return {
    title: t('گزارش دارایی‌ها', 'Assets report', 'تقرير الأصول'),
    summaryHeading: t('خلاصه‌ی دارایی‌ها', 'Assets summary', 'ملخص الأصول'),
    filters: [
      { label: countLabel, value: count },
      { label: t(...words.type), value: t(...words.all) },
    ],
    summary: [
      {
        label: t('ارزش فعلی', 'Current value', 'القيمة الحالية'),
        value: money.ofRials(value),
        tone: 'net',
        emphasis: true,
      },
      { label: t('ارزش خرید', 'Purchase value', 'قيمة الشراء'), value: money.ofRials(cost), tone: 'neutral' },
      {
        label: profitLabel,
        value: profit === null ? none : money.ofRials(profit, { signed: true }),
        tone: (profit ?? 0) >= 0 ? 'income' : 'expense',
      },
      { label: countLabel, value: count, tone: 'neutral' },
    ],
    chart:
      includeCharts && value > 0
        ? {
            title: t('ارزش به تفکیک نوع دارایی', 'Value by asset type', 'القيمة حسب نوع الأصل'),
            slices: holdings.map((holding, index) => ({
              label: holding.type.name,
              valueText: money.ofRials(holding.value),
              share: holding.value / value,
              colorHex: sliceColors[index % sliceColors.length]!,
            })),
          }
        : undefined,
    columns: [
      { title: t('ردیف', 'Row', 'الصف'), width: 1 },
      { title: t(...words.type), width: 3 },
      { title: t('مقدار', 'Amount', 'المقدار'), width: 2 },
      { title: t('ارزش خرید', 'Purchase value', 'قيمة الشراء'), width: 3, alignEnd: true },
      { title: t('ارزش فعلی', 'Current value', 'القيمة الحالية'), width: 3, alignEnd: true },
      { title: profitLabel, width: 3, alignEnd: true },
      { title: t('درصد', 'Percent', 'النسبة'), width: 2, alignEnd: true },
    ],
    rows: lines.map(({ lot, holding, ...worth }, index) => [
      formatNumber(index + 1, { language }),
      holding.type.name || t('دارایی', 'Asset', 'أصل'),
      partText(lot.quantity, holding, language),
      lot.cost === null ? none : money.ofRials(lot.cost),
      money.ofRials(worth.value),
      worth.profit === null ? none : money.ofRials(worth.profit, { signed: true }),
      worth.profitPercent === null ? none : formatPercent(worth.profitPercent, language),
    ]),
    rowTones: lines.map((line) => (line.profit === null ? null : line.profit >= 0 ? 'income' : 'expense')),
    total: { label: t('جمع ارزش فعلی', 'Total current value', 'إجمالي القيمة الحالية'), value: money.ofRials(value) },
    sections: [],
    generatedLine: t('تاریخ تهیه: ', 'Generated at: ', 'تاريخ الإنشاء: ') + formatJalaliDateTime(now, language),
    fileName: 'assets-report',
  };
}
