// "۵۰ دلار کتاب خریدم", "$20 for dinner": the dollars are what something cost, and nobody bought them.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import type { Reading } from './reading.ts';
import { formsOf } from './words/endings.ts';
import { wordSet } from './words/spelling.ts';

const purposes = wordSet('برای برا واسه بابت for');
const paid = /^(?:داد|پرداخت|خرج)|^(?:paid|spent)$/;
/** "۱۰۰ دلار برای سفر خریدم" are dollars all the same. */
const bought = /^(?:خرید|زد)(?:م|یم)$|^bought$|^اشتری(?:ت|نا)$/;

/** "بعت 100 دولار من دولارات السفر", "كم تسوى" */
const others = new Set(['sum', 'price', 'worthIt', 'sold']);

export function isForeignPrice({ amounts, words, heard }: Pick<Reading, 'amounts' | 'words' | 'heard'>): boolean {
  if (!amounts.some(({ rials }) => rials === null)) return false;
  if (heard.some(({ marks }) => marks.some((mark) => others.has(mark)))) return false;
  const said = words.flatMap(({ word }, at) => (amounts.some(({ from, to }) => at >= from && at < to) ? [] : [word]));
  const [isBought, isPaid] = [bought, paid].map((verb) => said.some((word) => verb.test(word)));
  if (isPaid && !isBought && said.some((word) => purposes.has(word))) return true;
  const things = (['hazine', 'daramad'] as const).flatMap((kind) => everydayThings(kind, said, formsOf));
  return things.some(({ at }) => !isBought || !purposes.has(said[at - 1] ?? ''));
}
