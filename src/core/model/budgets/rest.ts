// What the rest of the month will take from budgets, as the advice knows it.
import type { Facts } from '../advice/facts.ts';
import { rialCurrencyId } from '../money.ts';
import type { Budget } from './budget.ts';
import type { BudgetRest } from './month-figures.ts';
import { cappedBy } from './spending.ts';

/** Of several together each expense counts once. Null while nobody knows what is usual. */
export function restOfBudgets(
  facts: Facts,
  budgets: readonly Pick<Budget, 'categoryId' | 'isActive'>[],
  currencyId: string,
): BudgetRest | null {
  const { categories, rates } = facts.books;
  const capped = new Set(budgets.map(({ categoryId }) => categoryId));
  const parentOf = (id: string) => categories.get(id)?.parentId;
  const rest = facts.stillToCome((categoryId) => cappedBy(categoryId, parentOf).some((id) => capped.has(id)));
  const own = (rials: number) => rates.convert(rials, rialCurrencyId, currencyId);
  const [dues, aDay] = [own(rest?.dues ?? 0), own(rest?.aDay ?? 0)];
  return rest && dues !== null && aDay !== null ? { dues, aDay, days: rest.days } : null;
}
