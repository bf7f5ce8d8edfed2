// Whether a household pays in cash what it never paid before. One parking fee from the purse says nothing about the next
// thing: most purses only pay for what no card can.
import { isToldByBank } from '../told-by-bank.ts';
import type { HistoryItem } from './history.ts';
import { titlesOf } from './titles.ts';

/** So many new things in a row are a habit. */
const enough = 3;

/**
 * The purse that paid the latest new things; undefined when some other account paid one of them.
 * @param history the newest first
 */
export function purseForNewThings(
  history: readonly HistoryItem[],
  type: string,
  purses: ReadonlySet<string>,
): string | undefined {
  const titles = titlesOf(history, type);
  const latest: string[] = [];
  for (const item of history) {
    const { hesabBankiId: id, transactionType } = item.transaction;
    if (!id || transactionType !== type || isToldByBank(item.transaction)) continue;
    if (item.title && titles.get(item.title)!.at(-1) !== item) continue;
    if (!purses.has(id)) return;
    latest.push(id);
    if (latest.length === enough) return latest[0];
  }
}
