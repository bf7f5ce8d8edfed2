// Where the ear cut a time too short or too long, or heard none: what belongs to it, and what to a thing.
import { toLatinDigits } from '#core/model/format.ts';
import { type Mark, type Meant, unmarked } from './form.ts';
import type { Listener } from './listener.ts';
import { withoutUnitAsked } from './referring-words.ts';
import type { Names } from './slots/names.ts';
import { comparable } from './slots/same-things.ts';
import { plainWords } from './slots/time-said.ts';
import { isTime, tellsTime } from './slots/when.ts';

const plain = (said: string): string => plainWords(toLatinDigits(said));
const wordsIn = (text: string): readonly string[] => text.match(/[\p{L}\p{M}\p{N}\u200c]+/gu) ?? [];

/** "زمستونی" are warm clothes. */
const isOwnTime = (word: string): boolean => /^(?:[MS]\d+|year@-?\d+)$/.test(plain(word)) && !word.endsWith('ی');
/** Seasons, years and feasts are no other words, as "may" is. */
const isClear = (word: string): boolean =>
  /^(?:S\d+|year@-?\d+|F(?!7-1$).+|weekend|D-\d+|this year)$/.test(plain(word));
/** School begins on a day, too. */
const isSchool = (word: string): boolean => plain(word.replace(/\u200c?ی$/u, '')) === 'F7-1';
const isOfLength = (word: string): boolean => /^(?:\d+|this|past|or|for|sofar|day|week|month|year)$/.test(plain(word));
const isRate = (word: string): boolean =>
  /^(?:ال)?(?:یومی|یومیه|شهری|اسبوعی|سنوی|روزانه|ماهانه|ماهیانه|هفتگی|سالانه|سالیانه|daily|monthly|weekly|yearly|annual)$/u.test(
    comparable(word),
  );
const asRate = (word: string): Mark => ({ slot: 'per', said: word.replace(/^ال/u, '') });

/** "حقوق آذر" is the wage, in Azar. */
function ofThing({ slot, said }: Mark, names: Names): readonly Mark[] | undefined {
  const [, thing, last = ''] = /^(.+) (\S+)$/u.exec(said) ?? [];
  if (!thing || !isOwnTime(last) || names.titles(said).length > 0) return;
  return [
    { slot, said: thing },
    { slot: 'when', said: last },
  ];
}

/** School begins on a day, but "المدرسة هذا الشهر" are its fees. */
const tellsTimeAlone = (word: string): boolean =>
  tellsTime(word) && !isSchool(word.replace(/^ال/u, '')) && !isSchool(word);

/** "The summer holiday" was a journey, and "شهریه‌ی مدرسه" no day. */
function ofTime({ slot, said }: Mark, names: Names): readonly Mark[] | undefined {
  // "كم صرفت في المطعم هذا الأسبوع"
  const [, thing = '', rest = ''] = /^(\S+) (.+)$/u.exec(said) ?? [];
  if (rest && isTime(rest) && !tellsTimeAlone(thing) && names.firstThing(thing) !== undefined)
    return [
      { slot: 'what', said: thing },
      { slot, said: rest },
    ];
  const [, time, last = ''] = /^(.+) (\S+)$/u.exec(said) ?? [];
  if (!time) return;
  if (said.split(' ').some(isSchool) && names.titles(said).length > 0) return [{ slot: 'what', said }];
  if (isTime(said) || !isTime(time) || names.firstThing(last) === undefined) return;
  return [
    { slot, said: time },
    { slot: 'what', said: last },
  ];
}

/** "The last two" of "the last two or three months". */
function inFull({ slot, said }: Mark, text: string): Mark {
  const behind = wordsIn(text.split(said)[1] ?? '');
  const end = behind.findIndex((word) => !isOfLength(word));
  const whole = [said, ...behind.slice(0, end < 0 ? undefined : end)].join(' ');
  return { slot, said: /\d$/.test(plain(said)) && isTime(whole) ? whole : said };
}

const longest = 5;
/** "این دو سه ماه", "العيد" */
function timeIn(unheard: string): string | undefined {
  const words = wordsIn(unheard);
  const runs = [longest, 4, 3, 2].flatMap((length) =>
    words.flatMap((_, at) => (at + length <= words.length ? [words.slice(at, at + length)] : [])),
  );
  const stretch = runs.find((run) => run.every(isOfLength) && isTime(run.join(' ')));
  return stretch?.join(' ') ?? words.find((word) => isClear(word) && isTime(word));
}

export function timesApart({ names }: Listener, text: string, { form, marks }: Meant): readonly Mark[] {
  const has = (...slots: readonly Mark['slot'][]) => marks.some(({ slot }) => slots.includes(slot));
  const isDated = has('when', 'due');
  const apart = marks.flatMap((mark): readonly Mark[] => {
    const { slot, said } = mark;
    if (slot === 'what') return (!isDated && ofThing(mark, names)) || [mark];
    const [first = ''] = said.split(' ');
    // "المصروف اليومي"
    if ((slot === 'when' || slot === 'per') && isRate(first)) return [asRate(first)];
    if (slot !== 'when') return [mark];
    // "أكتر" is no October.
    if (plain(said) === '') return [];
    // "ما هو اليوم الذي صرفنا فيه أكثر" asks which day it was.
    if (form === 'spent.day' && comparable(said) === 'الیوم') return [];
    return (!has('what') && ofTime(mark, names)) || [inFull(mark, text)];
  });
  if (isDated || has('per') || !/^(?:(?:spent|earned|saved|asset)\.|loan\.paid_count$)/.test(form)) return apart;
  const unheard = withoutUnitAsked(unmarked(text, marks));
  const rate = form === 'spent.rate' ? wordsIn(unheard).find(isRate) : undefined;
  if (rate) return [...apart, asRate(rate)];
  const time = apart.some(({ slot }) => slot === 'when') ? undefined : timeIn(unheard);
  return time ? [...apart, { slot: 'when', said: time }] : apart;
}
