// The household's recurring payments, and patterns in its past that could become one.
import { atom } from 'jotai';
import { textListOf } from '#core/model/json.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { json, prefAtom } from '#core/state/preferences.ts';
import { collections } from '#core/storage/index.ts';
import { detectRecurringPatterns, keysOfRules } from '../logic/patterns.ts';

const byNextDay = (a: RecurringTransaction, b: RecurringTransaction) =>
  Number(b.active) - Number(a.active) || Date.parse(a.nextRunAt) - Date.parse(b.nextRunAt);

/** The active ones first, the next due before the later ones. */
export const recurringRulesProvider = atom((get): readonly RecurringTransaction[] =>
  (get(collections['recurring-transaction'].listProvider) ?? []).toSorted(byNextDay),
);

/** Keys of patterns that the person does not want to hear of again. */
export const dismissedPatternsProvider = prefAtom<readonly string[]>(
  'suggest.dismissed.recurring',
  json(textListOf),
  [],
);

const mostCandidates = 6;

export const recurringCandidatesProvider = atom((get) => {
  const dismissed = new Set(get(dismissedPatternsProvider));
  const transactions = get(collections.transaction.listProvider) ?? [];
  return detectRecurringPatterns(transactions, keysOfRules(get(recurringRulesProvider)))
    .filter(({ key }) => !dismissed.has(key))
    .slice(0, mostCandidates);
});
