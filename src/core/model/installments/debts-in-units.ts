// What all debts together came to in a unit of value at an earlier time.
import type { When } from '../jalali.ts';
import { readAmount } from '../money.ts';
import type { Aghsat } from '../records/aghsat.ts';
import { dust, type InRials, planRials, planTotal } from './plan.ts';
import { loanStartOf } from './unit-measure.ts';
import type { UnitPriceHistory } from './unit-prices.ts';

/** Null without a price of that time, or when nobody knows whether some debt existed. */
export function debtsInUnitsAt(
  plans: readonly Aghsat[],
  prices: UnitPriceHistory,
  when: When,
  inRials: InRials,
): number | null {
  const price = prices.priceNear(when);
  const starts = plans.map((plan) => loanStartOf(plan).date);
  if (price === null || starts.includes(null)) return null;
  const owed = plans.map((plan, index) => {
    if (starts[index]! > new Date(when)) return 0;
    const paid = plan.items.filter(
      ({ tarikhPardakht }) => tarikhPardakht && new Date(tarikhPardakht) <= new Date(when),
    );
    const left = paid.reduce((sum, { mablagh }) => sum - readAmount(mablagh), planTotal(plan));
    return left > dust ? planRials(plan, left, inRials) : 0;
  });
  return owed.reduce((sum, rials) => sum + rials, 0) / price;
}
