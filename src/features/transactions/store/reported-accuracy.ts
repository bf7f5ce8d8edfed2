// The server's own view of how well the transactions are sorted. It counts as long as they are those that it has seen.
import { atom } from 'jotai';
import { insightsProvider } from '#core/live/insights.ts';
import type { DataAccuracy } from '#core/model/insights/report.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { now } from '#core/platform/phone.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { syncStatusProvider } from '#core/storage/index.ts';
import { transactionsProvider } from './lists.ts';

interface Reported {
  readonly accuracy: DataAccuracy | undefined;
  readonly transactions: readonly Transaction[];
}
const latest = atom<Reported | null>(null);

/** Undefined where the server says nothing, or nothing about the present transactions. */
export const reportedAccuracyProvider = atom((get) => {
  const reported = get(latest);
  return reported?.transactions === get(transactionsProvider) ? reported?.accuracy : undefined;
});

const shortestPause = 5 * 60_000;

/** Asks after a synchronisation that left the server knowing all there is. */
export function fetchAccuracy(store: AppStore) {
  let askedAt = Number.NEGATIVE_INFINITY;
  const ask = async () => {
    const { phase, pending } = store.get(syncStatusProvider);
    const transactions = store.get(transactionsProvider);
    if (phase !== 'success' || pending > 0 || !transactions || store.get(latest)?.transactions === transactions) return;
    if (now() - askedAt < shortestPause) return;
    askedAt = now();
    const started = askedAt;
    await store.set(insightsProvider, 'now');
    const answer = store.get(insightsProvider).value;
    if (answer && answer.at >= started) store.set(latest, { accuracy: answer.report?.accuracy, transactions });
  };
  return store.sub(syncStatusProvider, () => void ask());
}
