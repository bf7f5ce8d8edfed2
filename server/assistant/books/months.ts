// The last months that were written down whole, and what is left at the end of one to come.
import { leftAtMonthEnd, purseOf } from '#core/model/advice/may-spend.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { addMonths, jalaliMonthStart, type When, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { allDues, sumOfDues } from './dues.ts';
import type { Stretch } from './recorded.ts';

const observedMonths = 6;

/** The last whole months that the household wrote down; the running one where there is none. */
export function wholeMonths(basis: Basis, count = observedMonths): Stretch & { readonly months: readonly YearMonth[] } {
  const { now } = basis;
  const running = yearMonthOf(now);
  const { came } = booksFor(basis, now);
  const months = Array.from({ length: count }, (_, at) => addMonths(running, at - count)).filter(
    (month) => came === null || +jalaliMonthStart(month) >= +startOfDay(came, -1),
  );
  const from = jalaliMonthStart(months[0] ?? running);
  return { from, to: months.length > 0 ? jalaliMonthStart(running) : startOfDay(now, 1), months };
}

export const monthSpan = (month: YearMonth): Stretch => ({
  from: jalaliMonthStart(month),
  to: jalaliMonthStart(addMonths(month, 1)),
});

export function monthsIn({ from, to }: Stretch, now: number): readonly YearMonth[] {
  const months: YearMonth[] = [];
  const end = Math.min(+to, +startOfDay(now, 1));
  for (let month = yearMonthOf(from); +jalaliMonthStart(month) < end; month = addMonths(month, 1)) months.push(month);
  return months;
}

/** How many months after this one that day lies. */
export function monthsUntil({ now }: Basis, day: When): number {
  const [then, running] = [yearMonthOf(day), yearMonthOf(now)];
  return 12 * (then.year - running.year) + then.month - running.month;
}

/** Undefined while nobody knows what everyday life costs. */
export function leftAfterMonths(basis: Basis, months: number): number | undefined {
  const { advice, now } = basis;
  const left = leftAtMonthEnd(purseOf(advice, true));
  if (months <= 0) return left;
  if (advice.usual === null) return;
  const [from, to] = [1, months + 1].map((count) => dayNumber(jalaliMonthStart(addMonths(yearMonthOf(now), count))));
  const then = allDues(basis).filter(({ date }) => dayNumber(date) >= from! && dayNumber(date) < to!);
  const [comes, goes] = ['in', 'out'].map((flow) => then.filter((due) => due.flow === flow));
  return left + sumOfDues(basis, comes!) - sumOfDues(basis, goes!) - months * advice.usual.rials;
}
