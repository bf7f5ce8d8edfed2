// Whether the money lasts: until the month's end with its dues and the usual spending, and day by day until the next income.
// Every sum is in rials.
import { monthSpan, within } from '#core/model/advice/compare.ts';
import type { Advice } from '#core/model/advice/figures.ts';
import type { Meaning } from '#core/model/advice/meaning.ts';
import { type MoneyMix, moneyMixOf } from '#core/model/advice/mix.ts';
import type { SpendNature } from '#core/model/enums.ts';
import type { When } from '#core/model/jalali.ts';

export interface NatureTotal {
  readonly nature: SpendNature;
  readonly total: number;
}

type Told =
  | 'nextIncome'
  | 'toPayUntilIncome'
  | 'toPayThisMonth'
  | 'free'
  | 'lacking'
  | 'perDay'
  | 'usual'
  | 'usualThisMonth'
  | 'monthEnd'
  | 'comingThisMonth';

/** The figures that the card and its explanation tell. */
export interface Pulse extends Pick<Advice, Told> {
  readonly atHand: number;
  readonly setAside: number;
  /** False while something may be due that is not here yet. */
  readonly areDuesKnown: boolean;
  readonly hasHistory: boolean;
  /** Into what this month's money went. */
  readonly mix: MoneyMix;
  /** What the usual spending of the finished months leaves out, the largest first. */
  readonly leftOut: readonly NatureTotal[];
}

const noHabits = ['assetMove', 'debtMove', 'dueStream', 'passThrough', 'spike'] as const satisfies readonly Meaning[];

export function pulseOf(advice: Advice, areDuesKnown: boolean, today: When): Pulse {
  const { atHand, movements, nextIncome, toPayUntilIncome, toPayThisMonth, free, lacking, perDay } = advice;
  const { usual, usualThisMonth, monthEnd, comingThisMonth } = advice;
  const month = monthSpan(today);
  const before = movements.filter(({ day }) => day < month.from);
  const leftOut = noHabits.map((nature) => ({
    nature,
    total: before.reduce((sum, { meaning, rials }) => (meaning === nature && rials < 0 ? sum - rials : sum), 0),
  }));
  return {
    nextIncome,
    toPayUntilIncome,
    toPayThisMonth,
    free,
    lacking,
    perDay,
    usual,
    usualThisMonth,
    monthEnd,
    comingThisMonth,
    areDuesKnown,
    atHand: atHand.rials,
    setAside: atHand.setAside,
    hasHistory: movements.some(({ meaning }) => meaning === 'consumption'),
    mix: moneyMixOf(within(movements, month)),
    leftOut: leftOut.filter(({ total }) => total > 0).sort((a, b) => b.total - a.total),
  };
}

/** There is less than nothing: mostly the first balance of an account was never entered. */
export const isBelowZero = ({ atHand }: Pulse): boolean => atHand < 0;

/** Else a figure for each day would promise what nobody knows. An empty purse says nothing while nothing was spent from it. */
export const hasAllowance = (pulse: Pulse): boolean =>
  pulse.areDuesKnown && !isBelowZero(pulse) && (pulse.atHand > 0 || pulse.hasHistory);
