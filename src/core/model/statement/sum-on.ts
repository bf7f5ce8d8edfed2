import { effectOn } from '../account-balance.ts';
import type { CurrencyRates } from '../money.ts';
import type { HesabBanki } from '../records/hesab-banki.ts';
import type { Transaction } from '../records/transaction.ts';
import { isForeign } from './told-money.ts';

/** What a transaction does to an account, in the smallest unit of that: rials, or cents. */
export function sumOn(account: HesabBanki, transaction: Transaction, rates: CurrencyRates): number {
  const sum = effectOn(account, transaction, rates);
  return Math.round(isForeign(account) ? sum * 100 : sum);
}
