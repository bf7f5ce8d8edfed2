// What there is to tidy up: transactions that lie in no telling category, and titles whose transactions are scattered.

import { ageOf, type HistoryItem, isSorted, type SuggestEngine, unsortedItems } from '#core/model/filing/history.ts';
import { type CategorySuggestion, suggestCategory } from '#core/model/filing/suggest-category.ts';
import { tokensOf } from '#core/model/filing/tokens.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { CategoriesById } from '#features/categories/index.ts';

export interface TidyQueueEntry {
  readonly transaction: Transaction;
  readonly suggestion: CategorySuggestion;
}

const queueLength = 20;

/**
 * What to ask about, the newest first.
 * @param isClear tells what needs no question, since it was answered or set aside
 */
export const tidyItems = (engine: SuggestEngine, isClear: (id: string) => boolean): readonly HistoryItem[] =>
  unsortedItems(engine)
    .filter(({ transaction }) => !isClear(transaction.id))
    .slice(0, queueLength);

export const tidyEntryOf = (engine: SuggestEngine, { transaction, amount, weekday }: HistoryItem): TidyQueueEntry => ({
  transaction,
  suggestion: suggestCategory(engine, {
    kind: transaction.transactionType,
    title: transaction.description ?? '',
    tags: transaction.tags,
    accountId: transaction.hesabBankiId,
    amount,
    weekday,
  }),
});

/** Most transactions of one title lie in one category, and a few elsewhere. */
export interface ScatteredTitleProposal {
  readonly key: string;
  readonly title: string;
  readonly categoryId: string;
  /** How many are there already. */
  readonly count: number;
  readonly toMove: readonly Transaction[];
}

const oldest = 365;
const fewestAtHome = 2;
const leastShare = 0.6;

/** Takes the past in, item by item, and then tells which titles are scattered, the most scattered first. */
export function scatteredTitles(engine: SuggestEngine) {
  const groups = new Map<string, HistoryItem[]>();
  return {
    add(item: HistoryItem) {
      if (!isSorted(engine, item) || ageOf(engine, item) > oldest) return;
      const { transactionType, description } = item.transaction;
      const words = tokensOf(description).toSorted().join(' ');
      if (!words) return;
      const key = `${transactionType}|${words}`;
      const group = groups.get(key);
      if (group) group.push(item);
      else groups.set(key, [item]);
    },
    proposals: (): readonly ScatteredTitleProposal[] =>
      Array.from(groups, ([key, group]) => proposalOf(engine, key, group))
        .filter((proposal) => proposal !== undefined)
        .sort((a, b) => b.toMove.length - a.toMove.length),
  };
}

function proposalOf(
  engine: SuggestEngine,
  key: string,
  group: readonly HistoryItem[],
): ScatteredTitleProposal | undefined {
  const counts = countBy(group, ({ transaction }) => transaction.categoryId!);
  const [categoryId, count] = counts[0]!;
  if (counts.length < 2 || count < fewestAtHome || count / group.length < leastShare) return;
  const newest = group.reduce((a, b) => (ageOf(engine, b) < ageOf(engine, a) ? b : a));
  return {
    key,
    title: newest.transaction.description!,
    categoryId,
    count,
    toMove: group.map(({ transaction }) => transaction).filter((transaction) => transaction.categoryId !== categoryId),
  };
}

/** The most frequent first; of equally frequent ones the first by name. */
function countBy<T>(items: readonly T[], nameOf: (item: T) => string): readonly (readonly [string, number])[] {
  const counts = new Map<string, number>();
  for (const item of items) counts.set(nameOf(item), (counts.get(nameOf(item)) ?? 0) + 1);
  return [...counts].sort(([a, x], [b, y]) => y - x || (a < b ? -1 : 1));
}

/** Where the scattered ones lie now, by the names of their categories. */
export const sourcesOf = ({ toMove }: ScatteredTitleProposal, categoriesById: CategoriesById, uncategorised: string) =>
  countBy(toMove, ({ categoryId }) => categoriesById.get(categoryId ?? '')?.name ?? uncategorised);
