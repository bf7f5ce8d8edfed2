// Tidying up: how much there is to do, what was set aside, and moving many transactions to one category.
import { atom } from 'jotai';
import { unwrap } from 'jotai/utils';
import { linksOf } from '#core/model/advice/meaning.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { miscIdsOf } from '#core/model/filing/history.ts';
import { rialsOf } from '#core/model/money.ts';
import { booksProvider } from '#core/money/advice.ts';
import { currencyRatesProvider, exchangeRatesProvider } from '#core/money/index.ts';
import { inSlices } from '#core/platform/in-slices.ts';
import { appStore } from '#core/state/app-store.ts';
import { declinedSuggestions } from '#core/state/declined-suggestions.ts';
import { todayProvider } from '#core/state/today.ts';
import { collections } from '#core/storage/index.ts';
import { categoriesByIdProvider, categoriesProvider } from '#features/categories/index.ts';
import { dataAccuracyOf } from '../logic/suggest/data-accuracy.ts';
import { scatteredTitles, type TidyQueueEntry, tidyEntryOf, tidyItems } from '../logic/suggest/tidy.ts';
import { recentTransactionsProvider, transactionsProvider } from './lists.ts';
import { reportedAccuracyProvider } from './reported-accuracy.ts';
import { readySuggestEngineProvider, suggestEngineProvider } from './suggest-engine.ts';

/** Transactions that the person does not want to sort; setting it adds one. */
export const declinedTidyProvider = declinedSuggestions('tidy.misc');

/** A debt, a cheque, a goal or another record of theirs tells what these were for: nobody is asked about them. */
export const explainedTransactionsProvider = atom((get): Pick<ReadonlySet<string>, 'has'> => {
  const books = get(booksProvider);
  return books ? linksOf(books) : new Set();
});

/** How many transactions of the last year lie in no telling category. Cheap enough to stand on the page. */
export const miscTransactionCountProvider = atom((get) => {
  const misc = miscIdsOf(get(categoriesProvider));
  const declined = get(declinedTidyProvider);
  const explained = get(explainedTransactionsProvider);
  const oldest = dayNumber(get(todayProvider)) - 365;
  // The newest alone nearly always tell whether there are any, so that no banner pushes the rows away later.
  return (get(recentTransactionsProvider) ?? []).filter(
    ({ id, categoryId, transactionType, tarikh }) =>
      (!categoryId || misc.has(categoryId)) &&
      transactionType !== 'enteghal' &&
      !declined.has(id) &&
      !explained.has(id) &&
      (!tarikh || dayNumber(tarikh) >= oldest),
  ).length;
});

/** What there is to tidy up; undefined until it was looked for. Worked out beside everything else. */
export const tidyFindingsProvider = unwrap(
  atom(async (get, { signal }) => {
    const engine = get(readySuggestEngineProvider);
    if (!engine) return;
    const queue: TidyQueueEntry[] = [];
    const titles = scatteredTitles(engine);
    const [declined, explained] = [get(declinedTidyProvider), get(explainedTransactionsProvider)];
    const isWanted = () => !signal.aborted;
    await inSlices(
      tidyItems(engine, (id) => declined.has(id) || explained.has(id)),
      (item) => queue.push(tidyEntryOf(engine, item)),
      isWanted,
    );
    await inSlices(engine.history, titles.add, isWanted);
    return { queue, proposals: titles.proposals() };
  }),
  (before) => before,
);

/** How many titles are scattered over several categories. */
export const scatteredTitleCountProvider = atom((get) => get(tidyFindingsProvider)?.proposals.length ?? 0);

export const dataAccuracyProvider = atom(
  (get) =>
    get(reportedAccuracyProvider) ?? dataAccuracyOf(get(suggestEngineProvider), get(explainedTransactionsProvider)),
);

/** Transactions in a foreign currency that nobody can value. */
export const unratedForeignTransactionCountProvider = atom((get) => {
  if (!get(exchangeRatesProvider).value) return 0;
  const rates = get(currencyRatesProvider);
  return (get(transactionsProvider) ?? []).filter((transaction) => rialsOf(transaction, rates) === null).length;
});

/** Completes with the number of transactions that were moved. */
export async function bulkCategorize(ids: readonly string[], categoryId: string): Promise<number> {
  const store = appStore();
  const type = store.get(categoriesByIdProvider).get(categoryId)?.type;
  const toMove = (store.get(transactionsProvider) ?? [])
    .filter(
      ({ id, categoryId: held, transactionType }) =>
        ids.includes(id) && held !== categoryId && transactionType === type,
    )
    .map((transaction) => ({ ...transaction, categoryId }));
  if (toMove.length > 0) await collections.transaction.save(...toMove);
  return toMove.length;
}
