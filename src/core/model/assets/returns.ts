// How what is held did: against the prices of an earlier time, and by the year.
import { dayMs, dayNumber } from '../day-number.ts';
import type { When } from '../jalali.ts';
import type { AssetType } from '../records/asset-type.ts';
import type { Holding } from './holdings.ts';
import type { Lot } from './positions.ts';

export interface PortfolioChange {
  /** In rials; null when no earlier price is known. */
  readonly change: number | null;
  readonly percent: number | null;
  /** The share of the whole value of which the change tells, from 0 to 1. */
  readonly coverage: number;
}

/**
 * What was held then and still is, at the prices of then. Who bought later gained nothing by what came before.
 * @param then in epoch milliseconds
 * @param priceThen in the currency of today's price
 */
export function changeSince(
  holdings: readonly Holding[],
  then: number,
  priceThen: (type: AssetType) => number | null | undefined,
): PortfolioChange {
  const whole = holdings.reduce((sum, { value }) => sum + value, 0);
  const wasHeld = ({ purchase: { tarikhKharid } }: Lot) => !tarikhKharid || Date.parse(tarikhKharid) <= then;
  let [before, now, told] = [0, 0, 0];
  for (const { type, unknown, value, quantity, lots } of holdings) {
    const price = priceThen(type) ?? 0;
    if (unknown || price <= 0) continue;
    const held = lots.filter(wasHeld).reduce((sum, lot) => sum + lot.quantity, 0);
    const worth = value * (held / quantity);
    told += value;
    now += worth;
    before += worth * (price / type.currentPrice!);
  }
  const coverage = whole > 0 ? told / whole : 1;
  if (before === 0) return { change: null, percent: null, coverage };
  return { change: now - before, percent: (now / before - 1) * 100, coverage };
}

export const changeOfDay = (holdings: readonly Holding[], now: number): PortfolioChange =>
  changeSince(holdings, now - dayMs, ({ prevPrice24h }) => prevPrice24h);

/** The days since its money was spent, on average; null when no day or no cost is known. */
function holdingAge({ lots }: Holding, today: When): number | null {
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
