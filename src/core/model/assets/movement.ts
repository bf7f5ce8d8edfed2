// A purchase or a sale and the transaction of the account that gave or got its money: what is corrected in one of them holds
// for the other.
import { amountText, readAmount, rialCurrencyId } from '../money.ts';
import type { DaraeiForoush, DaraeiKarbari } from '../records/daraei.ts';
import type { Transaction } from '../records/transaction.ts';

/** What changed hands. */
export interface Paid {
  readonly amount: string | null;
  readonly currencyId: string | null;
  readonly date: string | null;
}

export const paidOfPurchase = ({ mablaghKharid, kharidCurrencyId, tarikhKharid }: DaraeiKarbari): Paid => ({
  amount: mablaghKharid,
  currencyId: kharidCurrencyId,
  date: tarikhKharid,
});
export const paidOfSale = ({ mablaghForoush, foroushCurrencyId, tarikhForoush }: DaraeiForoush): Paid => ({
  amount: mablaghForoush,
  currencyId: foroushCurrencyId,
  date: tarikhForoush,
});

const currencyOf = ({ currencyId }: Pick<Paid, 'currencyId'>) => currencyId || rialCurrencyId;

/** The transaction as the deal says it; an amount that nobody knows leaves it as it is. */
export const movementOfDeal = ({ amount, currencyId, date }: Paid, transaction: Transaction): Transaction =>
  readAmount(amount) > 0
    ? { ...transaction, mablagh: amount!, currencyId: currencyOf({ currencyId }), tarikh: date ?? transaction.tarikh }
    : transaction;

/** Of several purchases that became one, each keeps its own transaction: the first takes the difference. */
export function movementOfMerged(before: Paid, after: Paid, transaction: Transaction): Transaction {
  const isSameMoney = [before, after].every((paid) => currencyOf(paid) === currencyOf(transaction));
  const amount = readAmount(transaction.mablagh) + readAmount(after.amount) - readAmount(before.amount);
  return isSameMoney && amount > 0 ? { ...transaction, mablagh: amountText(amount) } : transaction;
}

/** What changed hands once the transaction was corrected; undefined when that says nothing new. */
function paidOfMovement(paid: Paid, before: Transaction, after: Transaction): Paid | undefined {
  const { mablagh, currencyId, tarikh } = after;
  const isSameMoney = mablagh === before.mablagh && currencyId === before.currencyId;
  if (isSameMoney && tarikh === before.tarikh) return;
  const date = tarikh !== before.tarikh ? tarikh : paid.date;
  return isSameMoney ? { ...paid, date } : { amount: mablagh, currencyId, date };
}

export function purchaseOfMovement(purchase: DaraeiKarbari, before: Transaction, after: Transaction): DaraeiKarbari {
  const paid = purchase.edghamShode.length === 0 && paidOfMovement(paidOfPurchase(purchase), before, after);
  if (!paid) return purchase;
  return { ...purchase, mablaghKharid: paid.amount, kharidCurrencyId: paid.currencyId, tarikhKharid: paid.date };
}

export function saleOfMovement(sale: DaraeiForoush, before: Transaction, after: Transaction): DaraeiForoush {
  const paid = paidOfMovement(paidOfSale(sale), before, after);
  if (!paid) return sale;
  return { ...sale, mablaghForoush: paid.amount, foroushCurrencyId: paid.currencyId, tarikhForoush: paid.date };
}
