// The money that changed hands with a purchase or a sale, as a transaction of the account that paid or got it.
import { amountText, type CurrencyRates, isHomeCurrency, readAmount, rialCurrencyId } from '#core/model/money.ts';
import type { DaraeiForoush, DaraeiKarbari } from '#core/model/records/daraei.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { roundAway } from '#core/model/round.ts';
import type { DealForm } from './deal-form.ts';

export interface Booked {
  readonly amount: string;
  readonly currencyId: string;
}

/** Accounts are kept in home money: dollars are booked at today's rate. Nothing without an amount or a rate. */
export function bookedAmount(whole: string, currencyId: string, rates: CurrencyRates): Booked | undefined {
  const amount = readAmount(whole);
  if (!(amount > 0)) return;
  if (isHomeCurrency(currencyId)) return { amount: whole, currencyId };
  const home = isHomeCurrency(rates.displayCurrencyId) ? rates.displayCurrencyId! : rialCurrencyId;
  const converted = rates.convert(amount, currencyId, home);
  return converted === null ? undefined : { amount: amountText(roundAway(converted)), currencyId: home };
}

/** What changed hands. */
export interface Paid {
  readonly amount: string | null;
  readonly currencyId: string | null;
  readonly date: string | null;
}

export const paidOfPurchase = ({ mablaghKharid, kharidCurrencyId, tarikhKharid }: DaraeiKarbari): Paid => ({
  ...{ amount: mablaghKharid, currencyId: kharidCurrencyId, date: tarikhKharid },
});
export const paidOfSale = ({ mablaghForoush, foroushCurrencyId, tarikhForoush }: DaraeiForoush): Paid => ({
  ...{ amount: mablaghForoush, currencyId: foroushCurrencyId, date: tarikhForoush },
});

/** The transaction as the deal says it; an amount that nobody knows leaves it as it is. */
export function movementOfDeal({ amount, currencyId, date }: Paid, transaction: Transaction, rates: CurrencyRates) {
  const booked = bookedAmount(amount ?? '', currencyId || rialCurrencyId, rates);
  if (!booked) return transaction;
  return {
    ...transaction,
    ...{ mablagh: booked.amount, currencyId: booked.currencyId, tarikh: date ?? transaction.tarikh },
  };
}

export const transactionOfDeal = (
  form: DealForm,
  { amount, currencyId }: Booked,
  { id, type, description }: { id: string; type: 'hazine' | 'daramad'; description: string },
): Transaction =>
  Transaction.read({
    id,
    mablagh: amount,
    currencyId,
    transactionType: type,
    tarikh: form.date?.toISOString(),
    categoryId: form.categoryId,
    hesabBankiId: form.accountId,
    description,
  });
