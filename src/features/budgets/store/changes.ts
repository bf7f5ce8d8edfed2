// What a person does with budgets. The server keeps them, so each change waits for its answer.
import type { Budget } from '#core/model/budgets/budget.ts';
import type { BudgetSuggestion } from '#core/model/budgets/suggestions.ts';
import { BudgetTerms, termsOf } from '#core/model/budgets/terms.ts';
import { newId } from '#core/model/ids.ts';
import { addMonths, type YearMonth } from '#core/model/jalali.ts';
import { cutOr, docOf } from '#core/model/json.ts';
import { amountText } from '#core/model/money.ts';
import { type Attempt, changeThenRenew, dataOrThrow, post, resourceApi, sendEdit } from '#core/network/index.ts';
import { type BudgetForm, newBudgetForm, type Reach, termsOfForm } from '../logic/budget-form.ts';
import { renewBudgets } from './budgets.ts';
import { carryOutDeletions } from './deletions.ts';

const api = resourceApi('transaction-budget', docOf);

/**
 * @param opened the budget that the form was opened with; undefined for a new one
 * @param attempt names a new budget, so that a second try after a lost answer makes no second one
 */
export async function saveBudget(
  form: BudgetForm,
  opened: Budget | undefined,
  month: YearMonth,
  attempt: string,
  signal?: AbortSignal,
) {
  await carryOutDeletions();
  const terms = termsOfForm(form, opened, month);
  const answer = opened
    ? changeTerms(opened, terms, form.reach, month, { signal })
    : api.create({ ...BudgetTerms.body(terms), opId: attempt }, { signal });
  await changeThenRenew(answer, () => renewBudgets(month));
}

function changeTerms(opened: Budget, terms: BudgetTerms, reach: Reach, { year, month }: YearMonth, attempt: Attempt) {
  const before = BudgetTerms.body(termsOf(opened));
  const inView = { fromYear: year, fromMonth: month };
  const edited = { ...BudgetTerms.body(terms), ...inView };
  return reach === 'onward'
    ? sendEdit(opened, before, edited, (body) => api.action(opened.id, 'schedule', body, attempt))
    : api.update(opened, before, edited, attempt);
}

export const addSuggested = ({ amount, categoryId, currencyId }: BudgetSuggestion, month: YearMonth) =>
  saveBudget(newBudgetForm(currencyId, categoryId, amountText(amount)), undefined, month, newId());

const readCounts = (answer: unknown) => {
  const { copied, skipped } = docOf(answer);
  return { copied: cutOr(copied), skipped: cutOr(skipped) };
};

/** Brings along the active caps of the month before. */
export async function copyLastMonth(month: YearMonth) {
  await carryOutDeletions();
  const last = addMonths(month, -1);
  const body = { fromYear: last.year, fromMonth: last.month, toYear: month.year, toMonth: month.month };
  const counts = dataOrThrow(await post(readCounts, '/transaction-budget/copy', body, { opId: newId() }));
  await renewBudgets(month);
  return counts;
}
