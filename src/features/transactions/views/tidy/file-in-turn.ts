// Asks of one transaction after the other what it was for. Whoever closes a question has had enough for now.

import { historyItemOf } from '#core/model/filing/history.ts';
import { moneyProvider } from '#core/money/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { showCategoryPicker } from '#features/categories/index.ts';
import { tidyEntryOf } from '../../logic/suggest/tidy.ts';
import { saveTransaction } from '../../store/changes.ts';
import { suggestEngineProvider } from '../../store/suggest-engine.ts';

/**
 * Walks through the ids one at a time: load the transaction, offer the suggested categories, save
 * the choice, go on. Each step is awaited, so there is just one picker at a time and a choice is
 * saved before the next question.
 */
export async function fileInTurn(ids: readonly string[]) {
  const store = appStore();
  for (const id of ids) {
    // Loaded only when its turn comes, and an id that finds nothing is skipped.
    const transaction = await collections.transaction.find(id);
    if (!transaction) continue;
    const { description, mablagh, currencyId, transactionType } = transaction;
    const amount = store.get(moneyProvider).own(mablagh, currencyId);
    const chosen = await showCategoryPicker({
      type: transactionType,
      suggestedIds: tidyEntryOf(store.get(suggestEngineProvider), historyItemOf(transaction)).suggestion
        .rankedCategoryIds,
      title: [description, amount].filter(Boolean).join(tr('، ', ', ', '، ')),
    });
    // Ends the whole round, not just this question; what was chosen before stays saved.
    if (!chosen) return;
    await saveTransaction({ ...transaction, categoryId: chosen });
  }
}
