// A period as its story tells it: gold, loans and what went into goals are neither earned nor spent, and only everyday
// life is compared. Lists and sums of the reports go on showing the books.
import { type Diary, monthSpan, type Span, within } from '#core/model/advice/compare.ts';
import { type Facts, monthPeriod, type Period, type SpendingChange } from '#core/model/advice/facts.ts';
import { flowOf } from '#core/model/advice/flow.ts';
import { intoAssetsIn, isUnfiled } from '#core/model/advice/meaning.ts';
import { type LeftOver, sentences } from '#core/model/advice/sentences.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { addMonths, jalaliMonthStart, jalaliToDate, toJalali, type YearMonth } from '#core/model/jalali.ts';
import type { MonthTotals, Totals } from '#features/transactions/index.ts';
import { type CategorySpike, categorySpikeOf } from './category-changes.ts';
import { biggestDayOf } from './month-report.ts';
import { type DearDay, dateOfDay, type PeriodFigures } from './period-figures.ts';

export interface JudgedMonth extends MonthTotals {
  /** Income without what was spent; null where nobody can say so, as of the running month. */
  readonly left: number | null;
  readonly mayPraise: boolean;
  /** More than it can bring. */
  readonly beyond: number | null;
  readonly intoAssets: number;
  readonly paidEarlier: number;
}

/** The day on which life cost most; rent and other dues are no news. */
export interface LivelyDay extends DearDay {
  /** What a day of that time usually costs. */
  readonly usualDay: number;
  /** Also with rent and all else, so that it is the one that lists and reports name. */
  readonly isDearest: boolean;
}

/** Which sentences the facts carry, with their figures. */
export interface Sayings {
  readonly left: LeftOver | null;
  readonly praisedLeft: LeftOver | null;
  readonly beyond: number | null;
  /** Beside the week or month before. */
  readonly compared: SpendingChange | null;
  readonly more: SpendingChange | null;
  readonly less: SpendingChange | null;
  readonly wroteOn: ReturnType<typeof sentences.wroteOn>;
  /** A budget is offered only for what may be capped. */
  readonly spike: (CategorySpike & { readonly mayCap: boolean }) | undefined;
  /** Of what most was spent on. */
  readonly mayCut: boolean;
  readonly mayCap: boolean;
}

export interface JudgedFigures extends PeriodFigures {
  readonly months: readonly JudgedMonth[];
  /** Of the months, in their order; undefined for one in which life cost nothing. */
  readonly livelyDays: readonly (LivelyDay | undefined)[];
  readonly says: Sayings;
  /** What went into assets and goals, whatever came back of them. */
  readonly intoAssets: number;
  /** Installments that were paid before their loan was entered. */
  readonly paidEarlier: number;
  /** All of it lies in the running year, which nobody names. */
  readonly isThisYear: boolean;
  /** What the period came to in the books: the sums that stand beside the sentences. */
  readonly booked: PeriodFigures;
}

const dateOf = ({ year, month, day }: PeriodFigures['period']['start']) => jalaliToDate(year, month, day);

/** @param books what the period came to */
export function judgedFiguresOf(books: PeriodFigures, facts: Facts): JudgedFigures {
  const { period, begunDays, isRunning } = books;
  const { movements, diary, today } = facts;
  const isWeek = period.kind === 'week';
  const [first, last] = [dateOf(period.start), dateOf(period.end)];
  const asked: Period = { isWeek, first, last };
  const spanOf = (month: YearMonth): Span =>
    isWeek ? { from: dayNumber(first), length: 7 } : monthSpan(jalaliMonthStart(month));
  const judged = <T extends Totals>(totals: T, span: Span): T => {
    const { income, spent, categories } = flowOf(within(movements, span));
    // What the bank told and nobody filed lies under "other": that is no name for what most was spent on.
    const categoryShares = categories.map((share) =>
      isUnfiled(share.categoryId, facts.categories) ? { ...share, categoryId: null } : share,
    );
    return { ...totals, income, expense: spent, categoryShares };
  };
  const wentIntoAssets = (time: Period) => intoAssetsIn(facts.in(time).filter(({ rials }) => rials < 0));
  const months = books.months.map((month): JudgedMonth => {
    const own = isWeek ? asked : monthPeriod(jalaliMonthStart(month));
    return {
      ...judged(month, spanOf(month)),
      left: facts.leftOver(own),
      beyond: sentences.beyondIncome(facts, own),
      mayPraise: facts.mayPraise(own),
      intoAssets: wentIntoAssets(own),
      paidEarlier: facts.paidEarlier(own),
    };
  });
  const before = isWeek ? { from: dayNumber(first) - 7, length: 7 } : spanOf(addMonths(months.at(-1)!, -1));
  const compared = { ...before, length: isRunning ? Math.min(begunDays, before.length) : before.length };
  const totals = judged(books, facts.spanOf(asked));
  const spike = categorySpikeOf({ ...totals, months });
  const top = totals.categoryShares[0]?.categoryId ?? null;
  return {
    ...totals,
    // Whoever came this week has a month that is as young.
    begunDays: Math.min(begunDays, Math.max(dayNumber(today) - diary.first + 1, 0)),
    months,
    booked: books,
    intoAssets: wentIntoAssets(asked),
    paidEarlier: facts.paidEarlier(asked),
    isThisYear: months.every(({ year }) => year === toJalali(today).year),
    says: {
      left: sentences.ofAHundred(facts, asked),
      praisedLeft: sentences.praiseLeft(facts, asked),
      beyond: sentences.beyondIncome(facts, asked),
      compared: facts.compared(asked),
      more: sentences.scoldMore(facts, asked),
      less: sentences.praiseLess(facts, asked),
      wroteOn: sentences.wroteOn(facts, asked),
      spike: spike && { ...spike, mayCap: sentences.capIt(facts, spike.categoryId) !== null },
      mayCut: sentences.cutIt(facts, top) !== null,
      mayCap: sentences.capIt(facts, top) !== null,
    },
    previous: judged(books.previous, compared),
    livelyDays: months.map((month, index) =>
      livelyDayIn(facts, toldPart(spanOf(month), diary), books.dearestDays[index]),
    ),
  };
}

/** Before the household came nothing was written down: those days were no cheap ones. */
function toldPart({ from, length }: Span, { first }: Diary): Span {
  const blank = Math.min(Math.max(first - from, 0), length);
  return { from: from + blank, length: length - blank };
}

const fewestLivelyDays = 3;
const fewestUsualDays = 14;
const daysOfMonth = 30;

/** Of what life cost, also once. */
function livelyDayIn(
  { movements, diary, today, advice }: Facts,
  span: Span,
  dearest: DearDay | undefined,
): LivelyDay | undefined {
  const days = new Map<number, number>();
  let spent = 0;
  for (const { meaning, day, rials } of within(movements, span)) {
    if (meaning !== 'consumption' && meaning !== 'spike') continue;
    days.set(day, (days.get(day) ?? 0) - rials);
    spent -= rials;
  }
  const liveliest = biggestDayOf(days);
  if (!liveliest) return;
  const [day, amount] = liveliest;
  const begun = Math.min(Math.max(dayNumber(today) - span.from + 1, 1), span.length);
  const isDearest = dearest !== undefined && dayNumber(dateOf(dearest.date)) === day;
  // Where hardly anything was spent on the others, no day is a usual one; nor in the first weeks, or before the groceries of
  // a month. What went back was not spent.
  const lively = [...days.values()].filter((rials) => rials > 0).length;
  const { usual } = advice;
  const isTold = lively >= fewestLivelyDays && dayNumber(today) - diary.first >= fewestUsualDays;
  const usualDay = isTold ? Math.max(spent / begun, (usual?.rials ?? 0) / daysOfMonth) : amount;
  return { date: dateOfDay(day), amount, usualDay, isDearest };
}
