// The budget that the assistant proposes, once the person said yes. It holds from this month on.
import { yearMonthOf } from '#core/model/jalali.ts';
import { proposedAmount, proposedIn, proposedText } from '#core/model/proposed.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import type { CarryOut } from '#core/navigation/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { usualCurrencyProvider } from '#features/transactions/index.ts';
import { newBudgetForm } from '../logic/budget-form.ts';
import { saveBudget } from './changes.ts';

export const carryOut: CarryOut = async ({ payload, newId }) => {
  const [categoryId, rials] = [proposedText(payload.categoryId), proposedAmount(payload.amount)];
  const currencyId = appStore().get(usualCurrencyProvider);
  const amount = rials && proposedIn(rials, currencyId, appStore().get(currencyRatesProvider));
  if (!categoryId || !amount) return 'refused';
  await saveBudget(newBudgetForm(currencyId, categoryId, amount), undefined, yearMonthOf(now()), newId);
  return 'done';
};
