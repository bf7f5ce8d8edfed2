// How fast the price of an asset grows, told by its last year.
import type { DatedPrice } from '../installments/unit-prices.ts';
import { medianOf } from '../median.ts';

/** One price a month, its last. @param prices the oldest first */
function monthlyPrices(prices: readonly DatedPrice[]): readonly number[] {
  const months = new Map<string, number>();
  for (const { date, price } of prices) {
    const day = new Date(date);
    months.set(`${day.getFullYear()}-${day.getMonth()}`, price);
  }
  return [...months.values()].filter((price) => price > 0);
}

const [least, most] = [-0.99, 3];

export const clampGrowth = (yearly: number): number =>
  Number.isFinite(yearly) ? Math.min(Math.max(yearly, least), most) : 0;

/** The growth of a usual month, over a year: 0.12 is 12 %. 0 for a past too short to tell. */
export function yearlyGrowth(prices: readonly DatedPrice[]): number {
  const monthly = monthlyPrices(prices);
  if (monthly.length < 3) return 0;
  const steps = monthly.slice(1).map((price, index) => Math.log(price / monthly[index]!));
  return clampGrowth(Math.exp(12 * medianOf(steps)) - 1);
}
