// What the household has written down around a time, for whoever asks whether a message tells of something new.
import { atom } from 'jotai';
import { dayMs } from '#core/model/day-number.ts';
import { entriesBetween } from '#core/model/newest-first.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import { bootstrappedProvider, collections, queueProvider } from '#core/storage/index.ts';
import { amountInRialsProvider } from '#features/transactions/index.ts';
import { awaitedTransactions } from '../logic/awaited-transactions.ts';
import type { BankMessage } from '../logic/message.ts';
import { coveredKeys, type Written } from '../logic/recorded.ts';
import { automaticProvider, writtenAsProvider } from './automatic.ts';
import { recordedKeysProvider } from './marks.ts';

const kinds = ['sms-sender', 'hesab-banki', 'transaction', 'transaction-category', 'aghsat', 'currency'] as const;

/**
 * For `whenRead`: what decides over a message. On a new phone that is after the first fetch: with half of the records
 * every message would look new.
 */
export const recordsProvider = atom((get) => {
  const lists = kinds.map((kind) => get<readonly object[] | undefined>(collections[kind].listProvider));
  return get(bootstrappedProvider) && lists.every(Boolean) ? lists : undefined;
});

/** From one moment up to another, in epoch milliseconds. Only once `recordsProvider` is read. */
export function writtenBetween(store: AppStore, from: number, to: number): Written {
  const plans = store.get(collections.aghsat.listProvider) ?? [];
  const payments = plans.flatMap(({ items }) => items.flatMap(({ transactions }) => transactions));
  const transactions = store.get(collections.transaction.listProvider) ?? [];
  const known = new Set(transactions.map(({ id }) => id));
  const queued = new Map(store.get(queueProvider)?.map(({ entityId, payload }) => [entityId, payload]));
  const awaited = awaitedTransactions(
    plans,
    (id) => known.has(id),
    (id) => queued.get(id)?.hesabBankiId,
  );
  return {
    recorded: store.get(recordedKeysProvider),
    transactions: [...entriesBetween(transactions, from, to), ...awaited],
    rialsOf: store.get(amountInRialsProvider),
    installments: new Set(payments.flatMap(({ transactionId }) => transactionId ?? [])),
    writtenAs: new Map(
      [automaticProvider, writtenAsProvider]
        .flatMap((provider) => Object.entries(store.get(provider)))
        .filter(([, id]) => known.has(id)),
    ),
  };
}

const nearby = 3 * dayMs;

/** Marks those pasted texts of which a transaction seems to tell already, also one that was made of the same text. */
export function withWritten(pasted: readonly BankMessage[]): readonly BankMessage[] {
  const store = appStore();
  if (pasted.length === 0 || !store.get(recordsProvider)) return pasted;
  const times = pasted.map(({ receivedAt }) => receivedAt);
  const written = writtenBetween(store, Math.min(...times) - nearby, Math.max(...times) + nearby);
  const covered = coveredKeys(pasted, written);
  return pasted.map((message) =>
    covered.has(message.key) || written.recorded.has(message.key) ? { ...message, isWritten: true } : message,
  );
}
