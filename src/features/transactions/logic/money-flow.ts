// Not all that leaves an account is spent: some of it becomes an asset, some pays back what was borrowed. The words of
// a transaction tell which.
import type { NatureBucket, SpendNature } from '#core/model/enums.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { normalizePersianText } from '#core/model/search-text.ts';
import { type AmountOf, isOfMetric } from './totals.ts';

/** The first kind with one of its words in the text counts. */
const keywords: readonly (readonly [SpendNature, readonly string[]])[] = [
  ['dueStream', ['قسط', 'اقساط', 'چک', 'شارژ ساختمان', 'اشتراک']],
  ['debtMove', ['قرض', 'وام', 'بدهی', 'تسویه', 'پس دادن', 'بازپرداخت', 'دین', 'طلب']],
  [
    'assetMove',
    [
      ...['سرمایه', 'سرمایه‌گذاری', 'سرمایهگذاری', 'طلا', 'طلای', 'سکه', 'شمش', 'دلار', 'ارز', 'یورو', 'درهم'],
      ...['ملک', 'زمین', 'سهام', 'بورس', 'صندوق', 'رمزارز', 'بیت‌کوین', 'تتر', 'کریپتو'],
      ...['پس‌انداز', 'پسانداز', 'سپرده', 'دارایی'],
    ],
  ],
];

/** Whole words, also in the plural that some type on to them: "کوچک" is no cheque, "قسطهای" are installments. */
const patterns = keywords.map(([nature, words]) => {
  const choice = words.map(normalizePersianText).join('|');
  return [nature, new RegExp(`(?:^| )(?:${choice})(?:های?)?(?: |$)`)] as const;
});

export function moneyFlowKindOf(text: string): SpendNature {
  const words = normalizePersianText(text);
  return patterns.find(([, pattern]) => pattern.test(words))?.[0] ?? 'consumption';
}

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
