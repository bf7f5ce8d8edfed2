// A transaction with the figures of the bank, which are right to the last rial.
import { countedIn } from '../account-balance.ts';
import {
  amountText,
  type CurrencyRates,
  isHomeCurrency,
  readAmount,
  rialCurrencyId,
  rialsOf,
  tomanCurrencyId,
  withAmountIn,
  withToldRials,
} from '../money.ts';
import type { HesabBanki } from '../records/hesab-banki.ts';
import type { Transaction } from '../records/transaction.ts';

type Account = Pick<HesabBanki, 'currencyId'>;

export const isForeign = (account: Account): boolean => countedIn(account) !== rialCurrencyId;

/** @param amount in the smallest unit of the account, above 0 */
export function withTold(
  transaction: Transaction,
  account: Account,
  amount: number,
  rates: CurrencyRates,
): Transaction {
  const { currencyId } = transaction;
  if (!isForeign(account)) {
    if (currencyId && !isHomeCurrency(currencyId)) return withToldRials(transaction, amount);
    return { ...transaction, mablagh: amountText(currencyId === tomanCurrencyId ? amount / 10 : amount) };
  }
  const own = countedIn(account);
  const [units, worth] = [amountText(amount / 100), rialsOf(transaction, rates)];
  // The account lost dollars; what those were worth the person knows better than any rate.
  if (currencyId !== own) {
    const exact = withAmountIn(transaction, units, own);
    return worth === null ? exact : withToldRials(exact, worth);
  }
  if (readAmount(transaction.mablagh) === amount / 100) return transaction;
  // Of a transfer, the rials are what moved at its other end.
  const isToldApart = transaction.transactionType === 'enteghal' && readAmount(transaction.mablaghBanki) > 0;
  return { ...transaction, mablagh: units, ...(isToldApart ? {} : { mablaghBanki: '', rialMablagh: null }) };
}
