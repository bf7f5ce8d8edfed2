// Carries out the way back that was chosen.

import { permissionSetProvider } from '#core/auth/index.ts';
import { roundedOrZero, textOrNull } from '#core/model/json.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { ApiException } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { budgetLink, budgetSuggestionLink } from '#features/budgets/index.ts';
import { changeGoal, goalsOnceFetched } from '#features/goals/index.ts';
import { goalPartOf } from '../logic/recovery.ts';

export const findGoal = async (goalId: string | null): Promise<Hadaf | undefined> =>
  (await goalsOnceFetched()).find(({ id }) => id === goalId);

/** Throws when there is no such goal any more, or when it cannot be saved. */
export async function patchGoal(goalId: string | null, patch: Doc): Promise<void> {
  if (!appStore().get(permissionSetProvider).allows('hadaf_update')) throw new ApiException({ kind: 'forbidden' });
  const goal = await findGoal(goalId);
  if (!goal) throw new ApiException({ kind: 'notFound' });
  await changeGoal(goal, goalPartOf(patch));
}

/** Where the budget of a draft is made or changed; undefined when the draft names none. */
export function budgetLinkOf({ categoryId, budgetId, amountRial }: Doc): string | undefined {
  const [category, budget, rials] = [textOrNull(categoryId), textOrNull(budgetId), roundedOrZero(amountRial)];
  if (category && rials >= 1) {
    const rates = appStore().get(currencyRatesProvider);
    return budgetSuggestionLink(category, rates.toDisplayAmount(rials, rialCurrencyId));
  }
  return budget ? budgetLink(budget, rials) : undefined;
}
