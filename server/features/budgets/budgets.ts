// Budgets as the server keeps them: one record each, with the caps that it had and will have month after month.
import { type Budget, readBudget } from '#core/model/budgets/budget.ts';
import { moneyOf } from '#core/model/budgets/month-figures.ts';
import { expensesIn, withSpending } from '#core/model/budgets/spending.ts';
import { ymOf } from '#core/model/budgets/year-month.ts';
import { addMonths, jalaliMonthStart, type YearMonth } from '#core/model/jalali.ts';
import { successorOf } from '#server/features/categories/deleted-categories.ts';
import { groupStandingOf } from '#server/features/dong/standing.ts';
import { ratesAt } from '#server/features/market/rates.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Database } from '#server/store/database.ts';
import { findStored, listRecords, type StoredRecord, writeRecord } from '#server/store/records.ts';

export const kind = 'transaction-budget';

export interface Cap {
  /** The first month that it holds for; it ends where the next one begins. */
  readonly from: number;
  readonly amount: number;
  readonly isActive: boolean;
}

export interface BudgetPlan {
  readonly id: string;
  readonly categoryId: string;
  readonly currencyId: string;
  /** At least one, the earliest first. */
  readonly caps: readonly Cap[];
  /** The last month; null: it has no end. */
  readonly until: number | null;
}

export const planOf = ({ id, doc }: Pick<StoredRecord, 'id' | 'doc'>): BudgetPlan => ({
  ...(doc as Omit<BudgetPlan, 'id'> & typeof doc),
  id,
});

export const savePlan = (db: Database, owner: string, { id, ...doc }: BudgetPlan) =>
  writeRecord(db, owner, kind, id, { doc });

const startOf = ({ caps }: BudgetPlan) => caps[0]!.from;
const never = Number.POSITIVE_INFINITY;

/** Both want to cap the same money in the same month. */
export const clash = (one: BudgetPlan, other: BudgetPlan): boolean =>
  one.id !== other.id &&
  one.categoryId === other.categoryId &&
  moneyOf(one.currencyId) === moneyOf(other.currencyId) &&
  startOf(one) <= (other.until ?? never) &&
  startOf(other) <= (one.until ?? never);

/** A budget goes with its category: it follows to what took its place, unless that has one of its own. */
export function plansOf(db: Database, owner: string): readonly BudgetPlan[] {
  const plans = listRecords(db, owner, kind).map(planOf);
  const present: BudgetPlan[] = [];
  const moved: BudgetPlan[] = [];
  for (const plan of plans) {
    const categoryId = successorOf(db, owner, plan.categoryId);
    if (categoryId === plan.categoryId) present.push(plan);
    else if (categoryId) moved.push({ ...plan, categoryId });
  }
  for (const plan of moved) if (!present.some((other) => clash(plan, other))) present.push(plan);
  return present;
}

export const capIn = ({ caps, until }: BudgetPlan, month: number): Cap | undefined =>
  month <= (until ?? never) ? caps.findLast(({ from }) => from <= month) : undefined;

/** What now caps the same money as a budget that was deleted or is over: one made again, or copied to a month, is another. */
export function replacedBy(db: Database, owner: string, id: string, at: YearMonth): string | undefined {
  const found = findStored(db, owner, kind, id);
  if (!found) return;
  const month = ymOf(at);
  const { categoryId, currencyId, until } = planOf(found);
  if (!found.deletedAt && month <= (until ?? never)) return;
  const presentId = successorOf(db, owner, categoryId);
  return plansOf(db, owner).find(
    (plan) => plan.categoryId === presentId && moneyOf(plan.currencyId) === moneyOf(currencyId) && capIn(plan, month),
  )?.id;
}

/** From that month on the budget has a new cap; what was planned for later is void. */
export const withCap = (plan: BudgetPlan, cap: Cap): BudgetPlan => ({
  ...plan,
  caps: [...plan.caps.filter(({ from }) => from < cap.from), cap],
});

/** The budgets in force in a month, with what was spent of them. */
export function budgetsInMonth(db: Database, owner: string, month: YearMonth): readonly Budget[] {
  const budgets = plansOf(db, owner).flatMap((plan) => {
    const cap = capIn(plan, ymOf(month));
    if (!cap) return [];
    const { id, categoryId, currencyId, until } = plan;
    const { amount, isActive } = cap;
    const held = { id, categoryId, currencyId, amount, isActive };
    return [readBudget({ budget: { ...held, effectiveFromYm: startOf(plan), effectiveToYm: until } })];
  });
  if (budgets.length === 0) return budgets;
  const rates = ratesAt(db, Date.now());
  const end = Math.max(+jalaliMonthStart(addMonths(month, 1)), Date.now());
  const transactions = transactionsBetween(db, owner, jalaliMonthStart(month), end);
  const parents = new Map(listRecords(db, owner, 'transaction-category').map(({ id, doc }) => [id, doc.parentId]));
  const parentOf = (id: string) => parents.get(id) as string | undefined;
  const isAnythingSplit = transactions.some(({ dongTransactionId }) => dongTransactionId);
  const ownPartOf = isAnythingSplit ? groupStandingOf(db, owner).ownPartOf : undefined;
  return withSpending(budgets, expensesIn(month, transactions, rates, ownPartOf), parentOf, rates);
}
