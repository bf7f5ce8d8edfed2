// "مگه قبض گاز رو ندادیم؟", "پول ترجمه رو ندادن هنوز؟": whether something was not done is answered like whether it was.
import { type Word, wordsOf } from './words/spelling.ts';
import { verbOf } from './words/verbs.ts';

const deeds = new Set([
  'داد',
  'ریخت',
  'زد',
  'اومد',
  'گرفت',
  'خرید',
  'پرداخت',
  'رسید',
  'نشست',
  'فرستاد',
  'رفت',
  'شد',
  'کرد',
]);
const wonders = /[؟?]|مگ[هر]?\s|هنو/u;
/** "نداده", "نیومده", "نشده"; "نمیدن" is no deed yet. */
const not = /^ن(?!می)(?:ی(?=[اوآ]))?/u;

const isDenied = ({ word }: Word) => {
  const verb = verbOf(word);
  return verb?.isNot === true && deeds.has(verb.verb);
};

/** Undefined where nothing is denied. */
function undenied(text: string): string | undefined {
  const said = wordsOf(text)
    .filter(isDenied)
    .reduceRight((rest, { from, to }) => {
      const typed = rest.slice(from, to);
      return not.test(typed) ? rest.slice(0, from) + typed.replace(not, '') + rest.slice(to) : rest;
    }, text);
  return said === text ? undefined : said;
}

/** The same asked the other way round; undefined where nothing is denied, or nobody asks. */
export function affirmed(text: string): string | undefined {
  const said = wonders.test(text) ? undenied(text) : undefined;
  return said && (/[؟?]/.test(said) ? said : `${said}؟`);
}

const howLong =
  /(?:^|\s)(?:(?:چند?|چقدر?|خیلی|کلی)\s?(?:وقته|وقتیه|وقت است|روزه|روز است|ماهه|ماه است|هفته[\u200c ]?(?:است|س)|هفتس|ساله)|از کی)(?=\s)/u;
/** "چند وقته سینما نرفتیم", "از کی آرایشگاه نرفتم": when it was done last. */
export function askedAsLast(text: string): string | undefined {
  const done = howLong.test(text) ? undenied(text.replace(howLong, ' ')) : undefined;
  return done && `آخرین بار کی ${done.trim()}`;
}

/** "چرا" says yes to who asked whether it was not so. */
export const answeredToNo = (answer: string): string => answer.replace(/^بله،/u, 'چرا،');
