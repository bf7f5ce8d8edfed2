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

/** Seasons, years and feasts are no other words, as "may" is. */
const isClear = (word: string): boolean =>
  /^(?:S\d+|M\d+ month|month M\d+|year@-?\d+|F(?!7-1$).+|weekend|D-\d+|this year)$/.test(plain(word));
/** School begins on a day, too. */
const isSchool = (word: string): boolean => plain(word.replace(/\u200c?ی$/u, '')) === 'F7-1';
const isOfLength = (word: string): boolean => /^(?:\d+|this|past|or|for|sofar|day|week|month|year)$/.test(plain(word));
const rates =
  /^(?:ال)?(?:یومی|یومیه|شهری|اسبوعی|سنوی|روزانه|ماهانه|ماهیانه|هفتگی|سالانه|سالیانه|daily|monthly|weekly|yearly|annual)$/u;
/** "روزانه", "كل يوم" */
const isRate = (said: string): boolean =>
  rates.test(comparable(said)) || /^every (?:day|week|month|year)$/.test(plain(said));
/** Each two of them first, then each by itself. */
const withPairs = (words: readonly string[]): readonly string[] => [
  ...words.slice(1).map((word, at) => `${words[at]} ${word}`),
  ...words,
];
const asRate = (word: string): Mark => ({ slot: 'per', said: word.replace(/^ال/u, '') });

/** School begins on a day, but "المدرسة هذا الشهر" are its fees. */
const tellsTimeAlone = (word: string): boolean =>
  tellsTime(word) && !isSchool(word.replace(/^ال/u, '')) && !isSchool(word);

/** "The summer holiday" was a journey, and "شهریه‌ی مدرسه" no day. */
function ofTime({ slot, said }: Mark, names: Names): readonly Mark[] | undefined {
  // "كم صرفت في المطعم هذا الأسبوع"
  const [, thing = '', rest = ''] = /^((?:(?:my|our|the) )?\S+) (.+)$/iu.exec(said) ?? [];
  if (rest && isTime(rest) && !tellsTimeAlone(thing) && names.firstThing(thing) !== undefined)
    return [
      { slot: /^وال/.test(thing) ? 'what2' : 'what', said: thing },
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
  // "در مدت مشابه سال گذشته"
  const before = wordsIn(text.split(said)[0]!).slice(-2).join(' ');
  if (plain(before) === 'until moment') return { slot, said: `${before} ${said}` };
  const behind = wordsIn(text.split(said)[1] ?? '');
  const end = behind.findIndex((word) => !isOfLength(word));
  const whole = [said, ...behind.slice(0, end < 0 ? undefined : end)].join(' ');
  return { slot, said: /\d$/.test(plain(said)) && isTime(whole) ? whole : said };
}

/** "Total for the week?", "والسنة كلها شكد؟" */
const running =
  /(?<!\p{L})(?:(?:the|کل) |و?ه?ال)(?:(?:whole|entire) )?(?:week|month|year|هفته|ماه|سال|أسبوع|اسبوع|شهر|سنة)(?!\p{L})/iu;
const longest = 5;
/** "این دو سه ماه", "العيد" */
function timeIn(unheard: string): string | undefined {
  const words = wordsIn(unheard);
  const runs = [longest, 4, 3, 2].flatMap((length) =>
    words.flatMap((_, at) => (at + length <= words.length ? [words.slice(at, at + length)] : [])),
  );
  const stretch = runs.find((run) => run.every(isOfLength) && isTime(run.join(' ')));
  return (
    stretch?.join(' ') ?? withPairs(words).find((one) => isClear(one) && isTime(one)) ?? running.exec(unheard)?.[0]
  );
}

const aYear = /^(?:this |past )*year(?:@-?\d+)?(?: (?:past|ago|this))*$|^(?:this )?[YS]\d+$/;
const isOfOneTime =
  /^(?:spent\.(?:sum|count|rate|list|top|largest|smallest|day|months|share)|thing\.(?:last|when|paid)|earned\.(?:sum|last|list|months|came)|saved\.sum|month\.review)$/;

/** "من دخل آذر بعد المصاريف": the last word belongs to what follows. */
function ended(mark: Mark, text: string): Mark {
  const said = mark.said.replace(/(?<=\S)\s(?:بعد|قبل|after|before)$/iu, '');
  const isCut = mark.slot === 'when' && /^[MS]\d+$/.test(plain(said)) && /^\s+\S/.test(text.split(mark.said)[1] ?? '');
  return isCut ? { ...mark, said } : mark;
}

export function timesApart({ names }: Listener, text: string, { form, marks }: Meant): readonly Mark[] {
  const has = (...slots: readonly Mark['slot'][]) => marks.some(({ slot }) => slots.includes(slot));
  const isDated = has('when', 'due');
  const [against, more] = marks.filter(({ slot }) => slot === 'when2');
  // "امسال بیشتر پس‌انداز کردیم یا پارسال"
  const isOfBoth =
    form === 'saved.sum' && has('when') && /(?<!\p{L})(?:یا|نسبت به|than|or|أو|لو)(?!\p{L})/iu.test(text);
  // "In the same month of last year": nothing is compared, and of two that are the first is no second one.
  const isFirst = (isOfOneTime.test(form) && !isOfBoth) || (more !== undefined && !has('when'));
  const apart = marks.flatMap((typed): readonly Mark[] => {
    const mark = ended(isFirst && typed === against ? { ...typed, slot: 'when' } : typed, text);
    const { slot, said } = mark;
    if (slot === 'what') return [mark];
    // "How much was it in summer?", of an account
    if (slot === 'account' && isTime(said) && names.bearing(said, ['account']).length === 0)
      return [{ slot: 'when', said }];
    const [first = ''] = said.split(' ');
    // "المصروف اليومي"
    if ((slot === 'when' || slot === 'per') && isRate(first)) return [asRate(first)];
    if (slot !== 'when') return [mark];
    // "أكتر" is no October, and "کرج" no time.
    if (plain(said) === '') return [];
    if (plain(said) === '?' && !has('what')) return [{ slot: 'what', said }];
    // "ما هو اليوم الذي صرفنا فيه أكثر" asks which day it was.
    if (form === 'spent.day' && comparable(said) === 'الیوم') return [];
    // "بهمن‌ماه سفری": where a thing is known, only the time is left.
    const parts = ofTime(mark, names)?.filter((one) => one.slot !== 'what' || !has('what')) ?? [];
    return parts.length > 0 ? parts : [inFull(mark, text)];
  });
  // "السنة الماضية، في الصيف", "پارسال این موقع‌ها، دی ماه": of both only one was heard.
  const heard = apart.flatMap(({ slot, said }) => (slot === 'when' ? plain(said) : [])).join(' ');
  const beside = unmarked(text, apart);
  const named = (what: RegExp) => wordsIn(beside).find((word) => what.test(plain(word)));
  const isOfMonth = isOfOneTime.test(form) && /^[MS]\d+(?: month)?$/.test(heard);
  const other = aYear.test(heard) ? (named(/^M\d+$/) ?? timeIn(beside)) : isOfMonth ? named(/^year@-\d$/) : undefined;
  const part = has('when2', 'due') ? undefined : other;
  if (part && /[MS]\d|@-/.test(plain(part)) && form !== 'saved.sum') return [...apart, { slot: 'when', said: part }];
  // "Did we save more this year than last year?"
  if (part && form === 'saved.sum') return [...apart, { slot: 'when2', said: part }];
  if (
    isDated ||
    has('per') ||
    !/^(?:(?:spent|earned|saved|asset)\.|loan\.paid|ow(?:ed|ing)\.(?:paid|back)$)/.test(form)
  )
    return apart;
  const unheard = withoutUnitAsked(unmarked(text, marks));
  const rate = /^spent\.(?:rate|sum)$/.test(form) ? withPairs(wordsIn(unheard)).find(isRate) : undefined;
  if (rate) return [...apart, asRate(rate)];
  const time = apart.some(({ slot }) => slot === 'when') ? undefined : timeIn(unheard);
  // "How many times a month"
  return time ? [...apart, { slot: /^an? /i.test(time) ? 'per' : 'when', said: time }] : apart;
}
