// What an account holds: the last word of a person on it, and everything that moved it since. App and server count alike.
import {
  balanceEffectOf,
  type CurrencyRates,
  directionOn,
  hasMoved,
  isHomeCurrency,
  readAmount,
  rialCurrencyId,
  toldFeeOn,
} from './money.ts';
import type { HesabBanki } from './records/hesab-banki.ts';
import type { Transaction } from './records/transaction.ts';

type BalanceStart = Pick<
  HesabBanki,
  'mojodiAvaliye' | 'mojodiAvaliyeArzi' | 'mojodiAvaliyeTarikh' | 'mojodiEslahTarikh'
>;

/** The texts of all later moments come after it, that of the moment itself before. */
export const justAfter = (moment: string) => `${moment} `;

/**
 * The date from which on movements count, as a text that compares with theirs; empty when all do. A balance that was
 * stated later holds what moved up to its moment, that moment included; an opening balance what moved before it.
 */
export function countedFrom(account: BalanceStart): string {
  if (account.mojodiEslahTarikh) return justAfter(account.mojodiEslahTarikh);
  const isEmpty = readAmount(account.mojodiAvaliye) === 0 && readAmount(account.mojodiAvaliyeArzi) === 0;
  return isEmpty ? '' : (account.mojodiAvaliyeTarikh ?? '');
}

/**
 * @param stated the rials that the person stated last, when the balance was ever corrected
 * @param movedFrom what moved the account from a date on
 */
export const balanceOf = (
  account: BalanceStart,
  stated: number | undefined,
  movedFrom: (date: string) => number,
): number => (stated ?? readAmount(account.mojodiAvaliye)) + movedFrom(countedFrom(account));

/** A dollar account is counted in dollars, any other in rials. */
export const countedIn = ({ currencyId }: Pick<HesabBanki, 'currencyId'>): string =>
  currencyId && !isHomeCurrency(currencyId) ? currencyId : rialCurrencyId;

/** What the transaction changes on the account, in the currency in which that is counted. */
export function effectOn(
  account: Pick<HesabBanki, 'id' | 'currencyId'>,
  transaction: Transaction,
  rates?: CurrencyRates,
): number {
  const currencyId = countedIn(account);
  if (transaction.currencyId === currencyId) {
    if (!hasMoved(transaction)) return 0;
    return readAmount(transaction.mablagh) * directionOn(transaction, account.id) - toldFeeOn(transaction, account.id);
  }
  const rials = balanceEffectOf(transaction, account.id, rates);
  return currencyId === rialCurrencyId ? rials : (rates?.convert(rials, rialCurrencyId, currencyId) ?? 0);
}

/**
 * What the account holds is worth today, in rials. Where nobody knows a rate, each movement counts with what it was worth
 * on its own day.
 */
export const worthOf = (account: HesabBanki, rates: CurrencyRates): number =>
  (account.mojodiArzi === null ? null : rates.inRials(readAmount(account.mojodiArzi), account.currencyId)) ??
  readAmount(account.mojodi);
