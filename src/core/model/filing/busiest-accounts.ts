// From which accounts a household mostly pays. The very last one may only pay for petrol.
import type { HistoryItem } from './history.ts';

const looksBack = 30;

/** @param history the newest first */
export function busiestAccounts(history: readonly HistoryItem[], type: string): readonly string[] {
  const counts = new Map<string, number>();
  let seen = 0;
  for (const { transaction } of history) {
    const { hesabBankiId: id, transactionType } = transaction;
    if (!id || transactionType !== type) continue;
    counts.set(id, (counts.get(id) ?? 0) + 1);
    if (++seen === looksBack) break;
  }
  return [...counts].sort((a, b) => b[1] - a[1]).map(([id]) => id);
}
