// The household's recurring payments, what was paid for each, and patterns in its past that could become one.
import { atom } from 'jotai';
import { unwrap } from 'jotai/utils';
import { textListOf } from '#core/model/json.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { inSlices } from '#core/platform/in-slices.ts';
import { json, prefAtom } from '#core/state/preferences.ts';
import { collections } from '#core/storage/index.ts';
import { newestTransactionsProvider } from '#features/transactions/index.ts';
import { type RecurringPatternCandidate, recurringPatterns, withoutRules } from '../logic/patterns.ts';

const byNextDay = (a: RecurringTransaction, b: RecurringTransaction) =>
  Number(b.active) - Number(a.active) || Date.parse(a.nextRunAt) - Date.parse(b.nextRunAt);

/** The active ones first, the next due before the later ones. */
export const recurringRulesProvider = atom((get): readonly RecurringTransaction[] =>
  (get(collections['recurring-transaction'].listProvider) ?? []).toSorted(byNextDay),
);

/** The transactions that were recorded for each payment, by its id; the newest first. */
export const rulePaymentsProvider = atom((get): ReadonlyMap<string, readonly Transaction[]> => {
  const linked = (get(newestTransactionsProvider) ?? []).filter((found) => found.recurringTransactionId);
  return Map.groupBy(linked, ({ recurringTransactionId }) => recurringTransactionId!);
});

/** Keys of patterns that the person does not want to hear of again. */
export const dismissedPatternsProvider = prefAtom<readonly string[]>(
  'suggest.dismissed.recurring',
  json(textListOf),
  [],
);

/** Looked for beside everything else: the past of some households is long. */
const patternsProvider = unwrap(
  atom(async (get, { signal }): Promise<readonly RecurringPatternCandidate[] | undefined> => {
    const transactions = get(collections.transaction.listProvider);
    if (!transactions) return;
    const patterns = recurringPatterns();
    await inSlices(transactions, patterns.add, () => !signal.aborted);
    return patterns.found();
  }),
  (before) => before,
);

/** False until the past was searched once. */
export const patternsAreKnownProvider = atom((get) => get(patternsProvider) !== undefined);

const mostCandidates = 6;

export const recurringCandidatesProvider = atom((get) => {
  const dismissed = new Set(get(dismissedPatternsProvider));
  return withoutRules(get(patternsProvider) ?? [], get(recurringRulesProvider))
    .filter(({ key }) => !dismissed.has(key))
    .slice(0, mostCandidates);
});
