// What everything owned was worth over time. The server computes it, from what was held then. Rows name their currency:
// `money.converted(row.totalValue, row.currencyId)`.
import { serverSnapshot, serverSnapshots } from '#core/live/server-snapshot.ts';
import { type TrendGranularity, trendPoints } from '#core/model/enums.ts';
import type { RecordType } from '#core/model/record.ts';
import { PortfolioMonth, PortfolioPeriod } from '#core/model/records/portfolio-report.ts';
import { guardApiCall } from '#core/network/index.ts';
import { changesOf } from '#core/storage/index.ts';

/** The oldest first. */
const rowsOf =
  <T>(row: RecordType<T>, timeOf: (row: T) => number) =>
  (answer: unknown): readonly T[] => {
    if (!Array.isArray(answer)) throw new TypeError('a list of rows expected');
    return answer.map(row.read).sort((a, b) => timeOf(a) - timeOf(b));
  };
const readTrend = rowsOf(PortfolioPeriod, ({ time }) => Date.parse(time ?? ''));
const readHistory = rowsOf(PortfolioMonth, ({ shamsiYear, shamsiMonth }) => shamsiYear * 12 + shamsiMonth);

const renewal = { freshFor: 120_000, basis: changesOf('daraei', 'daraei-foroush') };

/** The last hours, days, weeks or months, the oldest first. */
export const portfolioTrendOf = serverSnapshots<readonly PortfolioPeriod[], [TrendGranularity]>((granularity) => ({
  load: (client) =>
    guardApiCall(readTrend, () =>
      client.get('/daraei/report/portfolio-trend', {
        granularity,
        range: trendPoints[granularity],
      }),
    ),
  ...renewal,
}));

/** Month by month since the first purchase; the last row is now. */
export const portfolioHistoryProvider = serverSnapshot({
  load: (client) => guardApiCall(readHistory, () => client.get('/daraei/report/portfolio-history')),
  ...renewal,
});
