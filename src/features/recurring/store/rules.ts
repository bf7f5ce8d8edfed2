// The household's recurring payments, what was paid for each, and patterns in its past that could become one.
import { atom } from 'jotai';
import { unwrap } from 'jotai/utils';
import { rentCategories } from '#core/model/advice/meaning.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { type RecurringPatternCandidate, recurringPatterns, withoutRules } from '#core/model/recurring-patterns.ts';
import { inSlices } from '#core/platform/in-slices.ts';
import { dismissedSuggestions } from '#core/state/declined-suggestions.ts';
import { bootstrappedProvider, collections } from '#core/storage/index.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { transactionsProvider, unclaimedTransactionsProvider } from '#features/transactions/index.ts';

const byNextDay = (a: RecurringTransaction, b: RecurringTransaction) =>
  Number(b.active) - Number(a.active) || Date.parse(a.nextRunAt) - Date.parse(b.nextRunAt);

/** The active ones first, the next due before the later ones. */
export const recurringRulesProvider = atom((get): readonly RecurringTransaction[] =>
  (get(collections['recurring-transaction'].listProvider) ?? []).toSorted(byNextDay),
);

type Payments = ReadonlyMap<string, readonly Transaction[]>;

const foundPaymentsProvider = unwrap(
  atom(async (get, { signal }): Promise<Payments | undefined> => {
    const transactions = get(transactionsProvider);
    const linked: Transaction[] = [];
    const add = (found: Transaction) => found.recurringTransactionId && linked.push(found);
    if (!transactions || !(await inSlices(transactions, add, () => !signal.aborted))) return;
    return Map.groupBy(linked, ({ recurringTransactionId }) => recurringTransactionId!);
  }),
  (before) => before,
);

/** The transactions that were recorded for each payment, by its id; the newest first. */
export const rulePaymentsProvider = atom((get): Payments => get(foundPaymentsProvider) ?? new Map());

/** Keys of patterns that the person does not want to hear of again; setting it adds one. */
export const dismissedPatternsProvider = dismissedSuggestions('recurring');

/**
 * Looked for beside everything else: the past of some households is long. What pays a loan or a debt repeats, too, and falls
 * due there already; before the first fetch nobody knows which does.
 */
const patternsProvider = unwrap(
  atom(async (get, { signal }): Promise<readonly RecurringPatternCandidate[] | undefined> => {
    const transactions = get(bootstrappedProvider) ? get(unclaimedTransactionsProvider) : [];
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
  const rents = rentCategories(get(categoriesByIdProvider));
  return withoutRules(get(patternsProvider) ?? [], get(recurringRulesProvider), rents)
    .filter(({ key }) => !dismissed.has(key))
    .slice(0, mostCandidates);
});
