// "مسافر گوشیش جا مونده بود بردم دم خونش ۲۰۰ شیرینی داد": people leave out the commas. A clause ends with its verb, and with what is
// said behind that: where to, from where and for how much.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import type { Reading } from './reading.ts';
import { isAnd } from './words/numbers.ts';
import { isRelative } from './words/people.ts';
import { wordSet } from './words/spelling.ts';
import { verbOf } from './words/verbs.ts';

const leading = wordSet(
  'به از تو توی رو روی با واسه برای برا دست دستم دم بابت پیش سر تا بهش بهم بهمون براش برام براشون',
);
/** Whole by themselves: "داد بهم". */
const pronouns = wordSet('دستم بهش بهم بهمون براش برام براشون');
/** "خراب شده بود" is one verb. */
const helping = new Set(['بود', 'شد', 'کرد', 'داشت']);
const going = new Set(['رفت', 'برد']);
/** "گوشت چرخ کرده", "یه بسته نمک": no deeds. */
const participle = /[^ن]ده$|^بسته$|^تازه$/;

/** The clauses of a text, each as it was typed. */
export function clausesOf({ text, words, amounts, counts, pieces, times }: Reading): readonly string[] {
  const placed = [...amounts, ...counts, ...pieces, ...times];
  const endAt = (at: number) => Math.max(at + 1, ...placed.filter(({ from }) => from === at).map(({ to }) => to));
  const figureAt = (at: number) => [...amounts, ...counts].some(({ from }) => from === at);
  const verbAt = (at: number) => verbOf(words[at]?.word ?? '');
  const isHelping = (at: number) => helping.has(verbAt(at)?.verb ?? '');
  const isVerb = (at: number) =>
    verbAt(at) !== undefined &&
    !pieces.some(({ from, to }) => at >= from && at < to) &&
    (!participle.test(words[at]!.word) || isHelping(at + 1) || at === words.length - 1);
  /** "از حساب خرج خانه" */
  const nameAt = (at: number) =>
    /^(?:حساب|کارت)$/.test(words[at]!.word) && pieces.some(({ from }) => from === at + 1) ? at + 1 : at;
  const clauses: string[] = [];
  let start = 0;
  const close = (end: number) => {
    clauses.push(text.slice(words[start]!.from, words[end - 1]!.to));
    start = end;
  };
  for (let at = 0; at < words.length; ) {
    if (!isVerb(at)) {
      at++;
      continue;
    }
    const isGoing = going.has(verbAt(at)?.verb ?? '');
    at++;
    while (isHelping(at)) at++;
    // "رفتم خونه مامانم", "بردمش دندون پزشکی"
    const isObject = /.{2}(?:مو|شو)$/.test(words[at]?.word ?? '') || /^(?:رو|را)$/.test(words[at + 1]?.word ?? '');
    if (
      isGoing &&
      !isObject &&
      words[at]?.word !== 'سر' &&
      at < words.length &&
      !isVerb(at) &&
      !figureAt(at) &&
      !isAnd(words[at]!.word)
    ) {
      const ahead = words.slice(at, at + 3).map(({ word }) => word);
      const place = everydayThings('hazine', ahead).find((thing) => thing.at === 0);
      at = Math.max(endAt(at), at + (place?.length ?? 1));
      if (isRelative(words[at]?.word ?? '')) at++;
    }
    for (;;) {
      // "کنسلش کردم ۴۳۲ برگشت" tells of it with the next verb.
      if (at < words.length && figureAt(at) && verbAt(endAt(at))?.verb !== 'برگشت') at = endAt(at);
      else if (pronouns.has(words[at]?.word ?? '')) at++;
      else if (leading.has(words[at]?.word ?? '') && at + 1 < words.length && !isVerb(at + 1))
        at = endAt(nameAt(at + 1));
      else break;
    }
    close(at);
  }
  if (start >= words.length) return clauses;
  // "ریختن ۶ تومن صادرات", but "فقط چایی ۱۶۵"
  const rest = Array.from({ length: words.length - start }, (_, index) => start + index);
  const last = rest.some(figureAt) ? undefined : clauses.pop();
  const tail = text.slice(words[start]!.from, words.at(-1)!.to);
  return [...clauses, last === undefined ? tail : `${last} ${tail}`];
}
