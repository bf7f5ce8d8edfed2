// Which stretches of time were written down well enough to be compared, and how the running ones go beside them.
// Everyday spending is held against everyday spending, up to the same day. Every sum is in rials.
import { dayNumber, startOfDay } from '../day-number.ts';
import { addMonths, jalaliMonthLength, jalaliMonthStart, toJalali, type When, yearMonthOf } from '../jalali.ts';
import { medianOf } from '../median.ts';
import { percentChange } from '../percent-change.ts';
import type { CategoriesById } from '../plan/spending.ts';
import { weekStart } from '../plan/week.ts';
import { observedMonths } from './books.ts';
import { everydayIn, isUnfiled, type Movement } from './meaning.ts';

/** Days as `dayNumber` counts. */
export interface Span {
  readonly from: number;
  /** In days. */
  readonly length: number;
}

export const monthSpan = (today: When, ahead = 0): Span => {
  const month = addMonths(yearMonthOf(today), ahead);
  return { from: dayNumber(jalaliMonthStart(month)), length: jalaliMonthLength(month.year, month.month) };
};

const weekSpan = (today: When, ahead = 0): Span => ({
  from: dayNumber(startOfDay(weekStart(today), 7 * ahead)),
  length: 7,
});

/** @param movements the newest first */
export const within = (movements: readonly Movement[], { from, length }: Span): readonly Movement[] =>
  movements.slice(countFrom(movements, from + length), countFrom(movements, from));

/** How many of them are of this day or later. */
function countFrom(movements: readonly Movement[], day: number): number {
  let [low, high] = [0, movements.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    if (movements[middle]!.day >= day) low = middle + 1;
    else high = middle;
  }
  return low;
}

const longestBlank = 7;

/** The days on which everyday spending was written down. */
export class Diary {
  readonly #days: ReadonlySet<number>;
  /** The day of the very first record. */
  readonly first: number;

  constructor(movements: readonly Movement[], firstRecord: When | null) {
    this.#days = new Set(movements.filter(({ meaning }) => meaning === 'consumption').map(({ day }) => day));
    this.first = firstRecord === null ? Number.POSITIVE_INFINITY : dayNumber(firstRecord);
  }

  /** Those of the finished spans that tell how life was. The oldest first. */
  told(spans: readonly Span[]): readonly Span[] {
    const told: Span[] = [];
    for (const span of spans) if (span.from >= this.first && this.isTold(span, told)) told.push(span);
    return told;
  }

  /** @param earlier told ones, beside whose first days it has to stand */
  isTold({ from, length }: Span, earlier: readonly Span[] = []): boolean {
    const [days, blank] = this.#written(from, length);
    const usual = medianOf(earlier.map((span) => this.#written(span.from, Math.min(length, span.length))[0]));
    return days > 0 && days >= usual / 2 && blank < longestBlank;
  }

  /** On how many days something was written, and how many in a row stayed blank. */
  #written(from: number, length: number): readonly [days: number, blank: number] {
    let [days, blank, most] = [0, 0, 0];
    for (let day = from; day < from + length; day++) {
      const isWritten = this.#days.has(day);
      if (isWritten) days++;
      blank = isWritten ? 0 : blank + 1;
      most = Math.max(most, blank);
    }
    return [days, most];
  }
}

const mostUnfiled = 1 / 3;

/** Enough of everyday life has a category to know that it was that. */
function isFiled(movements: readonly Movement[], categories: CategoriesById): boolean {
  const unfiled = movements.filter(({ categoryId }) => isUnfiled(categoryId, categories));
  return everydayIn(unfiled) < everydayIn(movements) * mostUnfiled || everydayIn(movements) <= 0;
}

/** A running week or month beside earlier ones. */
export interface Comparison {
  readonly spent: number;
  /** What a whole usual one costs; null while nothing may be compared. */
  readonly usual: number | null;
  /** What the usual ones had cost by this day. */
  readonly byNow: number;
  /** In percent, against that; null where that says nothing. */
  readonly change: number | null;
}

interface Compared {
  readonly running: Span;
  /** The earlier told ones. */
  readonly told: readonly Span[];
  /** Those of them beside which it is held. */
  readonly beside: readonly Span[];
  readonly fewest: number;
  /** So early the usual spending is so small that a single loaf makes a large difference. */
  readonly firstDays: number;
}

function compare(
  diary: Diary,
  movements: readonly Movement[],
  categories: CategoriesById,
  { running, told, beside, fewest, firstDays }: Compared,
): Comparison {
  const now = within(movements, running);
  const spent = everydayIn(now);
  const soFar = beside.map(({ from, length }) => within(movements, { from, length: Math.min(running.length, length) }));
  const areFiled = [now, ...soFar].every((part) => isFiled(part, categories));
  if (beside.length < fewest || !diary.isTold(running, told) || !areFiled)
    return { spent, usual: null, byNow: 0, change: null };
  const byNow = medianOf(soFar.map(everydayIn));
  return {
    spent,
    usual: medianOf(beside.map((span) => everydayIn(within(movements, span)))),
    byNow,
    change: running.length <= firstDays || byNow <= 0 ? null : percentChange(byNow, spent),
  };
}

/** So many usual purchases make a large one. */
const large = 3;

/** A rent that nobody entered as a recurring payment falls into one of four weeks, and says nothing about the others. */
function withoutMonthly(movements: readonly Movement[]): readonly Movement[] {
  const purchases = movements.filter(({ meaning, rials }) => meaning === 'consumption' && rials < 0);
  const most = large * medianOf(purchases.map(({ rials }) => -rials));
  const monthly = [...Map.groupBy(purchases, ({ categoryId }) => categoryId).values()].filter(
    (paid) => paid.length > 1 && new Set(paid.map(({ month }) => month)).size === paid.length,
  );
  const left = new Set(monthly.flat().filter(({ rials }) => -rials > most));
  return left.size > 0 ? movements.filter((movement) => !left.has(movement)) : movements;
}

const comparedWeeks = 8;

const weeksBefore = (diary: Diary, today: When) =>
  diary.told(Array.from({ length: comparedWeeks }, (_, index) => weekSpan(today, index - comparedWeeks)));
const fewestWeeks = 3;

export type Compare = (
  diary: Diary,
  movements: readonly Movement[],
  categories: CategoriesById,
  today: When,
) => Comparison;

export const weekBesideUsual: Compare = (diary, movements, categories, today) => {
  const running = { ...weekSpan(today), length: toJalali(today).weekday };
  const told = weeksBefore(diary, today);
  return compare(diary, withoutMonthly(movements), categories, {
    ...{ running, told, beside: told, fewest: fewestWeeks, firstDays: 2 },
  });
};

/** Beside the week before it, once enough of them tell. */
export const weekBesideLast: Compare = (diary, movements, categories, today) => {
  const running = { ...weekSpan(today), length: toJalali(today).weekday };
  const told = weeksBefore(diary, today);
  const beside = told.length < fewestWeeks ? [] : told.filter(({ from }) => from === weekSpan(today, -1).from);
  return compare(diary, withoutMonthly(movements), categories, { running, told, beside, fewest: 1, firstDays: 2 });
};

/** Beside the month that was so many before it. The last day of a month compares the whole of it. */
const monthBeside =
  (monthsBefore: number): Compare =>
  (diary, movements, categories, today) => {
    const running = { ...monthSpan(today), length: toJalali(today).day };
    const told = toldMonths(diary, today);
    const other = monthSpan(today, -monthsBefore);
    const after = jalaliMonthStart(addMonths(yearMonthOf(today), 1 - monthsBefore));
    const beside = toldMonths(diary, after).filter(({ from }) => from === other.from);
    return compare(diary, movements, categories, { running, told, beside, fewest: 1, firstDays: 6 });
  };
export const monthBesideLast = monthBeside(1);
export const monthBesideLastYear = monthBeside(12);

const usualMonths = 3;

/** Beside the last told months, once there are two of them. */
export const monthBesideUsual: Compare = (diary, movements, categories, today) => {
  const running = { ...monthSpan(today), length: toJalali(today).day };
  const told = toldMonths(diary, today);
  return compare(diary, movements, categories, {
    running,
    told,
    beside: told.slice(-usualMonths),
    fewest: 2,
    firstDays: 6,
  });
};

/** The told ones among the last finished months, the oldest first. */
export const toldMonths = (diary: Diary, today: When): readonly Span[] =>
  diary.told(Array.from({ length: observedMonths }, (_, index) => monthSpan(today, index - observedMonths)));
