// A period as its story judges it: gold, loans and what went into goals are neither earned nor spent, and only everyday
// life is compared. Lists and sums of the reports go on showing the books.
import { type Diary, monthSpan, type Span, within } from '#core/model/advice/compare.ts';
import { flowOf } from '#core/model/advice/flow.ts';
import { type Judgement, type Judging, judge } from '#core/model/advice/judge.ts';
import type { Movement } from '#core/model/advice/meaning.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { addMonths, jalaliMonthStart, jalaliToDate, toJalali, type When, type YearMonth } from '#core/model/jalali.ts';
import type { Totals } from '#features/transactions/index.ts';
import type { DearDay, PeriodFigures } from './period-figures.ts';

export interface JudgedFigures extends PeriodFigures, Pick<Judgement, 'change' | 'mayPraise'> {
  /** What the period came to in the books: the sums that stand beside the sentences. */
  readonly booked: PeriodFigures;
}

const dateOf = ({ year, month, day }: PeriodFigures['period']['start']) => jalaliToDate(year, month, day);

/** @param books what the period came to */
export function judgedFiguresOf(books: PeriodFigures, judging: Judging, today: When): JudgedFigures {
  const { period, begunDays, isRunning } = books;
  const { movements, diary } = judging;
  const isWeek = period.kind === 'week';
  const [first, last] = [dateOf(period.start), dateOf(period.end)];
  const { change, mayPraise, isIncomeFiled } = judge(judging, { isWeek, first, last }, today);
  const spanOf = (month: YearMonth): Span =>
    isWeek ? { from: dayNumber(first), length: 7 } : monthSpan(jalaliMonthStart(month));
  const judged = <T extends Totals>(totals: T, span: Span): T => {
    const { income, spent, categories } = flowOf(within(movements, span));
    return { ...totals, income, expense: spent, categoryShares: categories };
  };
  const months = books.months.map((month) => judged(month, spanOf(month)));
  const whole = { from: dayNumber(first), length: dayNumber(last) - dayNumber(first) + 1 };
  const before = isWeek ? { from: whole.from - 7, length: 7 } : spanOf(addMonths(months.at(-1)!, -1));
  const compared = { ...before, length: isRunning ? Math.min(begunDays, before.length) : before.length };
  const totals = judged(books, whole);
  const isAwaited = isWeek || (isRunning && months.length === 1 && totals.income < judged(books, before).income / 2);
  return {
    ...totals,
    ...{ months, change, mayPraise, booked: books },
    previous: judged(books.previous, compared),
    dearestDays: months.map((month) => dearestDayIn(movements, toldPart(spanOf(month), diary), today)),
    isIncomeAwaited: isAwaited || !isIncomeFiled,
  };
}

/** Before the very first record nothing was written down: those days were no cheap ones. */
function toldPart({ from, length }: Span, { first }: Diary): Span {
  const blank = Math.min(Math.max(first - from, 0), length);
  return { from: from + blank, length: length - blank };
}

/** Of what life cost, also once. */
function dearestDayIn(movements: readonly Movement[], span: Span, today: When): DearDay | undefined {
  const days = new Map<number, number>();
  let spent = 0;
  for (const { meaning, day, rials } of within(movements, span)) {
    if (meaning !== 'consumption' && meaning !== 'spike') continue;
    days.set(day, (days.get(day) ?? 0) - rials);
    spent -= rials;
  }
  const [dearest] = [...days].sort(([dayA, a], [dayB, b]) => b - a || dayB - dayA);
  if (!dearest || dearest[1] <= 0) return;
  const begun = Math.min(Math.max(dayNumber(today) - span.from + 1, 1), span.length);
  const { year, month, day } = toJalali(new Date(+new Date(today) + (dearest[0] - dayNumber(today)) * 86_400_000));
  return { date: { year, month, day }, amount: dearest[1], usualDay: spent / begun };
}
