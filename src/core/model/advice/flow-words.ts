// Not all that leaves an account is spent: some of it becomes an asset, some pays back what was borrowed. Where no record
// says so, the name of the category does.
import type { SpendNature } from '../enums.ts';
import { normalizePersianText } from '../search-text.ts';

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

export const isRentName = (text: string): boolean => /اجاره|[إا]يجار|\brent\b/i.test(text);
