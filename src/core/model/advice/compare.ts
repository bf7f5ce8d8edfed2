// Which stretches of time were written down well enough to be compared, and how the running ones go beside them.
// Everyday spending is held against everyday spending, up to the same day. Every sum is in rials.
import { dayNumber, startOfDay } from '../day-number.ts';
import { addMonths, jalaliMonthLength, jalaliMonthStart, type When, yearMonthOf } from '../jalali.ts';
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

export const weekSpan = (today: When, ahead = 0): Span => ({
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
  /** Since when the household is there. */
  readonly first: number;

  constructor(movements: readonly Movement[], came: When | null) {
    this.#days = new Set(movements.filter(({ meaning }) => meaning === 'consumption').map(({ day }) => day));
    this.first = came === null ? Number.POSITIVE_INFINITY : dayNumber(came);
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

  isWritten({ from, length }: Span): boolean {
    return this.#written(from, length)[0] > 0;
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

/** A week or month beside earlier ones. */
export interface Comparison {
  /** Up to now. */
  readonly spent: number;
  /** What a whole usual one costs; null while nothing may be compared. */
  readonly usual: number | null;
  /** What it cost on its finished days: the running one has hardly begun. */
  readonly compared: number;
  /** What the usual ones had cost by then. */
  readonly byNow: number;
  /** In percent, of those two; null where that says nothing. */
  readonly change: number | null;
}

interface Compared {
  readonly whole: Span;
  /** The earlier told ones. */
  readonly told: readonly Span[];
  /** Those of them beside which it is held. */
  readonly beside: readonly Span[];
  readonly fewest: number;
  /** With fewer finished ones the usual spending is so small that a single loaf makes a large difference. */
  readonly fewestDays: number;
}

/** So many blank days at the end of a running one: perhaps nobody writes it down any more. */
const silence = 3;

/** Its days that are over. */
export const finishedPart = ({ from, length }: Span, today: When): Span => ({
  from,
  length: Math.min(Math.max(dayNumber(today) - from, 0), length),
});

function compare(
  { diary, movements, categories, today }: Held,
  { whole, told, beside, fewest, fewestDays }: Compared,
): Comparison {
  const now = dayNumber(today);
  const finished = finishedPart(whole, today);
  const begun = { from: whole.from, length: Math.min(Math.max(now - whole.from + 1, 0), whole.length) };
  const [spent, compared] = [begun, finished].map((span) => everydayIn(within(movements, span))) as [number, number];
  const soFar = beside.map(({ from, length }) =>
    within(movements, { from, length: Math.min(finished.length, length) }),
  );
  const areFiled = [within(movements, begun), ...soFar].every((part) => isFiled(part, categories));
  if (beside.length < fewest || !diary.isTold(begun, told) || !areFiled) {
    return { spent, usual: null, compared, byNow: 0, change: null };
  }
  const byNow = medianOf(soFar.map(everydayIn));
  const isSilent = finished.length < whole.length && !diary.isWritten({ from: now - silence, length: silence });
  const isComparable = finished.length >= fewestDays && diary.isTold(finished, told) && !isSilent && byNow > 0;
  return {
    spent,
    usual: medianOf(beside.map((span) => everydayIn(within(movements, span)))),
    compared,
    byNow,
    change: isComparable ? percentChange(byNow, compared) : null,
  };
}

/** So many usual purchases make a large one. */
const large = 3;

/** What is paid once a month lies so many days apart. */
const leastApart = 21;

/** A rent that nobody entered as a recurring payment falls into one of four weeks, and says nothing about the others. */
function withoutMonthly(movements: readonly Movement[]): readonly Movement[] {
  const purchases = movements.filter(({ meaning, rials }) => meaning === 'consumption' && rials < 0);
  const most = large * medianOf(purchases.map(({ rials }) => -rials));
  const monthly = [...Map.groupBy(purchases, ({ categoryId }) => categoryId).values()].filter(
    (paid) =>
      paid.length > 1 && paid.every(({ day }, index) => index === 0 || paid[index - 1]!.day - day >= leastApart),
  );
  const left = new Set(monthly.flat().filter(({ rials }) => -rials > most));
  return left.size > 0 ? movements.filter((movement) => !left.has(movement)) : movements;
}

/** With what a comparison is made. */
export interface Held {
  readonly diary: Diary;
  /** The newest first. */
  readonly movements: readonly Movement[];
  readonly categories: CategoriesById;
  readonly today: When;
}

/** @param day any of the week or month that is meant; today for the running one */
export type Compare = (held: Held, day: When) => Comparison;

const comparedWeeks = 8;

const weeksBefore = (diary: Diary, day: When) =>
  diary.told(Array.from({ length: comparedWeeks }, (_, index) => weekSpan(day, index - comparedWeeks)));
export const fewestWeeks = 3;
const fewestDaysOfWeek = 3;

const weekBeside =
  (pick: (told: readonly Span[], day: When) => readonly Span[], fewest: number): Compare =>
  (held, day) => {
    const told = weeksBefore(held.diary, day);
    return compare(
      { ...held, movements: withoutMonthly(held.movements) },
      { whole: weekSpan(day), told, beside: pick(told, day), fewest, fewestDays: fewestDaysOfWeek },
    );
  };

export const weekBesideUsual = weekBeside((told) => told, fewestWeeks);

/** Beside the week before it, once enough of them tell. */
export const weekBesideLast = weekBeside(
  (told, day) => (told.length < fewestWeeks ? [] : told.filter(({ from }) => from === weekSpan(day, -1).from)),
  1,
);

const fewestDaysOfMonth = 7;

/** Beside the month that was so many before it. */
const monthBeside =
  (monthsBefore: number): Compare =>
  (held, day) => {
    const told = toldMonths(held.diary, day);
    const other = monthSpan(day, -monthsBefore);
    const after = jalaliMonthStart(addMonths(yearMonthOf(day), 1 - monthsBefore));
    const beside = toldMonths(held.diary, after).filter(({ from }) => from === other.from);
    return compare(held, { whole: monthSpan(day), told, beside, fewest: 1, fewestDays: fewestDaysOfMonth });
  };
export const monthBesideLast = monthBeside(1);
export const monthBesideLastYear = monthBeside(12);

const usualMonths = 3;

/** Beside the last told months, once there are two of them. */
export const monthBesideUsual: Compare = (held, day) => {
  const told = toldMonths(held.diary, day);
  const beside = told.slice(-usualMonths);
  return compare(held, { whole: monthSpan(day), told, beside, fewest: 2, fewestDays: fewestDaysOfMonth });
};

/** The told ones among the last finished months, the oldest first. */
export const toldMonths = (diary: Diary, today: When): readonly Span[] =>
  diary.told(Array.from({ length: observedMonths }, (_, index) => monthSpan(today, index - observedMonths)));
