// How much an account holds, as far as this phone knows.
import { balanceOf, countedFrom } from '#core/model/account-balance.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { balanceEffectOf, type CurrencyRates, readAmount } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { QueuedChange } from '#core/storage/index.ts';

/** What moved the account from a date on, in rials. */
export function movedFrom(
  accountId: string,
  date: string,
  transactions: Iterable<Transaction | null>,
  rates: CurrencyRates,
): number {
  let rials = 0;
  for (const transaction of transactions) {
    if (transaction && (transaction.tarikh ?? '') >= date) rials += balanceEffectOf(transaction, accountId, rates);
  }
  return rials;
}

export interface BalanceSources {
  /** The account as the server has it; null when it has none. */
  readonly server: HesabBanki | null;
  /** The transactions that the server has in another way, or not at all. */
  readonly waiting: readonly QueuedChange<Transaction>[];
  /** All of them; undefined until they are read. */
  readonly transactions: () => readonly Transaction[] | undefined;
  readonly rates: CurrencyRates;
}

/** In rials: what the server counted, and what was changed here since. */
export function balanceHere(account: HesabBanki, { server, waiting, transactions, rates }: BalanceSources): number {
  const from = countedFrom(account);
  const moved = (those: Iterable<Transaction | null>, date = from) => movedFrom(account.id, date, those, rates);
  const all = server && !beginsAlike(server, account) ? transactions() : undefined;
  if (all) return balanceOf(account, undefined, (date) => moved(all, date));
  const counted = readAmount(server ? server.mojodi : account.mojodiAvaliye);
  return counted + moved(waiting.map(({ here }) => here)) - moved(waiting.map((change) => change.server));
}

/** An opening balance that was edited here changes nothing in a balance that was corrected since. */
const beginsAlike = (server: HesabBanki, account: HesabBanki) =>
  countedFrom(server) === countedFrom(account) &&
  (server.mojodiEslahTarikh !== null || readAmount(server.mojodiAvaliye) === readAmount(account.mojodiAvaliye));

/** The part of all money that lies in the account, from 0 to 1. */
export const shareOf = (balance: number, total: number): number =>
  total > 0 ? Math.min(Math.max(balance / total, 0), 1) : 0;

const bigShare = 0.3;

/** A correction that is worth a second look. */
export function isBigBalanceChange(balance: number, change: number): boolean {
  if (change === 0) return false;
  return Math.abs(balance) < 1 || Math.abs(change) / Math.abs(balance) > bigShare;
}

/** The moment from which on a day's opening balance holds: the start of the day, or now when it is today. */
export const openingOf = (day: Date, now: number): Date => (dayNumber(day) === dayNumber(now) ? new Date(now) : day);

/** The moment that is meant by a day: its end, or now when the day is not over. */
export const closingOf = (day: Date, now: number): Date =>
  new Date(Math.min(new Date(day).setHours(23, 59, 59, 999), now));
