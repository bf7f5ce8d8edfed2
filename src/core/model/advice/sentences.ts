// Which sentence about money may be said. Whoever speaks names the row and gets its figures, or null: then the facts don't
// carry it, and what the last words of the row say is told instead. So no sentence has a condition of its own.

import type { Budget } from '../budgets/budget.ts';
import { forecastOf } from '../budgets/month-figures.ts';
import { placeInMonth } from '../budgets/month-place.ts';
import { restOfBudgets } from '../budgets/rest.ts';
import { dayNumber } from '../day-number.ts';
import { recordedName } from '../given-names.ts';
import type { GoalPace } from '../goals/pace.ts';
import { yearMonthOf } from '../jalali.ts';
import { mainCategoryOf } from '../plan/spending.ts';
import type { Facts, Period, SpendingChange } from './facts.ts';
import { incomeIn, isUnfiled } from './meaning.ts';
import { fewestTakingsDays } from './takings.ts';

export interface LeftOver {
  readonly left: number;
  /** Of the income, from 0 to 1. */
  readonly share: number;
}

/** Nobody is ill by choice, and who earns every day with a car earns with the petrol. */
function isBeyondChoice({ books: { categories }, advice: { takings } }: Facts, categoryId: string | null): boolean {
  const branch = [categories.get(categoryId ?? ''), mainCategoryOf(categoryId, categories)];
  const names = branch.map((category) => category && recordedName('transaction-category', category.name));
  return names.includes('سلامت') || (takings > 0 && names.includes('بنزین'));
}

export const sentences = {
  /** "Of 100 toman, 40 were left", of finished months; else what was spent so far. */
  ofAHundred(facts: Facts, period: Period): LeftOver | null {
    const left = facts.leftOver(period);
    return left !== null && left >= 0 ? { left, share: left / incomeIn(facts.in(period)) } : null;
  },

  /** "Well done": much was left over; else the figure. */
  praiseLeft(facts: Facts, period: Period): LeftOver | null {
    return facts.mayPraise(period) ? sentences.ofAHundred(facts, period) : null;
  },

  /** "You spent less": compared, and no reason against it; else the figure. */
  praiseLess(facts: Facts, period: Period): SpendingChange | null {
    const change = facts.compared(period);
    return change && change.share < 0 && facts.mayPraise(period) ? change : null;
  },

  /** "You spent more": compared; a one-off is no habit to scold; else the figure. */
  scoldMore(facts: Facts, period: Period): SpendingChange | null {
    const change = facts.compared(period);
    return change && change.share > 0 && !facts.hasOneOff(period) ? change : null;
  },

  /** "More than you earned"; else what was spent so far. */
  beyondIncome: (facts: Facts, period: Period): number | null => facts.beyondIncome(period),

  /** "So much of your income goes to dues": the regular ones; else their sum. In the first week more may come in than is known. */
  shareOfIncome: ({ advice: { plan }, diary, today }: Facts): number | null =>
    dayNumber(today) - diary.first >= fewestTakingsDays ? plan.duesShare : null,

  /** "Each month", "usually": a habit; else "this month". */
  usually: (facts: Facts, categoryId: string | null): number | null => facts.habit(categoryId),

  /** "Cut it": a want that is a habit; else no advice. */
  cutIt: (facts: Facts, categoryId: string | null): number | null =>
    facts.isWant(categoryId) ? facts.habit(categoryId) : null,

  /** "Cap it": a habit without a budget; dues are none, and nobody can keep to a limit for what has no category. */
  capIt(facts: Facts, categoryId: string | null, budgets: readonly Budget[] = facts.books.budgets): number | null {
    const { categories } = facts.books;
    const branch = [categoryId, categories.get(categoryId ?? '')?.parentId];
    const isCapped = budgets.some((budget) => budget.isActive && branch.includes(budget.categoryId));
    const habit = facts.habits.get(categoryId);
    const mayBe = !isCapped && !isUnfiled(categoryId, categories) && !isBeyondChoice(facts, categoryId);
    return habit && !habit.isFixed && mayBe ? habit.rials : null;
  },

  /** "Save so much a month": what a month leaves over; else no advice. */
  saveMonthly: ({ advice: { capacity } }: Facts, rials: number): number | null =>
    capacity !== null && rials > 0 && capacity >= rials ? rials : null,

  /** "At most so much a day": less than the pace that it warns of; else no advice. */
  atMostADay: ({ advice: { perDay, isDayKnown } }: Facts, pace: number): number | null =>
    isDayKnown && perDay.rials > 0 && perDay.rials < pace ? perDay.rials : null,

  /** "This budget will not last": what the month will have cost, where that is more than its limit; else what is left. */
  budgetRunsOver(facts: Facts, budget: Budget): number | null {
    // Before the first expense there is no pace at which it would run out.
    if (budget.spentAmount <= 0) return null;
    const place = placeInMonth(yearMonthOf(facts.today), facts.today);
    const forecast = forecastOf(budget, place, restOfBudgets(facts, [budget], budget.currencyId));
    return forecast !== null && forecast > budget.amount ? forecast : null;
  },

  /** "Your money lasts for so many days": where that is before the next income; else what is left. */
  runsOutIn: ({ advice }: Facts): number | null => advice.runsOutIn,

  /** "Your goal is late"; else "it takes so much a month", and it is on its way. */
  goalIsLate: (pace: GoalPace): number | null => (!pace.isOnTrack && pace.behind > 0 ? pace.behind : null),

  /** "You wrote on so many of so many days": since the household came; else nothing. */
  wroteOn(facts: Facts, period: Period): { readonly written: number; readonly days: number } | null {
    const { from, length } = facts.spanOf(period);
    const first = Math.max(from, facts.diary.first);
    const days = Math.min(from + length - 1, dayNumber(facts.today)) - first + 1;
    return days > 0 ? { written: facts.daysWritten({ from: first, length: days }), days } : null;
  },
};
