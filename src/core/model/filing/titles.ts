// The past by its titles. A form asks with every letter, and the past may be long: each is sorted once.
import type { HistoryItem } from './history.ts';

type Titles = ReadonlyMap<string, readonly HistoryItem[]>;

const sorted = new WeakMap<readonly HistoryItem[], Map<string, Titles>>();

/** Each title as it is compared, with its items, the newest first. */
export function titlesOf(history: readonly HistoryItem[], kind: string): Titles {
  const kinds = sorted.get(history) ?? new Map<string, Titles>();
  sorted.set(history, kinds);
  const titles =
    kinds.get(kind) ??
    Map.groupBy(
      history.filter(({ transaction }) => transaction.transactionType === kind),
      ({ title }) => title,
    );
  kinds.set(kind, titles);
  return titles;
}
