// The words of a Persian sentence, also where the blanks between them were left out.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import type { HouseholdNames } from '../household.ts';
import { isMoneyWord } from '../words/amounts.ts';
import { asMeant } from '../words/dictated.ts';
import { withoutOwner } from '../words/endings.ts';
import { parted } from '../words/joined.ts';
import { numberAt } from '../words/numbers.ts';
import { isGivenName, isRelative } from '../words/people.ts';
import { spelledOut } from '../words/short-forms.ts';
import { spoken, type Word, wordsOf } from '../words/spelling.ts';
import { isOfTime } from '../words/times.ts';
import { isInPhrase, wordSays } from './read.ts';
import { isPersianThing } from './talk/index.ts';

/** Only these: "ستم" is the sixth in Arabic, and the end of a "دوستم". */
const numbers = new Set(
  'یک یه دو سه چهار چار پنج شش شیش هفت هشت نه ده دویست سیصد چهارصد پانصد پونصد ششصد شیشصد هفتصد هشتصد نهصد بیست سی چهل پنجاه شصت هفتاد هشتاد نود صد هزار'.split(
    ' ',
  ),
);
const isNumber = (word: string) => numbers.has(word);
const says = (word: string): boolean =>
  wordSays(spoken(word), 'fa') !== undefined || isOfTime(word) || isMoneyWord(word) || isNumber(word);
/** Of two letters only these: "دردی" is no "در" before the month "دی". */
const shortWords = new Set('از به با در رو تو که یا تا را کی چی چه سه دو یه یک هم ما من شد پس'.split(' '));
/** "پولو داد": the "و" only shows what was given. */
const isObject = (word: string) => word.length > 3 && word.endsWith('و') && says(word.slice(0, -1));
/** These end a word, too: "خرجاشو". */
const endings = new Set('شو تو مو ها ای ام هام هات هاش های هایی ست است'.split(' '));
/** "طلاهام", "دلارامون". */
const plurals = /(?:ها|ا)(?:ی|یی|م|ت|ش|یم|یت|یش|مون|تون|شون|یمون|مو|شو)?$/;

const weekdays = ['', 'یکشنبه', 'دوشنبه', 'سهشنبه', 'چهارشنبه', 'پنجشنبه'];
/** "۳شنبه"; "ساعت ۵ شنبه" is Saturday. */
const weekdaysIn = (words: readonly Word[]): readonly Word[] =>
  words.flatMap((one, at) => {
    const [before, next] = [words[at - 1], words[at + 1]];
    if (one.word === 'شنبه' && before?.to === one.from && weekdays[Number(before.word)]) return [];
    const day = next?.word === 'شنبه' && next.from === one.to ? weekdays[Number(one.word)] : undefined;
    return day ? [{ word: day, from: one.from, to: next!.to }] : [one];
  });

const pairs = new Set([
  'صاب خونه',
  'صاحب خونه',
  'صاحب خانه',
  'تو جیبی',
  'مامان بزرگ',
  'بابا بزرگ',
  'مادر بزرگ',
  'پدر بزرگ',
  'مامان بزرگم',
  'بابا بزرگم',
]);
/** "ال سی دی" holds no thirty. */
const initials = new Set(['ال سی دی', 'ال ای دی', 'دی وی دی', 'سی تی اسکن']);
const lettersIn = (words: readonly Word[]): readonly Word[] =>
  words.flatMap((one, at) => {
    const begins = [0, 1, 2].map((back) =>
      initials.has(
        words
          .slice(Math.max(0, at - back), at - back + 3)
          .map(({ word }) => word.replace(/(?<=دی)(?:ش|م)$/, ''))
          .join(' '),
      ),
    );
    if (begins[1] || begins[2]) return [];
    return begins[0]
      ? [
          {
            word: words
              .slice(at, at + 3)
              .map(({ word }) => word)
              .join(''),
            from: one.from,
            to: words[at + 2]!.to,
          },
        ]
      : [one];
  });

/** "پول تو جیبی", "مامان بزرگ": one word that is written as two. */
const pairsIn = (words: readonly Word[]): readonly Word[] =>
  words.flatMap((one, at) => {
    const [before, next] = [words[at - 1], words[at + 1]];
    if (before && pairs.has(`${before.word} ${one.word}`)) return [];
    return next && pairs.has(`${one.word} ${next.word}`)
      ? [{ word: one.word + next.word, from: one.from, to: next.to }]
      : [one];
  });

/** "سکه مکه", "قسط مسط": that, and what is like it. */
function isEcho(word: string, before = ''): boolean {
  const echo = `م${before.slice(1)}`;
  // "این مینا" and "شهر مهر" are none.
  const isOther = before.length < 3 || before.startsWith('م') || isOfTime(word) || isGivenName(word);
  return !isOther && (word === echo || (before.length > 3 && word.startsWith(echo)));
}

/** No town that you have. */
const offices = /^(?:شهر|فرمان|استان|بخش|کتاب|حساب)داری/;

/** "برنجی که خریدیم" is that rice; but "پولی که" names nothing. */
function withoutOne(one: Word, next: Word | undefined, isNamed: (word: string) => boolean): Word {
  const [, thing = '', ending = ''] = /^(.{2,}?)((?<=[اوه])یی|ی)$/.exec(one.word) ?? [];
  return next?.word === 'که' && thing.length > 2 && !isNamed(one.word) && isNamed(thing)
    ? { ...one, word: thing, to: one.to - ending.length }
    : one;
}

export function wordsOfPersian(text: string, names: HouseholdNames): readonly Word[] {
  const isName = (word: string) => word.length > 2 && names.isWritten(word);
  const isKnown = (word: string) =>
    !endings.has(word) &&
    (word.length > 2 || shortWords.has(word)) &&
    (says(word) || isInPhrase(word) || isObject(word) || isName(word) || isRelative(word));
  const isWhole = (word: string) =>
    offices.test(word) ||
    everydayThings('hazine', [word]).length > 0 ||
    isPersianThing(word) ||
    isRelative(word) ||
    numberAt([{ word, from: 0, to: 0 }], 0) !== undefined ||
    [word, word.slice(0, -1), withoutOwner(word), word.replace(plurals, '')].some(
      (form) => form.length > 1 && (says(form) || names.isWritten(form)),
    );
  const isThing = (word: string) =>
    !says(word) && (names.isWritten(word) || everydayThings('hazine', [word]).length > 0);
  const typed = lettersIn(wordsOf(text)).map((one, at, all) => withoutOne(one, all[at + 1], isThing));
  // "یک میلیون وپانصدهزارتومان"
  const split = asMeant(spelledOut(typed, names.isWritten)).flatMap((one): readonly Word[] => {
    const rest = { ...one, word: one.word.slice(1), from: one.from + 1 };
    const isAmount =
      one.word.startsWith('و') &&
      one.word.length > 5 &&
      !isWhole(one.word) &&
      /^(?:\d|.*(?:صد|هزار|میلیون))/.test(rest.word);
    if (isAmount) return [{ word: 'و', from: one.from, to: one.from + 1 }, rest];
    // "توکارت چقد مونده"
    const place = /^تو(.{3,})$/.exec(one.word)?.[1];
    return place && !isWhole(one.word) && isKnown(place)
      ? [
          { word: 'تو', from: one.from, to: one.from + 2 },
          { word: place, from: one.from + 2, to: one.to },
        ]
      : [one];
  });
  return parted(
    pairsIn(
      weekdaysIn(
        split
          .filter((one, at) => !isEcho(one.word, split[at - 1]?.word))
          // "طلای هیجده عیار" is called so, and costs no 18 millions.
          .map((one, at, all) =>
            /^هی?جده$/.test(one.word) && all[at + 1]?.word === 'عیار' ? { ...one, word: '18' } : one,
          ),
      ),
    ),
    isWhole,
    isKnown,
    (word) => says(word) || isName(word) || isRelative(word),
  ).map((one) => ({
    ...one,
    word: spoken(one.word),
  }));
}
