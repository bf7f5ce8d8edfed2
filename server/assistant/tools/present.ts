// "یه عروسک کادو خریدم", "برای تولد دوستم روسری خریدم": a present is filed with presents, whatever it is.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import type { Reading } from '../reading.ts';
import { isRelative } from '../words/people.ts';
import { listed } from '../words/spelling.ts';
import { readingsOf } from './title-runs.ts';

/**
 * Decides whether something bought is to be filed as a present, from the words of the sentence and
 * the everyday things in its title. A present word settles it at once. Otherwise the title must
 * name a known thing, none of the kinds that nobody gives away, and the sentence an occasion for
 * it.
 */
const presents = listed('کادو کادوی کادوئه هدیه هدیه‌س نذری نذر سوغاتی چشم‌روشنی چشمروشنی پاگشا gift present');
const forWhat = listed('برای واسه برا بابت for');
const birthdays = listed('تولد ولنتاین زایمان سیسمونی سالگرد birthday');
/** Who is invited buys clothes for it, too. */
const parties = listed('عروسی عقد نامزدی جشن مهمونی مهمانی پاتختی خونه‌نویی');
const honoured = listed('مادر پدر معلم زن مرد پرستار دختر');
/** Nobody gives these away. */
const used = new Set(['تاکسی', 'بنزین', 'رستوران', 'اجاره', 'پزشک', 'دارو', 'سفر', 'رفتوآمد', 'مترو', 'قبض']);
const worn = new Set(['پوشاک', 'آرایش']);

export function isPresent({ words }: Reading, title: string): boolean {
  const own = words.map(({ word }) => word);
  if (own.some((word) => presents.has(word))) return true;
  const kinds = everydayThings('hazine', title.split(/\s+/), readingsOf).map(({ row }) => row.names[0]!);
  if (kinds.length === 0 || kinds.some((kind) => used.has(kind))) return false;
  // The occasion counts at the start or up to two words behind a "for", so "برای جشن تولد" still
  // finds تولد at 2 with برای at 0.
  const isFor = (at: number) => at === 0 || [1, 2].some((back) => forWhat.has(own[at - back] ?? ''));
  const isOf = (names: ReadonlySet<string>) => own.some((word, at) => names.has(word) && isFor(at));
  const isDay = own.some((word, at) => word === 'روز' && honoured.has(own[at + 1] ?? ''));
  const isForSomebody = own.some((word, at) => parties.has(own[at - 1] ?? '') && isRelative(word));
  // A party also needs a relative named right behind it, and something besides what is worn.
  return isDay || isOf(birthdays) || (isOf(parties) && isForSomebody && !kinds.every((kind) => worn.has(kind)));
}
