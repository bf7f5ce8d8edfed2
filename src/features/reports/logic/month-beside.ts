// A month beside the one before it and the same one a year ago. As in every comparison, gold and what went into goals count
// as left. The figures stand beside the sums of the month, so dues count in them as they do there.
import {
  type Compare,
  finishedPart,
  monthBesideLast,
  monthBesideLastYear,
  monthSpan,
  within,
} from '#core/model/advice/compare.ts';
import type { Facts } from '#core/model/advice/facts.ts';
import { flowOf } from '#core/model/advice/flow.ts';
import { isIncomeFiled, type Meaning, type Movement, spentIn } from '#core/model/advice/meaning.ts';
import type { ReportMetric } from '#core/model/enums.ts';
import { jalaliMonthEnd, type YearMonth } from '#core/model/jalali.ts';
import { percentChange } from '#core/model/percent-change.ts';

/** Null is whatever cannot be compared, or would say nothing. */
export interface MonthBeside {
  /** How much more was left of the income than in the month before, in rials. */
  readonly left: number | null;
  readonly leftOfLastYear: number | null;
  /** Against the month before, in percent. */
  readonly changes: Readonly<Record<ReportMetric, number | null>>;
  /** The sums hold so much gold, borrowed money and the like that they seem to say something else. */
  readonly leavesOut: boolean;
}

const leftOut: readonly Meaning[] = ['assetMove', 'debtMove', 'passThrough', 'unfiled'];
const noticed = 0.1;

function isLeftOutOf(movements: readonly Movement[]): boolean {
  const others = movements.filter(({ meaning }) => leftOut.includes(meaning));
  return others.reduce((sum, { rials }) => sum + Math.abs(rials), 0) > spentIn(movements) * noticed;
}

/** A running month is compared on its finished days. */
export function monthBesideOf(facts: Facts, month: YearMonth): MonthBeside {
  const { diary, movements, categories, today } = facts;
  const day = jalaliMonthEnd(month);
  const own = finishedPart(monthSpan(day), today);
  // Of ten years, the one that counts here is picked out once.
  const { from } = monthSpan(day, -12);
  const lastYear = within(movements, { from, length: monthSpan(day, 1).from - from });
  const beside = (compare: Compare, monthsBefore: number) => {
    const { change } = compare({ diary, movements: lastYear, categories, today }, day);
    const other = monthSpan(day, -monthsBefore);
    const parts = [{ ...other, length: Math.min(own.length, other.length) }, own].map((span) => within(lastYear, span));
    const [before, now] = parts.map(flowOf);
    const isTold = change !== null && parts.every(isIncomeFiled);
    return {
      expense: change === null ? null : percentChange(before!.spent, now!.spent),
      income: isTold ? percentChange(before!.income, now!.income) : null,
      left: isTold ? now!.income - now!.spent - (before!.income - before!.spent) : null,
      leavesOut: change !== null && parts.some(isLeftOutOf),
    };
  };
  const { income, expense, left, leavesOut } = beside(monthBesideLast, 1);
  const lastYears = beside(monthBesideLastYear, 12);
  return {
    left,
    leftOfLastYear: lastYears.left,
    changes: { income, expense },
    leavesOut: leavesOut || lastYears.leavesOut,
  };
}
