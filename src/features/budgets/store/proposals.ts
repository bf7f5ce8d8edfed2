// The budget that the assistant proposes, once the person said yes. It holds from this month on, or from the one that was named.
import { monthOfYm } from '#core/model/budgets/year-month.ts';
import { yearMonthOf } from '#core/model/jalali.ts';
import { wholeOrZero } from '#core/model/json.ts';
import { proposedAmount, proposedIn, proposedText } from '#core/model/proposed.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import type { CarryOut } from '#core/navigation/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { usualCurrencyProvider } from '#features/transactions/index.ts';
import { formOfBudget, newBudgetForm } from '../logic/budget-form.ts';
import { findBudget } from './budgets.ts';
import { saveBudget } from './changes.ts';

const monthIn = (value: unknown) => {
  const ym = wholeOrZero(value);
  return ym ? monthOfYm(ym) : null;
};

export const carryOut: CarryOut = async ({ payload, newId }) => {
  const [categoryId, rials] = [proposedText(payload.categoryId), proposedAmount(payload.amount)];
  const month = monthIn(payload.effectiveFromYm) ?? yearMonthOf(now());
  const held = categoryId ? await findBudget(month, categoryId) : undefined;
  const currencyId = held?.currencyId ?? appStore().get(usualCurrencyProvider);
  const amount = rials && proposedIn(rials, currencyId, appStore().get(currencyRatesProvider));
  if (!categoryId || !amount) return 'refused';
  // A category has one budget: it gets another limit, and the months before keep theirs.
  const form = held
    ? { ...formOfBudget(held, month, amount), isActive: true, reach: 'onward' as const }
    : { ...newBudgetForm(currencyId, categoryId, amount), until: monthIn(payload.effectiveToYm) };
  await saveBudget(form, held, month, newId);
  return 'done';
};
