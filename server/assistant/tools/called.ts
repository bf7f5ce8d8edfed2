// What a payment is called once it is written down: what was bought or done, and for whom. The shop, whose card it was and "that one"
// stay in the sentence, unless nothing else was said.
import type { Reading } from '../reading.ts';
import { isAnd } from '../words/numbers.ts';
import { isGivenName, isRelative } from '../words/people.ts';
import { listed, wordsOf } from '../words/spelling.ts';
import { craft, institution, isPerson, occasions, shop, startsThing } from './title-runs.ts';

const nearby = listed('سر سرکوچه کوچه محل محله بغل خیابان خیابون نزدیک');
const clinics = listed('آزمایشگاه درمانگاه داروخانه بیمارستان کلینیک تعمیرگاه');
const reasons = listed('برای برا واسه بابت');
const links = listed('از با تا به برای برا واسه بابت');
/** "اجاره مغازه" is no purchase in a shop. */
const dues = listed('اجاره کرایه رهن قبض شارژ بیمه مالیات تعمیر حقوق');

/** How many words name a shop there: two in "میوه فروشی". */
function shopAt(words: readonly string[], at: number): number {
  const [first = '', second = ''] = words.slice(at, at + 2);
  if (shop.test(first)) return 1;
  return second && !shop.test(second) && shop.test(first + second) ? 2 : 0;
}

/** Of "سوپری سر کوچه و شیر و ماست", "دارو پارسا داروخونه" and "آزمایش خون به آزمایشگاه" what was bought. */
export function withoutShop({ words, amounts, text }: Reading, title: string): string {
  const own = wordsOf(title);
  const said = own.map(({ word }) => word);
  const isThing = (at: number) =>
    at < said.length && !isAnd(said[at]!) && !dues.has(said[at]!) && startsThing(said.slice(at));
  const isBesidePrice = (at: number) =>
    amounts.some(({ from, to }) => words[from - 1]?.word === said[at - 1] && words[to]?.word === said[at]);

  let start = shopAt(said, 0);
  const isNamed = /^(?:فروشگاه|هایپر)$/.test(said[0] ?? '');
  while (
    start > 0 &&
    !isThing(start) &&
    (nearby.has(said[start]!) || isAnd(said[start] ?? '') || (isNamed && start < 3))
  )
    start++;
  // "تعمیرگاه بابت لنت"
  const isPayee = start > 0 || clinics.has(said[0]!) || institution.test(said[0] ?? '') || craft.test(said[0] ?? '');
  const reason = Math.max(start, 1);
  if (isPayee && reasons.has(said[reason] ?? '') && isThing(reason + 1)) start = reason + 1;
  // "افق کوروش ۱ و ۱۵۰ ماست و پنیر": whatever stands before the price of a list is where it comes from.
  const list = said.findIndex((_, at) => at > 0 && isBesidePrice(at) && isThing(at) && said.slice(at).some(isAnd));
  if (list > 0 && !startsThing(said.slice(0, list)) && !said.slice(0, list).every(isPerson)) start = list;
  if (start > 0 && isThing(start)) return title.slice(own[start]!.from);

  const isTypedBeside = (at: number) => text.includes(title.slice(own[at - 1]!.from, own[at]!.to));
  const end = said.findIndex((word, at) => {
    if (at === 0 || (shopAt(said, at) === 0 && !clinics.has(word))) return false;
    const isLast = said.slice(at + (shopAt(said, at) || 1)).every((next) => nearby.has(next));
    return isLast && (said[at - 1] === 'به' ? at > 1 : !links.has(said[at - 1]!) && !isTypedBeside(at));
  });
  if (end < 0 || !startsThing(said)) return title;
  return title.slice(0, own[said[end - 1] === 'به' ? end - 2 : end - 1]!.to);
}

const ofBody =
  /(?<=(?:^|\s)(?:فشار خون|[آا]زمایش خون|فشار|قند|چربی|قلب|معده|چشم|دندون|دندان|زانو|کمر|گوش))(?:ها)?(?:\u200cام|م)(?=$|\s)/gu;
/** "قرص فشارم" are pills for everybody, and "ویرایش اون کتاب" is the work itself. */
export const withoutOwner = (title: string): string =>
  title.replace(ofBody, '').replace(/(?<!\p{L})(?:اون|این)\s(?=\p{L})/gu, '');

const handed = /(?<!\p{L})(?:داد|ریخت|زد|فرستاد|واریز کرد)(?:ن|ند|ه)?(?!\p{L})/u;

/** "مامانم ۱ تومن داد واسه تولد پارسا": who gave it belongs to a present. */
export function presentOf({ words, text }: Reading, title: string): string {
  const [giver] = words;
  const own = wordsOf(title);
  if (!giver || !isRelative(giver.word) || isGivenName(giver.word) || !handed.test(text)) return title;
  const from = own.findIndex(({ word }) => word !== giver.word && !links.has(word));
  const whom = own.slice(from).map(({ word }) => word);
  const isForSomebody = whom.every((word) => isPerson(word) || occasions.has(word) || isAnd(word) || word === 'ها');
  if (from < 0 || !isForSomebody) return title;
  return `هدیه‌ی ${text.slice(giver.from, giver.to)} برای ${title.slice(own[from]!.from)}`;
}
