// The suggestions' knowledge of the household, kept up to date beside everything else: whoever asks gets what is ready
// and never waits, and taking thousands of transactions apart holds up no tap.
import { atom } from 'jotai';
import { unwrap } from 'jotai/utils';
import { dayNumber } from '#core/model/day-number.ts';
import {
  emptyEngine,
  type HistoryItem,
  historyItemOf,
  miscIdsOf,
  type SuggestEngine,
} from '#core/model/filing/history.ts';
import { tokensOf } from '#core/model/filing/tokens.ts';
import { inSlices } from '#core/platform/in-slices.ts';
import { todayProvider } from '#core/state/today.ts';
import { unhurried } from '#core/state/unhurried.ts';
import { categoriesProvider } from '#features/categories/index.ts';
import { categoryCorrectionsProvider } from './corrections.ts';
import { transactionsProvider } from './lists.ts';

/** A form that was just saved does not think about its own transaction while it goes. */
const pastProvider = unhurried(transactionsProvider);

const historyProvider = unwrap(
  atom(async (get, { signal }): Promise<readonly HistoryItem[] | undefined> => {
    const transactions = get(pastProvider);
    if (!transactions) return;
    await inSlices(transactions, historyItemOf, () => !signal.aborted);
    return transactions.map(historyItemOf);
  }),
  (before) => before,
);

/** Undefined until the past has been read, for whoever has nothing to show without it. */
export const readySuggestEngineProvider = atom((get): SuggestEngine | undefined => {
  const history = get(historyProvider);
  if (!history) return;
  const categories = get(categoriesProvider);
  return {
    history,
    categories,
    miscIds: miscIdsOf(categories),
    corrections: get(categoryCorrectionsProvider).map(({ from, to, title, tags, at }) => ({
      from,
      to,
      tokens: tokensOf(title, tags),
      day: dayNumber(at),
    })),
    today: dayNumber(get(todayProvider)),
  };
});

/** Until the past has been read, the names of the categories say something already. */
export const suggestEngineProvider = atom(
  (get): SuggestEngine => get(readySuggestEngineProvider) ?? { ...emptyEngine, categories: get(categoriesProvider) },
);
