// Persian in Latin letters, as some people type it: "in mah chand shod" is «این ماه چند شد». Everybody behind this reads Persian.
// What is typed may stand for several words, and be English, too: how often people say each of them decides.
import { isCurrency } from '../slots/money.ts';
import { sameThings } from '../slots/same-things.ts';
import { timeWords } from '../slots/time-words.ts';
import { soundsOf } from '../words/consonants.ts';
import { givenNames, isPerson } from '../words/people.ts';
import { recall } from './index.ts';

/** What each letter stands for, the longer ones first. Short vowels are not written. */
const letters: ReadonlyMap<string, string> = new Map(
  `kh خو? gh [قغ] sh ش ch چ zh ژ ph ف th [تث][هح]? aa (?:اع?|ع) ay ا?ی ai ا?ی ey ی ei ی ee ی iy ی oo ع?و ou ع?و ol (?:ا|ع?و?)ل ea عا
  a [اع]?(?:ع|ه$)? e (?:ع|ه(?=ها))? i ع?ی o ع?و? u ع?و y ی v و w و b ب p پ t [تط] s [سصث] j [جژ] d د r ر z [زذضظ] f ف k ک
  q [قغ] g گ l ل m م n ن h [هح] c ک x خ`
    .trim()
    .split(/\s+/)
    .flatMap((latin, at, all) => (at % 2 === 0 ? [[latin, all[at + 1]!] as const] : [])),
);
const letter = new RegExp([...letters.keys()].join('|'), 'g');
/** At the end a vowel is always written, and one at the beginning. */
const ends: readonly (readonly [RegExp, string])[] = [
  [/e$/, '(?:ع?ه|ع)'],
  [/a$/, '[اع]'],
  [/o$/, 'و'],
  [/$/, 'ع?'],
];

function patternOf(latin: string): RegExp {
  const start = /^[aeiou]/.test(latin) ? '(?=[اعوی])[اع]?' : /^s[^aeiou]/.test(latin) ? 'ا?' : '';
  const [last, end] = ends.find(([one]) => one.test(latin))!;
  return new RegExp(`^${start}${latin.replace(last, '').replace(letter, (one) => letters.get(one)!)}${end}$`);
}

let ranks: ReadonlyMap<string, number> | undefined;
const never = 13;
/** As a logarithm: the more people say a word, the less it takes to believe that it was said. */
function rarityOf(word: string): number {
  ranks ??= new Map([...recall().words].map((one, at) => [one, Math.log(at + 1)]));
  return ranks.get(word) ?? never;
}

let bySound: ReadonlyMap<string, readonly string[]> | undefined;
function soundingAs(typed: string): readonly string[] {
  const isPersian = (word: string) => /^[\u0600-\u06ff]+$/.test(word);
  bySound ??= Map.groupBy(new Set([...givenNames, ...recall().words].filter(isPersian)), soundsOf);
  // Two letters are read as a word, too.
  return bySound.get(soundsOf(typed.padEnd(3, 'a'))) ?? [];
}

/** What is written otherwise, or not at all: "ghabze" is "قبضِ", "bimeye" "بیمه‌ی", "dunei" "دونه‌ای" and "na" "نه". */
const looseEnds: readonly (readonly [end: RegExp, other: string])[] = [
  [/e$/, ''],
  [/(?<=e)ye$/, ''],
  [/(?<=e)i$/, ''],
  [/a$/, 'e'],
];
/** "chande" at the end is "چنده", and hardly "چندِ"; "ba" is "با" rather than "به". */
const doubtOf = (plain: string, isLast: boolean) => (isLast && plain.endsWith('e') ? 4 : plain.endsWith('a') ? 2 : 1);
const neverEnglish = /kh|zh|^gh|gh(?=[aeiou])|q(?!u)/;

interface Reading {
  readonly word: string;
  /** How much it speaks against a Persian sentence. */
  readonly doubt: number;
}

/** @param own words of the household that sound so: what it has is more likely said */
function readingOf(typed: string, own: readonly string[] = [], isLast = true): Reading {
  const plain = typed.replace(/([^aeiou]|[iu])\1+/g, '$1').replace(/eh$/, 'e');
  const whole = patternOf(plain);
  const loose = looseEnds.flatMap(([end, other]) => (end.test(plain) ? plain.replace(end, other) : []));
  const patterns = loose.map(patternOf);
  /** Alike in both languages. */
  const isName = (word: string) => givenNames.has(word) || /^M\d/.test(timeWords.get(word) ?? '') || isCurrency(typed);
  const [likeliest] = [...own, ...[plain, ...loose].flatMap(soundingAs)]
    .flatMap((word) => {
      const isWhole = whole.test(word);
      if (!isWhole && !patterns.some((one) => one.test(word))) return [];
      const rarity = isName(word) ? Math.min(rarityOf(word), 5) : rarityOf(word) - (own.includes(word) ? 2 : 0);
      return { word, rarity: rarity + (isWhole ? 0 : doubtOf(plain, isLast)) };
    })
    .sort((one, other) => one.rarity - other.rarity);
  const english = neverEnglish.test(typed) ? never : rarityOf(typed);
  if (likeliest && likeliest.rarity < english + 2)
    // A single Persian word is also said in English.
    return { word: likeliest.word, doubt: isName(likeliest.word) ? 0 : Math.max(likeliest.rarity - english, -6) };
  const thing = sameThings.get(typed);
  return { word: thing?.join(' ') ?? typed, doubt: thing ? 2 : english < never ? 5 : 0 };
}

export const wordOf = (typed: string): string => readingOf(typed).word;
const leastSure = 4;

/**
 * The sentence itself where it is in no such Persian.
 * @param ownWords those of the household that sound so
 */
export function inPersian(text: string, ownWords: (typed: string) => readonly string[] = () => []): string {
  // "الما والضو": with its article it is water, and no "what". "عليّ" is "on me", and no علي.
  if (/[\u0600-\u06ff]/.test(text))
    return (
      text
        .replace(/(?<=(?<!\p{L})[وفب]?ال)ما(?!\p{L})/gu, 'ماء')
        // "تشرين تاني"
        .replace(/(?<=(?:تشرين|كانون) (?:ال)?)تاني(?!\p{L})/gu, 'ثاني')
        .replace(/(?<!\p{L})عل(?:يّ|َيّ?)(?!\p{L})/gu, 'علينا')
        // "از بابامم", "کارت منم"
        .replace(/(?<!\p{L})(من|\p{L}{2,}م)م(?!\p{L})/gu, (typed, who) => (isPerson(who) ? `${who} هم` : typed))
    );
  // "50k"
  const words = [...text.matchAll(/(?<!\d)[a-z]+|[a-z]{2,}/gi)];
  const readings = words.map(({ 0: said }, at) => {
    const typed = said.toLowerCase();
    return readingOf(typed, ownWords(typed), at === words.length - 1);
  });
  if (readings.reduce((sum, { doubt }) => sum + doubt, leastSure) > 0) return text;
  let [read, end] = ['', 0];
  for (const [at, { 0: said, index }] of words.entries()) {
    const { word } = readings[at]!;
    // "mah e pish"
    read += text.slice(end, index) + (said === 'e' ? '' : word === said.toLowerCase() ? said : word);
    end = index + said.length;
  }
  return (read + text.slice(end)).replace(/ {2,}/g, ' ');
}
