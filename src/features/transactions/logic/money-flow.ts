// Not all that leaves an account is spent: some of it becomes an asset, some pays back what was borrowed. The words of
// a transaction tell which.
import { moneyFlowKindOf } from '#core/model/advice/flow-words.ts';
import type { NatureBucket, SpendNature } from '#core/model/enums.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { type AmountOf, isOfMetric } from './totals.ts';

export type CategoryNameOf = (categoryId: string | null) => string;

/** @param categoryName an empty text where there is none */
export const natureOf = ({ categoryId, description, tags }: Transaction, categoryName: CategoryNameOf): SpendNature =>
  moneyFlowKindOf([categoryName(categoryId), description ?? '', ...tags].join(' '));

const buckets: Readonly<Record<SpendNature, NatureBucket>> = {
  consumption: 'consumption',
  assetMove: 'assetMove',
  debtMove: 'debtStream',
  dueStream: 'debtStream',
  passThrough: 'passThrough',
  spike: 'passThrough',
};

/** Into what the expenses among these transactions went. */
export function moneyMixOf(
  transactions: readonly Transaction[],
  amountOf: AmountOf,
  categoryName: CategoryNameOf,
): Readonly<Record<NatureBucket, number>> {
  const mix = { consumption: 0, assetMove: 0, debtStream: 0, passThrough: 0 };
  for (const transaction of transactions) {
    if (isOfMetric(transaction, 'expense')) {
      mix[buckets[natureOf(transaction, categoryName)]] += Math.max(amountOf(transaction), 0);
    }
  }
  return mix;
}
