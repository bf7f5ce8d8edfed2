// The budgets of each month, with what was spent up to this second. The server keeps them; the device keeps its last
// answer for every month and counts the spending itself as soon as it holds all transactions.
import { atom } from 'jotai';
import { plainCopy, serverSnapshots } from '#core/live/server-snapshot.ts';
import { type Budget, budgetRow, readBudget } from '#core/model/budgets/budget.ts';
import { withSpending } from '#core/model/budgets/spending.ts';
import { monthOfYm, ymOf } from '#core/model/budgets/year-month.ts';
import { addMonths, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { currencyRatesProvider, currencyScaleProvider } from '#core/money/index.ts';
import { type ApiError, guardApiCall, onlineProvider } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { perKey } from '#core/state/per-key.ts';
import { todayProvider } from '#core/state/today.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { transactionsProvider } from '#features/transactions/index.ts';
import { deletedBudgetsProvider } from './deletions.ts';
import { expensesOfMonth } from './expenses.ts';

function readBudgets(answer: unknown): readonly Budget[] {
  if (!Array.isArray(answer)) throw new TypeError('a list of budgets expected');
  return answer.map(readBudget);
}

const answers = serverSnapshots<readonly Budget[]>((ym) => ({
  load(client) {
    const { year, month } = monthOfYm(Number(ym));
    const query = { shamsiYear: year, shamsiMonth: month, paging: false };
    return guardApiCall(readBudgets, () => client.get('/transaction-budget', query));
  },
  freshFor: 0,
  copy: plainCopy(`budgets.${ym}`, readBudgets, (budgets) => budgets.map(budgetRow)),
  table: 'transaction-budget',
}));
const answerOf = (month: YearMonth) => answers(String(ymOf(month)));

/** The category above one. */
export const parentOfProvider = atom((get) => {
  const categoriesById = get(categoriesByIdProvider);
  return (categoryId: string) => categoriesById.get(categoryId)?.parentId;
});

interface MonthBudgets {
  /** Undefined until the budgets of the month are known. */
  readonly value: readonly Budget[] | undefined;
  /** Why they are not. */
  readonly error: ApiError | undefined;
}

const never = Number.POSITIVE_INFINITY;

/** A month may begin without a network: what has no end goes on then. */
const known = perKey((ym) =>
  atom((get): MonthBudgets => {
    const answer = get(answers(ym));
    if (answer.value || (!answer.error && get(onlineProvider))) return answer;
    const before = get(answerOf(addMonths(monthOfYm(Number(ym)), -1))).value ?? [];
    const lasting = before.filter(({ effectiveToYm }) => (effectiveToYm ?? never) >= Number(ym));
    return lasting.length > 0
      ? { value: lasting.map((budget) => ({ ...budget, spentAmount: 0 })), error: undefined }
      : answer;
  }),
);

const months = perKey((ym) =>
  atom((get): MonthBudgets => {
    const { value, error } = get(known(ym));
    // Names and spending come from the records; on a new phone the categories are still on their way.
    const isReading = !get(transactionsProvider) || (value?.length && get(categoriesByIdProvider).size === 0);
    if (!value || isReading) return { value: undefined, error };
    const [waiting, deleted] = [get(pendingDeletionIdsProvider), get(deletedBudgetsProvider)];
    const budgets = value.filter(({ id }) => !waiting.has(id) && !deleted.has(id));
    const expenses = get(expensesOfMonth(monthOfYm(Number(ym))));
    return {
      value: expenses ? withSpending(budgets, expenses, get(parentOfProvider), get(currencyRatesProvider)) : budgets,
      error: undefined,
    };
  }),
);

export const budgetsOfMonth = (month: YearMonth) => months(String(ymOf(month)));

export const currentMonthProvider = atom((get) => yearMonthOf(get(todayProvider)));

/** The home currency in which the person counts. */
export const homeCurrencyProvider = atom((get) => get(currencyScaleProvider)?.currencyId ?? tomanCurrencyId);

/** Those of the present month. */
export const currentBudgetsProvider = atom((get) => get(budgetsOfMonth(get(currentMonthProvider))));

/** After a change of budgets: the month in which it was made and the present one are read again. */
export async function renewBudgets(month?: YearMonth) {
  const store = appStore();
  const changed = new Set([month ?? store.get(currentMonthProvider), store.get(currentMonthProvider)].map(ymOf));
  await Promise.all([...changed].map((ym) => store.set(answers(String(ym)), 'now')));
}

/** The one that caps a category in a month, as the server knows it now. */
export async function findBudget(month: YearMonth, categoryId: string): Promise<Budget | undefined> {
  await renewBudgets(month);
  const { value = [] } = appStore().get(answerOf(month));
  return value.find((budget) => budget.categoryId === categoryId);
}
