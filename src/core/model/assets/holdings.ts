// What is held, at today's prices. Every sum is in rials.
import type { AssetKind } from '../enums.ts';
import type { AppLanguage } from '../language.ts';
import type { AssetType } from '../records/asset-type.ts';
import { type InRials, type Lot, type Position, withoutDust } from './positions.ts';
import { decimalsOfPart, quantityText } from './quantity.ts';

/** Why nobody can say what something is worth. */
export type UnknownWorth = 'price' | 'rate';

/** What is held of one type of asset. */
export interface Holding extends Position {
  readonly type: AssetType;
  /** Without a price it counts with what it cost. */
  readonly value: number;
  /** Of the purchases whose cost is known. */
  readonly cost: number;
  /** On paper, of those purchases; null where cost or price is unknown. */
  readonly profit: number | null;
  readonly profitPercent: number | null;
  readonly averageCost: number | null;
  readonly unknown: UnknownWorth | null;
}

const costOf = (lots: readonly Lot[]) => lots.reduce((sum, { cost }) => sum + (cost ?? 0), 0);
const percentOf = (profit: number, cost: number) => (cost > 0 ? (profit / cost) * 100 : null);

/** What so much of the type is worth now. */
export function worthOf(quantity: number, type: AssetType, inRials: InRials): number | UnknownWorth {
  if (type.currentPrice === null) return 'price';
  return inRials(quantity * type.currentPrice, type.currentPriceCurrencyId) ?? 'rate';
}

export function holdingOf(position: Position, type: AssetType, inRials: InRials): Holding {
  const { lots, quantity } = position;
  const bought = lots.filter(({ cost }) => cost !== null);
  const boughtQuantity = bought.reduce((sum, lot) => sum + lot.quantity, 0);
  const cost = costOf(bought);
  const averageCost = boughtQuantity > 0 ? cost / boughtQuantity : null;
  const worth = worthOf(quantity, type, inRials);
  const common = { ...position, type, cost, averageCost };
  if (typeof worth === 'string') {
    return { ...common, value: cost, profit: null, profitPercent: null, unknown: worth };
  }
  const profit = boughtQuantity > 0 ? withoutDust(worth * (boughtQuantity / quantity) - cost) : null;
  const profitPercent = profit === null ? null : percentOf(profit, cost);
  return { ...common, value: worth, profit, profitPercent, unknown: null };
}

/** "۰٫۵ سکه": a part of a holding, such as what is left of one purchase. */
export const partText = (quantity: number, { type: { unit }, decimals }: Holding, language: AppLanguage): string =>
  quantityText(quantity, { unit, decimals: decimalsOfPart(quantity, decimals) }, language);

/** One purchase of a holding: what is left of it, and what that is worth. */
export function lotWorth({ quantity, cost }: Lot, holding: Holding) {
  if (holding.unknown) return { value: cost ?? 0, profit: null, profitPercent: null };
  const value = holding.value * (quantity / holding.quantity);
  const profit = cost === null ? null : withoutDust(value - cost);
  return { value, profit, profitPercent: profit === null ? null : percentOf(profit, cost!) };
}

export interface Totals {
  readonly value: number;
  readonly cost: number;
  readonly profit: number | null;
  readonly profitPercent: number | null;
}

export interface KindTotals extends Totals {
  readonly kind: AssetKind;
}

export function totalsOf(holdings: readonly Holding[]): Totals {
  const earning = holdings.filter(({ profit }) => profit !== null);
  const profit = earning.length > 0 ? earning.reduce((sum, holding) => sum + holding.profit!, 0) : null;
  return {
    value: holdings.reduce((sum, { value }) => sum + value, 0),
    cost: holdings.reduce((sum, { cost }) => sum + cost, 0),
    profit,
    profitPercent: profit === null ? null : percentOf(profit, costOf(earning.flatMap(({ lots }) => lots))),
  };
}

const byValue = (a: Totals, b: Totals) => b.value - a.value;

/** The kinds of which something is held, the most valuable first. */
export const kindTotalsOf = (holdings: readonly Holding[]): KindTotals[] =>
  [...Map.groupBy(holdings, ({ type }) => type.category)]
    .map(([kind, ofKind]) => ({ kind, ...totalsOf(ofKind) }))
    .sort(byValue);

export interface Portfolio extends Totals {
  /** The most valuable first. */
  readonly holdings: readonly Holding[];
  readonly kinds: readonly KindTotals[];
  /** Of all sales there ever were, also of what is no longer held; null while none can be judged. */
  readonly realizedProfit: number | null;
}

/** @param holdingOf the holding that a position is at its price */
export function portfolioOf(positions: readonly Position[], holdingOf: (position: Position) => Holding): Portfolio {
  const holdings = positions
    .filter(({ lots }) => lots.length > 0)
    .map(holdingOf)
    .sort(byValue);
  const realized = positions.map(({ realizedProfit }) => realizedProfit).filter((profit) => profit !== null);
  return {
    ...totalsOf(holdings),
    holdings,
    kinds: kindTotalsOf(holdings),
    realizedProfit: realized.length > 0 ? realized.reduce((sum, profit) => sum + profit) : null,
  };
}
