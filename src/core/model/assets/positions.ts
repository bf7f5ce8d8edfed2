// What is left of everything that was bought of a type of asset, what that cost, and what its sales earned. One walk
// through the days gives both, so that no profit is counted twice.
import { dayNumber } from '../day-number.ts';
import { isHomeCurrency, readAmount } from '../money.ts';
import type { DaraeiForoush, DaraeiKarbari } from '../records/daraei.ts';
import { decimalsOf, dust } from './quantity.ts';

/** Null for a currency without a rate. */
export type InRials = (amount: number, currencyId: string | null) => number | null;

/** What is left of one purchase. */
export interface Lot {
  /** As it is stored and edited: sales do not change it. */
  readonly purchase: DaraeiKarbari;
  readonly quantity: number;
  /** What the rest cost, in rials; null when nobody said so. */
  readonly cost: number | null;
}

export interface Position {
  /** The type, or the one purchase that names none. */
  readonly key: string;
  readonly typeId: string;
  /** The newest purchase first; empty when everything was sold. */
  readonly lots: readonly Lot[];
  readonly quantity: number;
  /** With which its quantities were written, so that 2.5 is not shown as 3. */
  readonly decimals: number;
  /** What the sales brought beyond the cost of what was sold, in rials; null while there is nothing to compare. */
  readonly realizedProfit: number | null;
}

interface Paid {
  readonly amount: string | null;
  readonly currencyId: string | null;
  readonly arzeshRooz: string | null;
}

/** An amount of nothing was left out. Dollars keep the rate of the day on which they were paid. */
function rialsOf({ amount, currencyId, arzeshRooz }: Paid, inRials: InRials): number | null {
  if (readAmount(amount) === 0) return null;
  return arzeshRooz && currencyId && !isHomeCurrency(currencyId)
    ? readAmount(arzeshRooz)
    : inRials(readAmount(amount), currencyId);
}

export const costInRials = (
  { mablaghKharid: amount, kharidCurrencyId: currencyId, arzeshRooz }: DaraeiKarbari,
  inRials: InRials,
) => rialsOf({ amount, currencyId, arzeshRooz }, inRials);

export const proceedsInRials = (
  { mablaghForoush: amount, foroushCurrencyId: currencyId, arzeshRooz }: DaraeiForoush,
  inRials: InRials,
) => rialsOf({ amount, currencyId, arzeshRooz }, inRials);

/** What a third of a cost leaves over is neither gain nor loss. */
export const withoutDust = (rials: number): number => (Math.abs(rials) < 0.5 ? 0 : rials);
const quantityOf = ({ meghdar }: { readonly meghdar: string }) => Math.max(readAmount(meghdar), 0);
const sum = (lots: readonly Lot[]) => lots.reduce((total, { quantity }) => total + quantity, 0);

/** The lots without this share of each. */
const without = (lots: readonly Lot[], share: number): Lot[] =>
  lots
    .map(({ purchase, quantity, cost }) => ({
      purchase,
      quantity: quantity * (1 - share),
      cost: cost === null ? null : cost * (1 - share),
    }))
    .filter(({ quantity }) => quantity >= dust);

interface Held {
  readonly lots: readonly Lot[];
  /** Sold before it was bought, as days entered late may have it: it comes off the next purchases. */
  readonly owed: number;
  readonly profit: number | null;
}

function buy({ lots, owed, profit }: Held, purchase: DaraeiKarbari, inRials: InRials): Held {
  const quantity = quantityOf(purchase);
  if (quantity < dust) return { lots, owed, profit };
  const cost = costInRials(purchase, inRials);
  const early = Math.min(owed, quantity);
  const rest = without([{ purchase, quantity, cost }], early / quantity);
  return { lots: [...lots, ...rest], owed: owed - early, profit };
}

/** A sale, or what of it is still to be taken from somewhere. */
interface Sold {
  readonly quantity: number;
  /** In rials; null when nobody said so. */
  readonly proceeds: number | null;
}

/** A sale takes the same share of every purchase that is there; what there was not enough for is left. */
function sell(held: Held, sold: Sold): readonly [Held, left: Sold] {
  const { lots, profit } = held;
  const { quantity, proceeds } = sold;
  const there = sum(lots);
  if (there < dust) return [held, sold];
  const isAll = quantity > there - dust;
  const share = isAll ? 1 : quantity / there;
  const missing = isAll && quantity > there + dust ? quantity - there : 0;
  const left = { quantity: missing, proceeds: proceeds && proceeds * (missing / quantity) };
  const after = { ...held, lots: without(lots, share) };

  const known = lots.filter(({ cost }) => cost !== null);
  if (proceeds === null || known.length === 0) return [after, left];
  // What cost nobody knows what earned nobody knows what.
  const earned = proceeds * (sum(known) / there) * (1 - missing / quantity);
  const cost = known.reduce((total, lot) => total + lot.cost! * share, 0);
  return [{ ...after, profit: (profit ?? 0) + earned - cost }, left];
}

interface Day {
  readonly purchases: DaraeiKarbari[];
  readonly sales: Sold[];
}

/**
 * A picked date has no time, so within a day nobody knows the order. Sales take what was there before that day, and only
 * beyond it what was bought on it: whoever sells all and buys anew has earned what the sale brought.
 */
function afterDay(before: Held, { purchases, sales }: Day, inRials: InRials): Held {
  let held = before;
  const lefts = sales.map((sale) => {
    const [after, left] = sell(held, sale);
    held = after;
    return left;
  });
  for (const purchase of purchases) held = buy(held, purchase, inRials);
  for (const left of lefts.filter(({ quantity }) => quantity >= dust)) {
    const [after, { quantity }] = sell(held, left);
    held = { ...after, owed: after.owed + quantity };
  }
  return held;
}

const atStart = Number.MIN_SAFE_INTEGER;
const atEnd = Number.MAX_SAFE_INTEGER;

const byDateDescending = (a: Lot, b: Lot) => {
  const [dateA, dateB] = [a.purchase.tarikhKharid ?? '', b.purchase.tarikhKharid ?? ''];
  return dateA === dateB ? (a.purchase.id < b.purchase.id ? -1 : 1) : dateA > dateB ? -1 : 1;
};

function positionOf(
  key: string,
  purchases: readonly DaraeiKarbari[],
  sales: readonly DaraeiForoush[],
  inRials: InRials,
): Position {
  const days = new Map<number, Day>();
  const dayOf = (date: string | null, undated: number) => {
    const number = date ? dayNumber(date) : undated;
    const day = days.get(number) ?? { purchases: [], sales: [] };
    days.set(number, day);
    return day;
  };
  for (const purchase of purchases) dayOf(purchase.tarikhKharid, atStart).purchases.push(purchase);
  for (const sale of sales) {
    const sold = { quantity: quantityOf(sale), proceeds: proceedsInRials(sale, inRials) };
    if (sold.quantity >= dust) dayOf(sale.tarikhForoush, atEnd).sales.push(sold);
  }
  const nothing: Held = { lots: [], owed: 0, profit: null };
  const { lots, profit } = [...days]
    .sort(([a], [b]) => a - b)
    .reduce((held, [, day]) => afterDay(held, day, inRials), nothing);
  return {
    key,
    typeId: purchases[0]!.daraeiTypeId,
    lots: lots.toSorted(byDateDescending),
    quantity: sum(lots),
    decimals: Math.max(...[...purchases, ...sales].map(({ meghdar }) => decimalsOf(meghdar))),
    realizedProfit: profit === null ? null : withoutDust(profit),
  };
}

/** One position for each type that was ever bought, also for those that were sold. */
export function positionsOf(
  purchases: readonly DaraeiKarbari[],
  sales: readonly DaraeiForoush[],
  inRials: InRials,
): Position[] {
  const bought = Map.groupBy(purchases, ({ id, daraeiTypeId }) => daraeiTypeId || `row:${id}`);
  const sold = Map.groupBy(sales, ({ daraeiTypeId }) => daraeiTypeId);
  return [...bought].map(([key, ofType]) => positionOf(key, ofType, sold.get(key) ?? [], inRials));
}
