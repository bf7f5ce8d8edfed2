// How what is held did: against the prices of an earlier time, and by the year.
import { dayNumber } from '../day-number.ts';
import type { When } from '../jalali.ts';
import type { AssetType } from '../records/asset-type.ts';
import type { Holding } from './holdings.ts';

export interface PortfolioChange {
  /** In rials; null when no earlier price is known. */
  readonly change: number | null;
  readonly percent: number | null;
  /** The share of the whole value of which the change tells, from 0 to 1. */
  readonly coverage: number;
}

/** What is held now at the prices of then, in the currency of today's: yesterday's are `({ prevPrice24h }) => prevPrice24h`. */
export function changeSince(
  holdings: readonly Holding[],
  priceThen: (type: AssetType) => number | null | undefined,
): PortfolioChange {
  const whole = holdings.reduce((sum, { value }) => sum + value, 0);
  let [before, now] = [0, 0];
  for (const { type, unknown, value } of holdings) {
    const then = priceThen(type) ?? 0;
    if (unknown || then <= 0) continue;
    now += value;
    before += value * (then / type.currentPrice!);
  }
  if (before === 0) return { change: null, percent: null, coverage: whole > 0 ? 0 : 1 };
  return { change: now - before, percent: (now / before - 1) * 100, coverage: now / whole };
}

/** The days since its money was spent, on average; null when no day or no cost is known. */
export function holdingAge({ lots }: Holding, today: When): number | null {
  let [weight, days] = [0, 0];
  for (const { purchase, cost } of lots) {
    const age = purchase.tarikhKharid ? dayNumber(today) - dayNumber(purchase.tarikhKharid) : -1;
    if (!cost || age < 0) continue;
    weight += cost;
    days += cost * age;
  }
  return weight > 0 ? Math.round(days / weight) : null;
}

/** A return over less time than this tells of chance. */
const leastDays = 90;

/** What a year earned, in percent. */
export function yearlyReturn(holding: Holding, today: When): number | null {
  const { cost, profit } = holding;
  const age = holdingAge(holding, today);
  if (age === null || age < leastDays || profit === null || !(cost > 0 && cost + profit > 0)) return null;
  const percent = (((cost + profit) / cost) ** (365 / age) - 1) * 100;
  return Number.isFinite(percent) ? percent : null;
}
