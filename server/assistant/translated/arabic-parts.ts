// The words of an Arabic text, and what is written together with one: small words before it, and whose it is behind.
import { isGivenName } from '../words/people.ts';
import { spelled, type Word, wordsOfArabic } from '../words/spelling.ts';

export type Start = 'and' | 'in' | 'for' | 'on' | 'this' | 'with this' | 'the' | 'like' | 'what';
/** Written together with the next word. */
export const starts: readonly (readonly [letters: string, says: Start])[] = [
  // "الفلوس البالبنك"
  ['البال', 'in'],
  // "بهالمصروف"
  ['بهال', 'with this'],
  ['هال', 'this'],
  ['عال', 'on'],
  ['بال', 'in'],
  ['لل', 'for'],
  ['ال', 'the'],
  ['و', 'and'],
  ['ف', 'and'],
  ['ب', 'in'],
  ['ل', 'for'],
  ['ع', 'on'],
  ['ک', 'like'],
  // "شباقي" is "شنو باقي".
  ['ش', 'what'],
];
/** With the article behind them these are taken off whatever follows: "عالعلاج". */
export const surely = /^(?:و?(?:لل|عال|بال|هال)|وال)(?=\p{L}{3})/u;
export const owners: readonly (readonly [RegExp, string])[] = [
  [/ن[اه]$/, 'مون'],
  [/(?:ها|هن|ه)$/, 'ش'],
  [/هم$/, 'شون'],
  [/(?:کم|ک)$/, 'ت'],
  [/ی$/, 'م'],
];

/** "على" is "on" and "علي" somebody; "إلى" is "to" and "اللي" "which": they are spelled alike. */
const alike: readonly (readonly [RegExp, string])[] = [
  [/^على$/, spelled('لأجل')],
  // "فئة" is a category, and "فيه" in it.
  [/^(?:ال)?فئة$/, spelled('صنف')],
  [/^(?:ال)?فئات$/, spelled('أصناف')],
  // "البقالة" is the grocer's, and "بقاله" what he has left.
  [/^(?:ال)?بقالة$|^ال?بقاله$/, spelled('سوبرماركت')],
  [/^وعلى$/, spelled('ولأجل')],
  [/^[إا]لى$/, spelled('لغاية')],
  [/^و[إا]لى$/, spelled('ولغاية')],
];
/** "الكارت مال البيت" is "كارت البيت", "الشيك مال رضا" "شيك رضا". */
const ofThat = new Set(['مال', 'مالت', 'مالة', 'تبع'].map(spelled));
const isJoining = (all: readonly Word[], at: number) =>
  ofThat.has(all[at]!.word) &&
  /^(?:و?[بعفه]?ال(?!ف$)|و?لل)/.test(all[at - 1]?.word ?? '') &&
  (/^ال/.test(all[at + 1]?.word ?? '') || isGivenName(all[at + 1]?.word ?? ''));

export const wordsOf = (text: string): readonly Word[] =>
  wordsOfArabic(text)
    .filter((_, at, all) => !isJoining(all, at))
    .map((one) => {
      const typed = text.slice(one.from, one.to);
      return { ...one, word: alike.find(([form]) => form.test(typed))?.[1] ?? one.word };
    });

/** "ذكرني بدفع الإيجار" is to remind of "دفع الإيجار". */
export const remindedOf = (what: string, text: string): string =>
  /(?:ذ[كک]|نبه|فطن|ف[كک]ر)\S*(?:ن[يی]|ر[يی]|رنا)\s/u.test(text)
    ? what.replace(/^ب(?=ال|ا(?:\p{L}ت|تص|تف)|(?!ا|عد|[كک]ر|[يی]وم)\p{L}{3})/u, '')
    : what;
