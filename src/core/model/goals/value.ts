// How far a goal has come: its target and what was put into it, at the prices of today. Every sum is in rials.
import { readAmount } from '../money.ts';
import type { Hadaf, HadafVariz } from '../records/hadaf.ts';
import { isMoneyUnit, type PriceOf, type UnitPrice } from './units.ts';

export interface GoalValue {
  readonly target: number;
  readonly current: number;
  readonly remaining: number;
  /** What is saved, in the unit of the goal. */
  readonly saved: number;
  /** At today's prices, from 0 to 1. */
  readonly progress: number;
  /** What was paid, against the price when the goal was set: from 0 to 1. */
  readonly progressByCost: number;
  /** What was paid for all that is saved. */
  readonly cost: number;
  /** Above 0: prices ate part of the way. Below 0: the unit did better than money put aside. */
  readonly gap: number;
  /** The purchasing power that a goal in money lost against its anchor, from 0 to 1; null without an anchor. */
  readonly erosion: number | null;
  /** False while nobody knows what the unit of the goal is worth. */
  readonly isPriced: boolean;
  readonly pricedAt: string | null;
}

const nothing: GoalValue = {
  target: 0,
  current: 0,
  remaining: 0,
  saved: 0,
  progress: 0,
  progressByCost: 0,
  cost: 0,
  gap: 0,
  erosion: null,
  isPriced: false,
  pricedAt: null,
};

/** A withdrawal counts against what was put in. */
export const signOf = ({ noe }: Pick<HadafVariz, 'noe'>): 1 | -1 => (noe === 'bardasht' ? -1 : 1);

/** In rials, at the price of its day. */
export const costOf = (deposit: HadafVariz): number =>
  signOf(deposit) * readAmount(deposit.meghdar) * readAmount(deposit.gheymatDarZaman);

const share = (part: number, whole: number) => Math.min(Math.max(part / whole || 0, 0), 1);

function storedPrice(price: string, at: string | null): UnitPrice | null {
  const rials = readAmount(price);
  return rials > 0 ? { rials, at } : null;
}

/** The price of today, or the last one that the goal remembers. */
const goalUnitPrice = (goal: Hadaf, priceOf: PriceOf): UnitPrice | null =>
  priceOf(goal) ?? storedPrice(goal.vahedGheymat, goal.vahedGheymatAt);

export function goalValue(goal: Hadaf, deposits: readonly HadafVariz[], priceOf: PriceOf): GoalValue {
  let [current, cost] = [0, 0];
  for (const deposit of deposits) {
    const price = priceOf(deposit)?.rials ?? readAmount(deposit.gheymatDarZaman);
    current += signOf(deposit) * readAmount(deposit.meghdar) * price;
    cost += costOf(deposit);
  }
  const price = goalUnitPrice(goal, priceOf);
  if (!price) return { ...nothing, current };
  const common = { ...nothing, current, isPriced: true, pricedAt: price.at };
  const quantity = readAmount(goal.meghdar);
  const target = quantity * price.rials;
  if (!(target > 0)) return common;

  const progress = share(current, target);
  const firstPrice = readAmount(goal.vahedGheymatAvalie);
  const progressByCost = firstPrice > 0 ? share(cost, quantity * firstPrice) : progress;
  return {
    ...common,
    target,
    remaining: Math.max(target - current, 0),
    saved: current / price.rials,
    progress,
    progressByCost,
    cost,
    gap: progressByCost - progress,
    erosion: erosionOf(goal, priceOf),
  };
}

function erosionOf(goal: Hadaf, priceOf: PriceOf): number | null {
  const { langarDaraeiTypeId: vahedId, langarGheymat } = goal;
  if (!isMoneyUnit(goal) || !vahedId) return null;
  const price = priceOf({ vahedType: 'daraei', vahedId }) ?? storedPrice(langarGheymat, null);
  const first = readAmount(goal.langarGheymatAvalie);
  return price && first > 0 ? Math.max(1 - first / price.rials, 0) : null;
}

/** Whether the money is together. Never true while nobody knows the price. */
export const isReached = ({ isPriced, target, current }: GoalValue): boolean =>
  isPriced && target > 0 && current >= target;
