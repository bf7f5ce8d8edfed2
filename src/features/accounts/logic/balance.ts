// How much an account holds, as far as this phone knows: a dollar account in dollars, any other in rials.
import { countedFrom, countedIn, effectOn } from '#core/model/account-balance.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { amountText, type CurrencyRates, readAmount, rialCurrencyId } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { roundAway } from '#core/model/round.ts';
import type { QueuedChange } from '#core/storage/index.ts';

/** What moved the account from a date on. */
export function movedFrom(
  account: Pick<HesabBanki, 'id' | 'currencyId'>,
  date: string,
  transactions: Iterable<Transaction | null>,
  rates: CurrencyRates,
): number {
  let moved = 0;
  for (const transaction of transactions) {
    if (transaction && (transaction.tarikh ?? '') >= date) moved += effectOn(account, transaction, rates);
  }
  return moved;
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

/** What the server counted, and what was changed here since. */
export function balanceHere(account: HesabBanki, { server, waiting, transactions, rates }: BalanceSources): number {
  const from = countedFrom(account);
  const moved = (those: Iterable<Transaction | null>) => movedFrom(account, from, those, rates);
  const opening = openingIn(countedIn(account), account, rates);
  const all = server && !beginsAlike(server, account, rates) ? transactions() : undefined;
  if (all) return opening + moved(all);
  const counted = server ? presentIn(countedIn(account), server, rates) : opening;
  return counted + moved(waiting.map(({ here }) => here)) - moved(waiting.map((change) => change.server));
}

/** An opening balance that was edited here changes nothing in a balance that was corrected since. */
function beginsAlike(server: HesabBanki, account: HesabBanki, rates: CurrencyRates) {
  const opening = (held: HesabBanki) => openingIn(countedIn(account), held, rates);
  return (
    countedFrom(server) === countedFrom(account) &&
    (server.mojodiEslahTarikh !== null || opening(server) === opening(account))
  );
}

/** An account that became one of dollars only now is known in rials. */
function balanceIn(currencyId: string, own: string | null, rials: string, rates: CurrencyRates): number {
  if (currencyId === rialCurrencyId) return readAmount(rials);
  return own === null
    ? roundAway(rates.convert(readAmount(rials), rialCurrencyId, currencyId) ?? 0, 2)
    : readAmount(own);
}

const ownOf = (currencyId: string, account: HesabBanki, balance: string | null) =>
  account.currencyId === currencyId ? balance : null;

export const openingIn = (currencyId: string, account: HesabBanki, rates: CurrencyRates): number =>
  balanceIn(
    currencyId,
    ownOf(currencyId, account, account.mojodiAvaliyeArzi ?? account.mojodiAvaliyeHads),
    account.mojodiAvaliye,
    rates,
  );

const presentIn = (currencyId: string, account: HesabBanki, rates: CurrencyRates): number =>
  balanceIn(currencyId, ownOf(currencyId, account, account.mojodiArzi), account.mojodi, rates);

/** Its owner is asked once whether the dollars are right that were worked out from rials. */
export const isOwnBalanceGuessed = ({ mojodiAvaliyeArzi, mojodiAvaliyeHads }: HesabBanki): boolean =>
  mojodiAvaliyeArzi === null && mojodiAvaliyeHads !== null;

export type OpeningBalance = Pick<HesabBanki, 'mojodiAvaliye' | 'mojodiAvaliyeArzi' | 'mojodiAvaliyeTarikh'>;

/** Beside dollars stand the rials that they are worth. */
export const openingBalance = (
  currencyId: string,
  held: number,
  moment: string | null,
  rates: CurrencyRates,
): OpeningBalance => ({
  mojodiAvaliye: amountText(rates.inRials(held, currencyId) ?? 0),
  mojodiAvaliyeArzi: currencyId === rialCurrencyId ? null : amountText(held),
  mojodiAvaliyeTarikh: moment,
});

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
