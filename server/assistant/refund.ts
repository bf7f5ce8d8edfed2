// "دیجی‌کالا پول کفشو پس داد", "بیمه ۶۰۰ از پول آزمایش رو برگردوند", "پول لباسو پس گرفتم": money that had been paid for something came back, and no loan.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { formsOf } from './words/endings.ts';
import { type Word, wordsOf } from './words/spelling.ts';

const refund =
  /(?:^|\s)پول\s((?:(?!رو\s|را\s|پس\s|برگردو)\S+\s){1,3}?)(?:رو\s|را\s)?(?:پس\s(?:(?:داد|فرستاد|ریخت)(?:ن|ند)?|گرفت(?:م|یم))|برگردوند(?:ن|ند)?|برگرداند(?:ند)?)(?!\p{L})/u;

/** "قلک هستی رو شکستیم، ۸۰۰ بود": what was in it came in. */
export const isBrokenOpen = (text: string): boolean =>
  /(?<!\p{L})قلک.*(?:شکست|شکوند|باز کرد)(?:م|یم)(?!\p{L})/u.test(text);

const cancelled =
  /^(.+?)\s(?:(?:رو|را)\s)?(?:کنسل|لغو|مرجوع)\s(?:کرد|شد)\S*[\s،]+(?:و\s)?پول\S*\s(?:(?:رو|را)\s)?(?:پس\s(?:داد|ریخت|فرستاد|گرفت)|برگر)/u;
/** "کلاس زبان هستی رو کنسل کردیم، پولشو پس دادن": nobody had borrowed it. */
export const isCancelled = (text: string): boolean => cancelled.test(text);

/** What it had been paid for, as it was typed and as it is read. */
export function refundedIn(text: string): { readonly typed: string; readonly words: readonly Word[] } | undefined {
  const [, typed = ''] = refund.exec(text) ?? cancelled.exec(text) ?? [];
  const words = wordsOf(typed);
  const own = words.map(({ word }) => word);
  return everydayThings('hazine', own, formsOf).length > 0 ? { typed, words } : undefined;
}
