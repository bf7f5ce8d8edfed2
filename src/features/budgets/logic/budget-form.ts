// What a person enters for a budget, and the request that says it to the server.
import type { Budget } from '#core/model/budgets/budget.ts';
import { type BudgetTerms, termsOf } from '#core/model/budgets/terms.ts';
import { monthOfYm, ymOf } from '#core/model/budgets/year-month.ts';
import type { YearMonth } from '#core/model/jalali.ts';
import { amountText, readAmount } from '#core/model/money.ts';

/** Whether a change leaves the months before the one in view as they were. */
export type Reach = 'onward' | 'always';

export interface BudgetForm {
  readonly amountText: string;
  readonly categoryId: string | null;
  readonly currencyId: string;
  readonly isActive: boolean;
  readonly reach: Reach;
  /** The last month of a budget for a while; null: it has no end. */
  readonly until: YearMonth | null;
}

export const newBudgetForm = (currencyId: string, categoryId: string | null = null, amount = ''): BudgetForm => ({
  amountText: readAmount(amount) > 0 ? amount : '',
  categoryId,
  currencyId,
  isActive: true,
  reach: 'always',
  until: null,
});

/** The budget has a past that a change could leave alone. */
export const hasEarlierMonths = ({ effectiveFromYm }: Budget, month: YearMonth): boolean =>
  effectiveFromYm < ymOf(month);

/** @param proposed another cap, which the person may take or change */
export const formOfBudget = (budget: Budget, month: YearMonth, proposed = amountText(budget.amount)): BudgetForm => ({
  amountText: proposed,
  categoryId: budget.categoryId,
  currencyId: budget.currencyId,
  isActive: budget.isActive,
  reach: hasEarlierMonths(budget, month) ? 'onward' : 'always',
  until: budget.effectiveToYm ? monthOfYm(budget.effectiveToYm) : null,
});

/** From a month on only the amount changes: what the budget is for, and in which money, is its own again. */
export const withTermsOf = (budget: Budget, form: BudgetForm): BudgetForm => ({
  ...form,
  reach: 'onward',
  categoryId: budget.categoryId,
  currencyId: budget.currencyId,
  amountText: form.currencyId === budget.currencyId ? form.amountText : amountText(budget.amount),
});

/** The first month that the budget holds for. */
export const startOf = (budget: Budget | undefined, month: YearMonth): YearMonth =>
  budget ? monthOfYm(budget.effectiveFromYm) : month;

/** What the person made of the budget, or of a new one that begins with the month in view. */
export const termsOfForm = (form: BudgetForm, budget: Budget | undefined, month: YearMonth): BudgetTerms =>
  termsOf({
    categoryId: form.categoryId,
    currencyId: form.currencyId,
    isActive: form.isActive,
    amount: readAmount(form.amountText),
    effectiveFromYm: ymOf(startOf(budget, month)),
    effectiveToYm: form.until && ymOf(form.until),
  });
