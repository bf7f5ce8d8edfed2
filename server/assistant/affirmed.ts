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

/** The same asked the other way round; undefined where nothing is denied, or nobody asks. */
export function affirmed(text: string): string | undefined {
  const denied = wordsOf(text).filter(isDenied);
  if (denied.length === 0 || !wonders.test(text)) return;
  const said = denied.reduceRight((rest, { from, to }) => {
    const typed = rest.slice(from, to);
    return not.test(typed) ? rest.slice(0, from) + typed.replace(not, '') + rest.slice(to) : rest;
  }, text);
  if (said === text) return;
  return /[؟?]/.test(said) ? said : `${said}؟`;
}

/** "چرا" says yes to who asked whether it was not so. */
export const answeredToNo = (answer: string): string => answer.replace(/^بله،/u, 'چرا،');
