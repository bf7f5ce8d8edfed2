// What says nothing about a habit: large sums that came in and went out again within days, and single large purchases.
import { ymOf } from '../budgets/year-month.ts';
import { dayNumber } from '../day-number.ts';
import { jalaliMonthStart, type When, yearMonthOf } from '../jalali.ts';
import { medianOf } from '../median.ts';
import type { Movement } from './meaning.ts';

const sizeOf = ({ rials }: Movement) => Math.abs(rials);

/** Large is measured by finished months, so that nothing changes its meaning within one; at first by all there is. */
export function markOneOffs(movements: readonly Movement[], today: When): readonly Movement[] {
  const present = ymOf(yearMonthOf(today));
  const measured = (all: readonly Movement[]) => {
    const finished = all.filter(({ month }) => month < present);
    return finished.length > 0 ? finished : all;
  };
  const living = movements.filter(({ meaning, rials }) => meaning === 'consumption' && rials < 0);
  const earned = movements.filter(({ meaning, rials }) => meaning === 'earned' && rials > 0);
  const passing = passedThrough(earned, living, largeIncome(measured(earned), measured(living)));
  const stayed = living.filter((movement) => !passing.has(movement));
  const most = largePart * usualWeek(stayed, today);
  const weekOf = ({ day }: Movement) => Math.floor(day / daysOfWeek);
  // Who came two weeks ago can have shopped in no third one.
  const others = new Set(stayed.map(weekOf)).size - 1;
  const comesAgain = returning(stayed, weekOf, Math.min(Math.max(others, 1), fewestOthers));
  const single = new Set(stayed.filter((movement) => sizeOf(movement) > most && !comesAgain(movement)));
  if (passing.size + single.size === 0) return movements;
  return movements.map((movement) =>
    passing.has(movement)
      ? { ...movement, meaning: 'passThrough' }
      : single.has(movement)
        ? { ...movement, meaning: 'spike' }
        : movement,
  );
}

/** Of what all purchases of a usual week cost. */
const largePart = 2 / 3;
const daysOfWeek = 7;
const fewestWeeks = 2;

/**
 * What all purchases of a week cost, of the weeks in which something was written down: those before this month, at first all.
 * Before the first is over nothing is large, and neither is the only purchase. Weeks begin with the first purchase, and stay
 * the same from day to day.
 */
function usualWeek(living: readonly Movement[], today: When): number {
  const month = dayNumber(jalaliMonthStart(yearMonthOf(today)));
  const first = living.reduce((least, { day }) => Math.min(least, day), Number.POSITIVE_INFINITY);
  const weeksBefore = (end: number) => {
    const weekOf = (day: number) => Math.floor((day - first) / daysOfWeek);
    const weeks = Map.groupBy(
      living.filter(({ day }) => weekOf(day) < weekOf(end)),
      ({ day }) => weekOf(day),
    );
    return [...weeks.values()].map((week) => week.reduce((sum, movement) => sum + sizeOf(movement), 0));
  };
  const finished = weeksBefore(month);
  const weeks = finished.length >= fewestWeeks ? finished : weeksBefore(dayNumber(today));
  return weeks.length > 0 && living.length > 1 ? medianOf(weeks) : Number.POSITIVE_INFINITY;
}

function largeIncome(earned: readonly Movement[], living: readonly Movement[]): number {
  const months = new Map<number, number>();
  for (const movement of living) months.set(movement.month, (months.get(movement.month) ?? 0) + sizeOf(movement));
  const usualMonth = medianOf([...months.values()]);
  return usualMonth > 0 ? 2 * usualMonth : 3 * medianOf(earned.map(sizeOf));
}

const passingDays = 10;
const closeness = 0.15;

function passedThrough(earned: readonly Movement[], living: readonly Movement[], large: number): ReadonlySet<Movement> {
  const passed = new Set<Movement>();
  const incomes = earned
    .filter((income) => sizeOf(income) > large)
    .sort((a, b) => sizeOf(b) - sizeOf(a) || a.transactionId.localeCompare(b.transactionId));
  if (incomes.length === 0) return passed;
  const [earnedAgain, spentAgain] = [earned, living].map((own) => returning(own, ({ month }) => month)) as [Test, Test];
  for (const income of incomes.filter((movement) => !earnedAgain(movement))) {
    const distance = (expense: Movement) => Math.abs(sizeOf(expense) - sizeOf(income));
    const [twin] = living
      .filter(
        (expense) =>
          !passed.has(expense) &&
          Math.abs(expense.day - income.day) <= passingDays &&
          distance(expense) <= closeness * sizeOf(income) &&
          !spentAgain(expense),
      )
      .sort((a, b) => distance(a) - distance(b) || a.transactionId.localeCompare(b.transactionId));
    if (twin) passed.add(income).add(twin);
  }
  return passed;
}

type Test = (movement: Movement) => boolean;

const fewestOthers = 2;

/** Whether its category brought or cost at least half as much in so many other months or weeks, too. */
function returning(
  movements: readonly Movement[],
  periodOf: (movement: Movement) => number,
  fewest = fewestOthers,
): Test {
  const byCategory = Map.groupBy(movements, ({ categoryId }) => categoryId);
  return (movement) => {
    const periods = new Set<number>();
    for (const other of byCategory.get(movement.categoryId) ?? []) {
      if (periodOf(other) !== periodOf(movement) && sizeOf(other) >= sizeOf(movement) / 2) periods.add(periodOf(other));
      if (periods.size >= fewest) return true;
    }
    return false;
  };
}
