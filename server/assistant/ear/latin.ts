// Persian in Latin letters, as some people type it: "in mah chand shod" is «این ماه چند شد». Everybody behind this reads Persian.
import { sameThings } from '../slots/same-things.ts';
import { soundsOf } from '../words/consonants.ts';
import { givenNames } from '../words/people.ts';
import { recall } from './index.ts';

/** What each letter stands for, the longer ones first. Short vowels are not written. */
const letters: ReadonlyMap<string, string> = new Map(
  `kh خو? gh [قغ] sh ش ch چ zh ژ ph ف th [تث] aa اع? ay ا?ی ai ا?ی ey ی ei ی ee ی oo ع?و ou ع?و
  a [اع]?(?:ع|ه$)? e ع? i ع?ی o ع?و? u ع?و y ی v و w و b ب p پ t [تط] s [سصث] j [جژ] d د r ر z [زذضظ] f ف k ک q [قغ]
  g گ l ل m م n ن h [هح] c ک x خ`
    .trim()
    .split(/\s+/)
    .flatMap((latin, at, all) => (at % 2 === 0 ? [[latin, all[at + 1]!] as const] : [])),
);
const letter = new RegExp([...letters.keys()].join('|'), 'g');

const persianOf = (latin: string) => latin.replace(letter, (one) => letters.get(one)!);
/** "ghabze" is "قبضِ", "khune" is "خونه". */
const vagueEnd = /(?:e|i|a)$/;

/** As it is written, and as it may be written, too. */
function patternsOf(word: string): readonly [exactly: RegExp, perhaps: RegExp] {
  const plain = word.replace(/([^aeiou])\1/g, '$1').replace(/eh$/, 'e');
  // At its beginning a vowel is always written.
  const start = /^[aeiou]/.test(plain) ? '(?=[اعوی])[اع]?' : '';
  const end = /e$/.test(plain) ? 'ع?ه' : /a$/.test(plain) ? '[اع]' : '';
  const stem = persianOf(end ? plain.slice(0, -1) : plain);
  return [new RegExp(`^${start}${stem}${end}$`), new RegExp(`^${start}${persianOf(plain.replace(vagueEnd, ''))}$`)];
}

/** No Persian sentence has one of these, and hardly an English one has none. */
const english = new Set(
  `the of is was were we my our your you how what when much many which for from with this that it its and can will did does has
  have had i a paid spent bought got gave not if there where who why his her their last next please new good again back one
  today only or no yes by as she he they them more out off but so sent every total`.split(/\s+/),
);
const persian = new Set(
  `mah kharj cheghad cheghadr chghd cheqad chand chande chi chie chetor chetori koja az ro mishe mikham bood bud hast shod shode
  kardim kardam dadam dadim kharidam darim daram emrooz emruz diruz dirooz farda dige pish hafte baraye vase khoobi khubi salam
  ghest mojoodi mersi parsal emsal chera kharje kharjam khoone khune`.split(/\s+/),
);

interface Ranked {
  readonly word: string;
  readonly rank: number;
}
let bySound: ReadonlyMap<string, readonly Ranked[]> | undefined;
const vague = 8;

/** The ear knows its words in the order in which they were first said: the commonest come first. */
export function wordOf(typed: string): string | undefined {
  const same = sameThings.get(typed);
  if (same) return same.join(' ');
  bySound ??= Map.groupBy(
    [...givenNames, ...recall().words].flatMap((word, rank) =>
      /^[\u0600-\u06ff]+$/.test(word) ? { word, rank: rank + 1 } : [],
    ),
    ({ word }) => soundsOf(word),
  );
  // Two letters are read as a word, too.
  const [exactly, perhaps] = patternsOf(typed);
  const found = (bySound.get(soundsOf(typed.padEnd(3, 'a'))) ?? []).flatMap(({ word, rank }) =>
    exactly.test(word) ? { word, rank } : perhaps.test(word) ? { word, rank: rank * vague } : [],
  );
  return found.sort((one, other) => one.rank - other.rank)[0]?.word;
}

const isSaid = (word: string): boolean => recall().words.has(word);

/** The sentence itself where it is in no such Persian. */
export function inPersian(text: string): string {
  const words = text.toLowerCase().match(/[a-z]+/g) ?? [];
  if (words.length === 0 || /[\u0600-\u06ff]/.test(text) || words.some((word) => english.has(word))) return text;
  const meant = new Map(words.map((word) => [word, wordOf(word)]));
  const isPersian = words.some((word) => persian.has(word));
  const strange = words.filter((word) => meant.get(word) !== undefined && !isSaid(word));
  const isEnglish = words.some((word) => meant.get(word) === undefined && isSaid(word));
  if (!isPersian && (isEnglish || strange.length < 2)) return text;
  return text
    .replace(/[a-z]+/gi, (typed) => {
      const word = typed.toLowerCase();
      // "mah e pish"
      return word === 'e' ? '' : (meant.get(word) ?? typed);
    })
    .replace(/ {2,}/g, ' ');
}
