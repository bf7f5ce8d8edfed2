// Which expenses are worth asking about: the largest of the last weeks, or the main ones while nothing is recorded.
import { type CurrencyRates, readAmount } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';

const days = 30;

export function biggestCategories(
  categories: readonly TransactionCategory[],
  transactions: readonly Transaction[],
  rates: CurrencyRates,
  now: number,
): readonly TransactionCategory[] {
  const since = now - days * 86_400_000;
  const spent = new Map<string, number>();
  for (const { transactionType, categoryId, tarikh, includeInReport, mablagh, currencyId } of transactions) {
    // A missing date fails here, and so does an unreadable one: Date.parse gives NaN, and NaN >
    // since is false.
    const counts = transactionType === 'hazine' && includeInReport && tarikh && Date.parse(tarikh) > since;
    if (!counts || !categoryId) continue;
    // Summed in the base currency, as amounts in different currencies could not be ranked against
    // each other.
    spent.set(categoryId, (spent.get(categoryId) ?? 0) + rates.toBase(currencyId, readAmount(mablagh)));
  }
  const spentOn = ({ id }: TransactionCategory) => spent.get(id) ?? 0;
  const biggest = categories
    .filter((category) => spentOn(category) > 0)
    .toSorted((one, other) => spentOn(other) - spentOn(one))
    .slice(0, 3);
  // One or two categories with spending are returned as they are, not filled up to three. Only
  // with none at all do the first six without a parent stand in, in the order given.
  return biggest.length > 0 ? biggest : categories.filter(({ parentId }) => !parentId).slice(0, 6);
}
