// What all debts together came to in a unit of value at an earlier time.

import { asPaid, dust, type InRials, planRials, planTotal } from '#core/model/installments/plan.ts';
import type { UnitPriceHistory } from '#core/model/installments/unit-prices.ts';
import type { When } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { loanStartOf } from './unit-measure.ts';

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
    const paid = asPaid(plan.items).filter(
      ({ tarikhPardakht }) => tarikhPardakht && new Date(tarikhPardakht) <= new Date(when),
    );
    const left = paid.reduce((sum, { mablagh }) => sum - readAmount(mablagh), planTotal(plan));
    return left > dust ? planRials(plan, left, inRials) : 0;
  });
  return owed.reduce((sum, rials) => sum + rials, 0) / price;
}
