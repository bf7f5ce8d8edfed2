// How the money at hand goes on from today: it pays what falls due on the way, and grows by what comes in every few days. In
// rials, with days as `dayNumber` counts them.
import type { Coming } from './income.ts';
import { type Payable, toPayBefore } from './to-pay.ts';

interface Start {
  readonly now: number;
  readonly ownMoney: number;
  readonly payables: readonly Payable[];
  /** What each day brings. */
  readonly takings: number;
  /** What recurring incomes bring on the way. */
  readonly coming: readonly Coming[];
}

/** What there is to spend in so many days, today's among them. */
export interface DaySum {
  readonly sum: number;
  readonly days: number;
  /** What comes in during these days, and is in it. */
  readonly income?: number;
  /** What falls due in them, and is taken off already; as is what goals ask for. */
  readonly dues?: number;
  readonly goals?: number;
}

/** What dividing leaves over must not cost a whole step. */
export const dust = 1e-3;

export const aDayOf = ({ sum, days }: DaySum): number => sum / days;

export interface Course {
  readonly ownMoney: number;
  /** For the days before that one, so that all that falls due can be paid on its day: the dearest due sets it. */
  untilDayBefore(end: number): DaySum;
  /** What the dues before that day lack; at least 0. */
  lackingBefore(end: number): number;
  /** On the evening of a day, when nothing else was spent. */
  leftOn(day: number): number;
}

export function courseOf({ now, ownMoney, payables, takings, coming }: Start): Course {
  const duesBy = (day: number) => toPayBefore(payables, day + 1);
  const comesBy = (day: number) => coming.reduce((sum, own) => (own.day <= day ? sum + own.rials : sum), 0);
  const incomeBy = (day: number) => takings * (day - now) + comesBy(day);
  const leftOn = (day: number) => ownMoney + incomeBy(day) - duesBy(day);
  /** Only a due makes it less. */
  const daysBefore = (end: number) => [
    ...payables.map(({ day }) => Math.max(day, now)).filter((day) => day < end - 1),
    end - 1,
  ];
  return {
    ownMoney,
    leftOn,
    untilDayBefore: (end) =>
      daysBefore(end)
        .map((day): DaySum => {
          const [income, dues] = [incomeBy(day), duesBy(day)];
          return { sum: Math.max(ownMoney + income - dues, 0), days: day - now + 1, income, dues };
        })
        .reduce((least, other) => (aDayOf(other) < aDayOf(least) ? other : least)),
    lackingBefore: (end) => Math.max(...daysBefore(end).map((day) => -leftOn(day)), 0),
  };
}

/** For how many full days it lasts at a usual pace, at most so many. */
export function lastsFor(days: number, aDay: number, leftOn: (days: number) => number): number {
  for (let day = 1; day <= days; day++) if (leftOn(day) < aDay * day) return day - 1;
  return days;
}
