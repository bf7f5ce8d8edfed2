// What is left at the end of a month to come, from all that falls due until then.
import { leftAtMonthEnd, purseOf } from '#core/model/advice/may-spend.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { addMonths, jalaliMonthStart, type When, yearMonthOf } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { allDues, sumOfDues } from './dues.ts';

const monthsOf = (when: When) => {
  const { year, month } = yearMonthOf(when);
  return year * 12 + month;
};

/** How many months after this one that day lies. */
export const monthsUntil = ({ now }: Basis, day: When): number => monthsOf(day) - monthsOf(now);

/** Undefined while nobody knows what everyday life costs. */
export function leftAfterMonths(basis: Basis, months: number): number | undefined {
  const { advice, now } = basis;
  const left = leftAtMonthEnd(purseOf(advice, true));
  if (months <= 0) return left;
  if (advice.usual === null) return;
  const [from, to] = [1, months + 1].map((count) => dayNumber(jalaliMonthStart(addMonths(yearMonthOf(now), count))));
  const then = allDues(basis).filter(({ date }) => dayNumber(date) >= from! && dayNumber(date) < to!);
  const [comes, goes] = (['in', 'out'] as const).map((flow) =>
    sumOfDues(
      basis,
      then.filter((due) => due.flow === flow),
    ),
  );
  return left + comes! - goes! - months * advice.usual.rials;
}
