// What the budgets tell: which one will not last, and which one fits nobody's life.

import { monthSpan } from '../advice/compare.ts';
import type { Facts } from '../advice/facts.ts';
import { sentences } from '../advice/sentences.ts';
import type { Budget } from '../budgets/budget.ts';
import { expensesIn, expensesUnder, totalIn } from '../budgets/spending.ts';
import { roundUp } from '../budgets/suggestions.ts';
import { ymOf } from '../budgets/year-month.ts';
import { addMonths, yearMonthOf } from '../jalali.ts';
import type { Finding } from './finding.ts';
import { say } from './insight.ts';

/**
 * Empty for a budget without a category or with one that the books do not know. Both findings
 * below skip such a budget, as their sentences need a name.
 */
const nameOf = ({ categoryId }: Budget, { books }: Facts) => books.categories.get(categoryId ?? '')?.name.trim() ?? '';

/** A loaf of bread more is within the limit of what anybody can foresee. */
const worthTelling = 0.05;

const notLasting: Finding = {
  code: 'budget.off_track',
  tone: 'warn',
  tier: 3,
  lasts: 'month',
  // An empty list drops the budget from `flatMap`, so each budget gives one insight or none.
  find: ({ facts }) =>
    facts.books.budgets.flatMap((budget) => {
      const { id, amount, spentAmount, isActive, categoryId, currencyId } = budget;
      const title = nameOf(budget, facts);
      // What is used up already is told by a notice.
      if (!isActive || !title || spentAmount > amount) return [];
      // Null when there is no overrun to foresee; it then counts as 0 and ends at the second half
      // of the check below.
      const cost = sentences.budgetRunsOver(facts, budget);
      const inRials = (sum: number) => Math.round(facts.books.rates.inRials(sum, currencyId) ?? 0);
      // A forecast of seven digits would pretend to know.
      const overRial = cost === null ? 0 : Number(inRials(cost - amount).toPrecision(2));
      // Compares the rounded figure. With a limit of 100 million, 7,430,000 too much becomes
      // 7,400,000 and is told, while 4 million stays below the 5% and is not. The test for 0 is
      // needed on its own: where no rate is known both sides are 0, and 0 is not less than 0.
      if (overRial < inRials(amount) * worthTelling || overRial === 0) return [];
      return {
        fact: { number: overRial, unit: 'rial' } as const,
        says: say('ins.budget.off_track', { title, overRial, limitRial: inRials(amount) }),
        evidence: [`budget:${id}`, `category:${categoryId}`],
        ref: id,
        approx: true,
        progress: spentAmount / amount,
      };
    }),
};

const observed = 3;
const clearlyOver = 1.1;
const hardlyUsed = 0.3;

/** What each of the last finished months took from a budget, in its money; undefined unless all of them tell. */
function pastSpending({ budget, facts }: { budget: Budget; facts: Facts }): readonly number[] | undefined {
  const { books, advice, today } = facts;
  const { transactions, categories, rates, groups } = books;
  // Counted back from the current month: -1, -2, -3. The current one is not finished and stays
  // out.
  const months = Array.from({ length: observed }, (_, index) => -1 - index);
  const told = new Set(advice.toldMonths.map(({ from }) => from));
  // Months are matched by their first day. One that is not among the told months would look like a
  // cheap one, so a single gap ends it.
  if (!months.every((ahead) => told.has(monthSpan(today, ahead).from))) return;
  // The budget must have been in force from the earliest of them: in month 10 of 1405, since month
  // 7 or before.
  if (ymOf(addMonths(yearMonthOf(today), -observed)) < budget.effectiveFromYm) return;
  return months.map((ahead) => {
    const expenses = expensesIn(addMonths(yearMonthOf(today), ahead), transactions, rates, groups.ownPartOf);
    const own = expensesUnder(budget, expenses, (id) => categories.get(id)?.parentId, rates);
    // In the budget's own currency, so that the sums can be held against `amount` without
    // converting.
    return totalIn(budget.currencyId, own, rates);
  });
}

const unfitting: Finding = {
  code: 'budget.unrealistic',
  tone: 'info',
  tier: 5,
  lasts: 'month',
  find: ({ facts }) =>
    facts.books.budgets.flatMap((budget) => {
      const { id, amount, currencyId, isActive } = budget;
      const [name, spent] = [nameOf(budget, facts), pastSpending({ budget, facts })];
      if (!isActive || !name || !spent) return [];
      // Each month has to be over, not their mean: at a limit of 100, spending of 111, 115 and 120
      // is tight, but a single 110 is enough to stay silent.
      const isTight = spent.every((sum) => sum > amount * clearlyOver);
      // The current month counts here too: once it has used 30% of the limit, the budget is no
      // longer called loose.
      const isLoose = [...spent, budget.spentAmount].every((sum) => sum < amount * hardlyUsed);
      const usual = spent.reduce((sum, month) => sum + month, 0) / observed;
      // Nothing spent at all gives no suggestion, as the new limit would be 0.
      if (!(isTight || isLoose) || usual <= 0) return [];
      const inRials = (sum: number) => Math.round(facts.books.rates.inRials(sum, currencyId) ?? 0);
      // Rounded up in the budget's currency first, then turned into rials. The link carries this
      // same figure, so the page opens with the limit that the sentence names.
      const suggestRial = inRials(roundUp(usual));
      const figures = { months: observed, name, limitRial: inRials(amount), suggestRial };
      return {
        fact: { number: suggestRial, unit: 'rial' } as const,
        says: isTight ? say('ins.budget.unrealistic.over', figures) : say('ins.budget.unrealistic.under', figures),
        step: say('ins.budget.unrealistic.action', {}),
        route: `/app/budgets?${new URLSearchParams({ open: id, cap: String(suggestRial) })}`,
        evidence: [`budget:${id}`],
        ref: id,
      };
    }),
};

export const budgetFindings: readonly Finding[] = [notLasting, unfitting];
