import { count, filledText, lenient, time } from '../lenient-fields.ts';
import { readAmount } from '../money.ts';
import { record } from '../record.ts';

const number = lenient(readAmount);

const sums = {
  totalValue: number,
  /** What was paid for it. What nobody paid for counts with its value, so that it is no profit. */
  totalCost: number,
  /** How much of that cost is such a value. */
  unpaidValue: number,
  /** Of all sums of the row. */
  currencyId: filledText,
};

export const PortfolioPeriod = record('PortfolioPeriod', {
  /** Within the period, on its last day. */
  time,
  ...sums,
  /** Gained or lost since the period before, without what was bought and sold. */
  periodChange: number,
});
export type PortfolioPeriod = ReturnType<typeof PortfolioPeriod.read>;

export const PortfolioMonth = record('PortfolioMonth', {
  shamsiYear: count,
  /** 1 to 12 */
  shamsiMonth: count,
  ...sums,
});
export type PortfolioMonth = ReturnType<typeof PortfolioMonth.read>;
