// The year in which something was built, as people write it: 93, 1393 or 2014.
import { toLatinDigits } from '../format.ts';
import { toJalali, type When } from '../jalali.ts';

/** Null for an empty text, undefined for what is no year. */
export function yearBuiltIn(text: string, today: When): number | null | undefined {
  const typed = toLatinDigits(text).trim();
  if (typed === '') return null;
  if (!/^\d{1,4}$/.test(typed)) return;
  const number = Number(typed);
  const isShort = number >= 1 && number <= 99;
  const year = isShort ? number + (number > toJalali(today).year % 100 ? 1300 : 1400) : number;
  const isYear = (year >= 1200 && year <= 1500) || (year >= 1800 && year <= 2150);
  return isYear ? year : undefined;
}
