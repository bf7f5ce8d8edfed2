// Whether the money lasts, with what else the card and its explanation tell. Every sum is in rials.
import { monthSpan, within } from '#core/model/advice/compare.ts';
import type { Advice } from '#core/model/advice/figures.ts';
import { type Purse, purseOf } from '#core/model/advice/may-spend.ts';
import type { Meaning } from '#core/model/advice/meaning.ts';
import { type MoneyMix, moneyMixOf } from '#core/model/advice/mix.ts';
import type { SpendNature } from '#core/model/enums.ts';
import type { When } from '#core/model/jalali.ts';

export interface NatureTotal {
  readonly nature: SpendNature;
  readonly total: number;
}

export interface Pulse extends Purse {
  /** Into what this month's money went. */
  readonly mix: MoneyMix;
  /** What the usual spending of the finished months leaves out, the largest first. */
  readonly leftOut: readonly NatureTotal[];
}

const noHabits = ['assetMove', 'debtMove', 'dueStream', 'passThrough', 'spike'] as const satisfies readonly Meaning[];

/** @param paidEarlier installments of this month that were paid before their loan was entered */
export function pulseOf(advice: Advice, areDuesKnown: boolean, today: When, paidEarlier = 0): Pulse {
  const { movements } = advice;
  const month = monthSpan(today);
  const before = movements.filter(({ day }) => day < month.from);
  const leftOut = noHabits.map((nature) => ({
    nature,
    total: before.reduce((sum, { meaning, rials }) => (meaning === nature && rials < 0 ? sum - rials : sum), 0),
  }));
  return {
    ...purseOf(advice, areDuesKnown),
    mix: moneyMixOf(within(movements, month), paidEarlier),
    leftOut: leftOut.filter(({ total }) => total > 0).sort((a, b) => b.total - a.total),
  };
}
