// How an amount is charged to the units of a building, in whole rials. The form shows it before the server does it.
import { type Shares, splitEqually } from '../dong/shares.ts';
import type { BuildingTransaction, BuildingUnit, SplitMethod } from '../records/building.ts';
import { roundAway } from '../round.ts';

type Weighed = Pick<BuildingUnit, 'id' | 'area' | 'occupantCount'>;

/** What cannot be divided falls to the last one, so that the shares always make up the whole. */
function splitByWeights(weights: ReadonlyMap<string, number>, amount: number): Shares {
  const whole = roundAway(amount);
  const sum = [...weights.values()].reduce((total, weight) => total + weight, 0);
  const shares = new Map([...weights].map(([id, weight]) => [id, Math.floor((whole * weight) / sum)]));
  const [last] = [...weights.keys()].slice(-1);
  const others = [...shares].reduce((total, [id, share]) => (id === last ? total : total + share), 0);
  return shares.set(last!, whole - others);
}

/**
 * What each unit bears; nobody is charged nothing.
 * @param usualArea of a unit whose own area nobody entered
 */
export function splitAmongUnits(
  units: readonly Weighed[],
  method: Exclude<SplitMethod, 'custom'>,
  amount: number,
  usualArea: number | null,
): Shares {
  const weightOf = ({ area, occupantCount }: Weighed) =>
    Math.max(method === 'area' ? (area ?? usualArea ?? 0) : (occupantCount ?? 0), 0);
  const weights = new Map(method === 'equal' ? [] : units.map((unit) => [unit.id, weightOf(unit)]));
  const weighed = new Map([...weights].filter(([, weight]) => weight > 0));
  const ids = units.map(({ id }) => id);
  const shares = weighed.size > 0 ? splitByWeights(weighed, amount) : ids.length > 0 ? splitEqually(ids, amount) : [];
  return new Map([...shares].filter(([, share]) => share > 0));
}

type Charge = Pick<BuildingTransaction, 'distributionType' | 'mablagh' | 'units'>;

export const sharesOfTransaction = (
  { distributionType, mablagh, units: typed }: Charge,
  units: readonly Weighed[],
  usualArea: number | null,
): Shares =>
  distributionType === 'custom'
    ? sumOfTyped(typed.filter((share) => share.mablagh > 0))
    : splitAmongUnits(units, distributionType, mablagh, usualArea);

/** A unit that was typed twice owes both. */
const sumOfTyped = (typed: Charge['units']): Shares =>
  new Map(
    [...Map.groupBy(typed, ({ unitId }) => unitId)].map(([unitId, own]) => [
      unitId,
      own.reduce((sum, share) => sum + share.mablagh, 0),
    ]),
  );
