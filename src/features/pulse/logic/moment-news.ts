// Which of the month's moments the phone tells while the app is out of sight: few of them, the most important first, and
// good news only to those who care to look.
import { dayMs } from '#core/model/day-number.ts';
import type { ScrollMomentKind } from '#core/model/enums.ts';
import type { YearMonth } from '#core/model/jalali.ts';
import type { Moment } from '#features/reports/index.ts';

const week = 7 * dayMs;
const mostInWeek = 2;

/** The most important first. */
const order: readonly ScrollMomentKind[] = [
  'deficit',
  'spendUp',
  'bigDay',
  'concentration',
  'spendDown',
  'savingsRate',
];
export const isGoodNews = (kind: ScrollMomentKind) => kind === 'spendDown' || kind === 'savingsRate';

/** "spendUp:140307": each kind is told once a month. */
export const momentKey = (kind: ScrollMomentKind, { year, month }: YearMonth): string =>
  `${kind}:${year}${String(month).padStart(2, '0')}`;

export interface ToldMoments {
  readonly keys: ReadonlySet<string>;
  /** When, in epoch milliseconds. */
  readonly times: readonly number[];
  readonly goodTimes: readonly number[];
  /** When the app was last opened. */
  readonly lastOpen: number | undefined;
}

export const ofLastWeek = (times: readonly number[], now: number): readonly number[] =>
  times.filter((time) => time <= now && now - time <= week);

export function momentToTell(
  moments: readonly Moment[],
  told: ToldMoments,
  month: YearMonth,
  now: number,
): Moment | undefined {
  if (ofLastWeek(told.times, now).length >= mostInWeek) return;
  const wasOpened = told.lastOpen !== undefined && ofLastWeek([told.lastOpen], now).length > 0;
  const isGoodNewsWelcome = wasOpened && ofLastWeek(told.goodTimes, now).length === 0;
  return moments
    .filter(
      ({ kind }) =>
        order.includes(kind) && !told.keys.has(momentKey(kind, month)) && (isGoodNewsWelcome || !isGoodNews(kind)),
    )
    .toSorted((a, b) => order.indexOf(a.kind) - order.indexOf(b.kind))[0];
}
