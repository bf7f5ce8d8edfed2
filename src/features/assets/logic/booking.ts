// The money that changed hands with a purchase or a sale, as a transaction of the account that paid or got it.
import { amountText, type CurrencyRates, isHomeCurrency, readAmount, rialCurrencyId } from '#core/model/money.ts';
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
