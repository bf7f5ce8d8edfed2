// A goal in money loses ground when prices rise. By what it is for, this says which asset keeps up with it.

import type { PriceOf, Unit } from '#core/model/goals/units.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import { roundAway } from '#core/model/round.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';

export type PegReason = 'debt' | 'crypto' | 'gold' | 'imported' | 'longHorizon' | 'shortHorizon';

export interface Peg {
  readonly reason: PegReason;
  /** Names the type of asset; null: it is better left in money. */
  readonly code: string | null;
}

const dollar = 'usd_market';
const gold = 'gold_18k';

interface Topic extends Peg {
  readonly words: readonly string[];
}

const topics: readonly Topic[] = [
  {
    reason: 'debt',
    code: null,
    words: ['قسط', 'وام', 'بدهی', 'قرض', 'چک', 'مالیات', 'جریمه', 'خلافی', 'بیمه', 'اجاره', 'شارژ', 'قبض'],
  },
  {
    reason: 'crypto',
    code: 'usdt_nobitex',
    words: ['تتر', 'کریپتو', 'بیت کوین', 'بیت‌کوین', 'ارز دیجیتال', 'اتریوم', 'رمزارز'],
  },
  {
    reason: 'gold',
    code: gold,
    words: [
      ...['طلا', 'جهیزیه', 'حلقه', 'انگشتر', 'مهریه', 'سکه', 'گوشواره', 'دستبند', 'آب رفتن'],
      ...['پس‌انداز بلندمدت', 'صندوق اضطراری', 'روز مبادا'],
    ],
  },
  {
    reason: 'imported',
    code: dollar,
    words: [
      ...['گوشی', 'موبایل', 'لپ‌تاپ', 'لپ تاپ', 'کامپیوتر', 'کنسول', 'پلی استیشن', 'پلی‌استیشن', 'ایکس باکس', 'دوربین'],
      ...['هدفون', 'ساعت هوشمند', 'تبلت', 'آیفون', 'آیپد', 'مک بوک', 'مک‌بوک', 'یخچال', 'لباسشویی', 'تلویزیون'],
      ...['ال جی', 'سامسونگ', 'سفر', 'ویزا', 'بلیت', 'بلیط', 'تور', 'شهریه', 'دانشگاه', 'اپل'],
    ],
  },
];

const shortHorizonMonths = 18;

/** @param text its title and notes */
export function pegFor(text: string, deadline: Date | null, today: Date): Peg {
  const said = normalizeForSearch(text);
  const topic = topics.find(({ words }) => words.some((word) => said.includes(normalizeForSearch(word))));
  if (topic) return { reason: topic.reason, code: topic.code };
  const horizon = new Date(today.getFullYear(), today.getMonth() + shortHorizonMonths, today.getDate() + 1);
  return deadline && deadline >= horizon
    ? { reason: 'longHorizon', code: gold }
    : { reason: 'shortHorizon', code: dollar };
}

/** The same worth counted in another unit; undefined when nobody knows a price. */
export function amountInUnit(
  amount: string,
  from: Unit,
  to: Unit,
  priceOf: PriceOf,
  decimals: number,
): string | undefined {
  const [own, other] = [priceOf(from), priceOf(to)];
  if (!own || !other) return;
  return amountText(roundAway((readAmount(amount) * own.rials) / other.rials, decimals));
}
