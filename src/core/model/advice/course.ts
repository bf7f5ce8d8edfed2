// How the money at hand goes on from today: it pays what falls due on the way, and grows by what comes in every few days. In
// rials, with days as `dayNumber` counts them.
import { type Payable, toPayBefore } from './to-pay.ts';

interface Start {
  readonly now: number;
  readonly ownMoney: number;
  readonly payables: readonly Payable[];
  /** What each day brings. */
  readonly takings: number;
}

export interface Course {
  /** What each day before that one may cost, today's too, so that all of it can be paid; at least 0. */
  aDayBefore(end: number): number;
  /** What the dues before that day lack; at least 0. */
  lackingBefore(end: number): number;
  /** On the evening of a day, when nothing else was spent. */
  leftOn(day: number): number;
}

export function courseOf({ now, ownMoney, payables, takings }: Start): Course {
  const leftOn = (day: number) => ownMoney + takings * (day - now) - toPayBefore(payables, day + 1);
  /** Only a due makes it less. */
  const daysBefore = (end: number) => [
    ...payables.map(({ day }) => Math.max(day, now)).filter((day) => day < end - 1),
    end - 1,
  ];
  return {
    leftOn,
    aDayBefore: (end) => Math.max(Math.min(...daysBefore(end).map((day) => leftOn(day) / (day - now + 1))), 0),
    lackingBefore: (end) => Math.max(...daysBefore(end).map((day) => -leftOn(day)), 0),
  };
}

/** For how many full days it lasts at a usual pace, at most so many. */
export function lastsFor(days: number, aDay: number, leftOn: (days: number) => number): number {
  for (let day = 1; day <= days; day++) if (leftOn(day) < aDay * day) return day - 1;
  return days;
}
