// The words of a transaction that say what it was for.
import { normalizeForSearch } from '../search-text.ts';

/** Words of buying, paying and banking, of messages from banks, and the small words of Persian: they tell nothing. */
const emptyWords = new Set(
  `خرید پرداخت از به بابت برای مبلغ با در و یا را این آن بانک کارت انتقال واریز برداشت پایا ساتنا شعبه کد پیگیری تراکنش
  ریال تومان شماره حساب شبا iban موجودی کیف پول پیامک sms خودکار دستی ثبت بانکی دنگ`.split(/\s+/),
);

export const wordsOf = (text: string): readonly string[] =>
  normalizeForSearch(text)
    .split(/[^\p{L}\p{N}]+/u)
    .filter(Boolean);

/** Each once, without single letters, empty words and numbers. */
export function tokensOf(title: string | null, tags: readonly string[] = []): readonly string[] {
  const words = wordsOf([title ?? '', ...tags].join(' '));
  return [...new Set(words)].filter((word) => /^..+$/su.test(word) && !emptyWords.has(word) && !/^\d+$/.test(word));
}

/** A title as it is compared with others. */
export const normalizedTitle = (title: string | null): string =>
  normalizeForSearch(title ?? '')
    .replace(/\s+/g, ' ')
    .trim();
