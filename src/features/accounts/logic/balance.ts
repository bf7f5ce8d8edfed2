// How much an account holds, as far as this phone knows.
import { balanceEffectOf, readAmount } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';

/** In rials. An account that the server has not seen yet holds what the person entered. */
export const storedBalanceOf = ({ updatedAt, mojodi, mojodiAvaliye }: HesabBanki): number =>
  readAmount(updatedAt ? mojodi : mojodiAvaliye);

interface QueuedTransaction {
  readonly kind: 'create' | 'update' | 'delete';
  readonly record: Transaction;
}

const directions = { create: 1, update: 0, delete: -1 };

/** What transactions that the server does not know yet do to the account, in rials. An edit counts once it does. */
export const queuedEffectOn = (accountId: string, queue: readonly QueuedTransaction[]): number =>
  queue.reduce((sum, { kind, record }) => sum + directions[kind] * balanceEffectOf(record, accountId), 0);

/** What moved the account after the moment, in rials. */
export function movedSince(accountId: string, moment: Date, transactions: readonly Transaction[]): number {
  const since = moment.toISOString();
  return transactions.reduce(
    (sum, transaction) => ((transaction.tarikh ?? '') > since ? sum + balanceEffectOf(transaction, accountId) : sum),
    0,
  );
}

/** The part of all money that lies in the account, from 0 to 1. */
export const shareOf = (balance: number, total: number): number =>
  total > 0 ? Math.min(Math.max(balance / total, 0), 1) : 0;

const bigShare = 0.3;

/** A correction that is worth a second look. */
export function isBigBalanceChange(balance: number, change: number): boolean {
  if (change === 0) return false;
  return Math.abs(balance) < 1 || Math.abs(change) / Math.abs(balance) > bigShare;
}

/** The moment that is meant by a day: its end, or now when the day is not over. */
export const closingOf = (day: Date, now: number): Date =>
  new Date(Math.min(new Date(day).setHours(23, 59, 59, 999), now));
