// The server's own view of how well the transactions are sorted. It counts as long as they are those that it has seen.
import { atom } from 'jotai';
import { docOf, jsonMapOf, numberOrNull, roundedOrZero, textOf } from '#core/model/json.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { roundAway } from '#core/model/round.ts';
import { apiClientProvider, guardApiCall } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { syncStatusProvider } from '#core/storage/index.ts';
import type { DataAccuracy } from '../logic/suggest/data-accuracy.ts';
import { transactionsProvider } from './lists.ts';

export function readAccuracy(report: unknown): DataAccuracy | undefined {
  const { score: sent, reasons } = docOf(jsonMapOf(report, 'insights').dataAccuracy);
  const score = numberOrNull(sent);
  if (score === null) return;
  return {
    score: Math.min(Math.max(roundAway(score), 0), 100),
    reasons: (Array.isArray(reasons) ? reasons : [])
      .map(docOf)
      .map(({ code, count }) => ({ code: textOf(code), count: roundedOrZero(count) }))
      .filter(({ code }) => code),
  };
}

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
    const client = store.get(apiClientProvider);
    const answer = await guardApiCall(readAccuracy, () => client.get('/insights/snapshot'));
    if (answer.ok) store.set(latest, { accuracy: answer.value, transactions });
  };
  return store.sub(syncStatusProvider, () => void ask());
}
