// "دیجی‌کالا پول کفشو پس داد", "بیمه ۶۰۰ از پول آزمایش رو برگردوند": money that had been paid for something came back, and no loan.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { formsOf } from './words/endings.ts';
import { type Word, wordsOf } from './words/spelling.ts';

const refund =
  /(?:^|\s)پول\s((?:(?!رو\s|را\s|پس\s|برگردو)\S+\s){1,3}?)(?:رو\s|را\s)?(?:پس\s(?:داد|فرستاد|ریخت)(?:ن|ند)?|برگردوند(?:ن|ند)?|برگرداند(?:ند)?)(?!\p{L})/u;

/** What it had been paid for, as it was typed and as it is read. */
export function refundedIn(text: string): { readonly typed: string; readonly words: readonly Word[] } | undefined {
  const [, typed = ''] = refund.exec(text) ?? [];
  const words = wordsOf(typed);
  const own = words.map(({ word }) => word);
  return everydayThings('hazine', own, formsOf).length > 0 ? { typed, words } : undefined;
}
