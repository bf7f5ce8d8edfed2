// What the words of a sentence say: which asks and topics they stand for, which only help, and what nobody explains.
import type { AppLanguage } from '#core/model/language.ts';
import { isSlipOf, lacksLetterOf } from '../likeness.ts';
import { apart } from '../words/arabic.ts';
import { heardAs } from '../words/consonants.ts';
import { formsOf, withoutOwner, withPersons } from '../words/endings.ts';
import { isGivenName } from '../words/people.ts';
import { spelled, spoken, type Word } from '../words/spelling.ts';
import { verbOf } from '../words/verbs.ts';
import { arabicVerb } from './arabic-verbs.ts';
import { rows, synonyms } from './rows.ts';
import { arabicHelping, onlyArabicHelping } from './talk/arabic.ts';
import { englishHelping } from './talk/english.ts';
import { persianHelping } from './talk/persian.ts';

/** The first column of a row. */
export type Mark = string;

interface Phrase {
  readonly words: readonly string[];
  readonly mark: Mark;
}

/** "گرون_شد~" stands for what it says in all forms of its verb: "گرون میشه", "گرون شده". */
const allForms = '~';

/** Only Persian verbs have a spoken form. */
const phraseOf = (text: string, language: AppLanguage): readonly string[] =>
  text
    .replaceAll('\u200c', '')
    .split('_')
    .map((word) => (word.endsWith(allForms) ? allForms + spelled(word.slice(0, -1)) : spelled(word)))
    .map((word) => (language === 'ar' || word.startsWith(allForms) ? word : spoken(word)))
    .filter(Boolean);

function isFormOf(said: string, word: string): boolean {
  const verb = word.startsWith(allForms) ? verbOf(said) : undefined;
  return verb !== undefined && !verb.isNot && verb.verb === word.slice(1);
}

const listed = (classes: Readonly<Record<string, string>>): readonly string[] =>
  Object.values(classes).join(' ').trim().split(/\s+/);
const inEveryLanguage = listed(arabicHelping);
const helpingWords: Readonly<Record<AppLanguage, readonly string[]>> = {
  fa: listed(persianHelping),
  en: listed(englishHelping),
  ar: [...inEveryLanguage, ...listed(onlyArabicHelping)],
};

const columns = ['fa', 'en', 'ar'] as const;
const typed = rows
  .trim()
  .split('\n')
  .flatMap((line) => {
    const [mark = '', ...said] = line.split('|').map((part) => part.trim());
    return columns.flatMap((language, index) =>
      (said[index] ?? '')
        .split(/\s+/)
        .filter(Boolean)
        .map((text) => ({ mark, language, words: phraseOf(text, language) })),
    );
  });

/** Phrases of Arabic as sentences are read, with each word for itself. */
const arabicWords = new Set([
  ...typed.flatMap(({ words, language }) => (language === 'ar' && words.length === 1 ? words : [])),
  ...helpingWords.ar.map(spelled),
]);
const isArabicWord = (word: string) => arabicWords.has(word) || arabicVerb(word) !== undefined;
const apartIn = (words: readonly string[]): readonly string[] =>
  words.length > 1
    ? apart(
        words.map((word) => ({ word, from: 0, to: word.length })),
        isArabicWord,
        isArabicWord,
      ).map(({ word }) => word)
    : words;
const table = typed.map((row) => (row.language === 'ar' ? { ...row, words: apartIn(row.words) } : row));

/** By their first word, the longest first. */
const phrasesIn = (language: AppLanguage): ReadonlyMap<string, readonly Phrase[]> => {
  const own = table.filter((row) => row.language === language);
  // English is mixed in everywhere; Arabic and Persian mean different things by the same letters.
  const others = table.filter((row) => row.language === (language === 'en' ? 'fa' : 'en'));
  const said = new Set(own.map(({ words }) => words.join(' ')));
  // «قرض» is a private debt in Persian, a bank loan in Arabic.
  const all = [...own, ...others.filter(({ words }) => !said.has(words.join(' ')))];
  const sorted = all.toSorted((a, b) => b.words.length - a.words.length);
  return Map.groupBy(sorted, ({ words }) => words[0]!);
};
const phrases: Readonly<Record<AppLanguage, ReadonlyMap<string, readonly Phrase[]>>> = {
  fa: phrasesIn('fa'),
  en: phrasesIn('en'),
  ar: phrasesIn('ar'),
};

/** How a word sounds, and how it is written. */
const heardIn = (language: AppLanguage): ReadonlyMap<string, string> =>
  new Map(
    [...phrases[language]].flatMap(([word, all]) =>
      all.some(({ words }) => words.length === 1) ? [[heardAs(word), word]] : [],
    ),
  );
const byHearing = { fa: heardIn('fa'), en: heardIn('en'), ar: heardIn('ar') };

/** Words that only help, in the language of the sentence or in English, which is mixed in everywhere. */
function helpingIn(...languages: readonly AppLanguage[]) {
  const all = languages.flatMap((language) =>
    helpingWords[language].map((text) =>
      language === 'ar' ? apartIn(phraseOf(text, language)) : phraseOf(text, language),
    ),
  );
  return {
    words: new Set([
      ...all.filter(({ length }) => length === 1).map(([word]) => word!),
      ...(languages.includes('fa') ? withPersons : []),
    ]),
    phrases: Map.groupBy(
      all.filter(({ length }) => length > 1).toSorted((one, other) => other.length - one.length),
      ([word]) => word!,
    ),
  };
}
const helping = { fa: helpingIn('fa', 'en'), en: helpingIn('en', 'fa'), ar: helpingIn('ar', 'en') };

/** "على" only helps in Arabic; everywhere else somebody is called so. */
const ali = spelled('علی');

const inAnyLanguage = new Set(inEveryLanguage.map(spelled));

export const isFiller = (word: string): boolean =>
  helping.fa.words.has(word) || (word !== ali && inAnyLanguage.has(word));

export const helpsInArabic = (word: string): boolean => helping.ar.words.has(word);

export interface Said {
  readonly marks: readonly Mark[];
  readonly length: number;
}

/** "چند گرمش" ends as "چند گرم" does, and "غير المصنفة" is "غير مصنفة". */
const fits = (words: readonly Word[], at: number, phrase: readonly string[], isFree: (index: number) => boolean) =>
  phrase.every((word, index) => {
    const said = isFree(at + index) ? words[at + index]?.word : undefined;
    if (said === word || said === undefined) return said === word;
    if (isFormOf(said, word)) return true;
    // "عوضش کردم", "تمدیدش کردیم"; "تا کیش" is an island, and no "تا کی".
    const mayBeOwned = index === phrase.length - 1 || /^~?کرد/.test(phrase[index + 1]!);
    return `ال${word}` === said || (mayBeOwned && word.length > 2 && withoutOwner(said) === word);
  });

/** A phrase of several words; marks are empty for one that only helps. */
export function phraseAt(
  words: readonly Word[],
  at: number,
  language: AppLanguage,
  isFree: (index: number) => boolean,
): Said | undefined {
  const { word } = words[at]!;
  const plain = withoutOwner(word);
  const all = [word, ...(plain === word ? [] : [plain])].flatMap((one) => phrases[language].get(one) ?? []);
  const found = all.filter((phrase) => phrase.words.length > 1 && fits(words, at, phrase.words, isFree));
  const length = Math.max(0, ...found.map((phrase) => phrase.words.length));
  if (length > 0)
    return {
      length,
      marks: [...new Set(found.filter((phrase) => phrase.words.length === length).map(({ mark }) => mark))],
    };
  const helps = helping[language].phrases.get(word)?.find((phrase) => fits(words, at, phrase, isFree));
  return helps && { length: helps.length, marks: [] };
}

const marksOf = (word: string, language: AppLanguage): readonly Mark[] => [
  ...new Set((phrases[language].get(word) ?? []).flatMap(({ words, mark }) => (words.length === 1 ? [mark] : []))),
];

/** A form for which the lexicon has no row says what it says of me: "میخرین" is "میخرم". */
function verbSays(word: string, language: AppLanguage): readonly Mark[] | undefined {
  const verb = verbOf(word);
  if (!verb) return;
  if (verb.mood) return verb.mood === 'told' ? [] : [verb.mood];
  if (verb.isNot) return ['not'];
  const ofMe = marksOf(verb.ofMe, language);
  return ofMe.length > 0 ? ofMe : undefined;
}

/** Just as it is written; in Arabic also with its article, and a verb in all its forms. */
export function wordSays(word: string, language: AppLanguage): readonly Mark[] | undefined {
  const marks = marksOf(word, language);
  if (marks.length > 0) return marks;
  if (helping[language].words.has(word)) return [];
  if (/^[\da-z]/.test(word)) return;
  if (language !== 'ar') return verbSays(word, language);
  const bare = word.startsWith('ال') && word.length > 4 ? word.slice(2) : '';
  if (helping[language].words.has(bare)) return [];
  const named = marksOf(bare, language);
  const verb = arabicVerb(word);
  // "عطاني" came in, and "يدفعلنا" will.
  if (verb?.isToUs && verb.marks.includes('gave')) return verb.isPast ? ['came'] : ['owed'];
  return named.length > 0 ? named : verb?.marks;
}

/** What a mistyped English word may have been. */
export const englishLexicon: readonly string[] = [
  ...new Set([
    ...[...phrases.en.values()].flat().flatMap(({ words }) => words),
    ...synonyms.trim().split(/\s+/),
    ...'yesterday today tomorrow weekend month months weeks years thousand million'.split(' '),
  ]),
].filter((word) => /^[a-z]{5,}$/.test(word));

const partsIn = (language: AppLanguage) =>
  new Set([...phrases[language].values()].flat().flatMap(({ words }) => words));
const [ofPhrases, ofPersian] = [partsIn('ar'), partsIn('fa')];

/** A part of what is said in several words, such as "بار" in "چند بار". */
export const isInPhrase = (word: string): boolean => ofPersian.has(word);

/** Whether an Arabic word says something as it stands, also as a part of a phrase. */
export const isSaidInArabic = (word: string): boolean => wordSays(word, 'ar') !== undefined || ofPhrases.has(word);

/** Whatever is asked, these ask for no more than an answer to it. */
export const polite: ReadonlySet<Mark> = new Set(['sum', 'total', 'list', 'does', 'own', 'do', 'may', 'must', 'all']);

/** "قصط" is an installment. */
export function heardSays(word: string, language: AppLanguage): readonly Mark[] | undefined {
  const meant = word.length > 2 ? byHearing[language].get(heardAs(word)) : undefined;
  return meant === undefined ? undefined : marksOf(meant, language);
}

const longEnough = 7;
/** What people ask about most: there a slip of the finger is put right in shorter words, too. */
const everyday: ReadonlySet<Mark> = new Set([
  'spending',
  'balance',
  'income',
  'loans',
  'cheques',
  'budget',
  'savings',
  'price',
  'owing',
  'owed',
  'goal',
]);
const shortEnough = 5;

/**
 * Without its endings, or with a slip of the finger.
 * @param isName where the household has a name that explains more of the word, it says nothing else: "کلاس‌ها" is no "کلا"
 */
export function wordMaySay(
  word: string,
  language: AppLanguage,
  isName?: (form: string) => boolean,
): readonly Mark[] | undefined {
  // "کیان" asks for nobody.
  if (isGivenName(word)) return;
  // "کلمون", "چقدش".
  const plain = withoutOwner(word);
  // "کیشو" is the island, and asks for no day.
  const isOfName = formsOf(word).some((form) => form.length >= plain.length && isName?.(form));
  const owned = plain !== word && plain.length > 1 && !isOfName ? marksOf(plain, language) : [];
  if (owned.length > 0) return owned;
  // "پولو", "پولشون".
  const bare = plain.endsWith('و') ? plain.slice(0, -1) : plain;
  if (language === 'fa' && bare.length > 2 && helping.fa.words.has(bare)) return [];
  for (const form of formsOf(word).slice(1)) {
    const marks = form.length > 1 ? marksOf(form, language) : [];
    // What only helps is passed over: a "کلم" that was taken for "کل" would answer with all spending.
    if (marks.some((mark) => !polite.has(mark))) return marks;
    // "کرده‌ام" helps as "کرده" does.
    if (form.length > 2 && form.endsWith('ه') && helping[language].words.has(form)) return [];
    if (isName?.(form)) return;
  }
  if (isName) return;
  if (word.length < shortEnough) {
    const meant = [...phrases[language].keys()].find(
      (known) => lacksLetterOf(word, known) && marksOf(known, language).some((mark) => everyday.has(mark)),
    );
    return meant === undefined ? undefined : marksOf(meant, language);
  }
  const isLong = word.length >= longEnough;
  for (const known of phrases[language].keys()) {
    if (known.length >= (isLong ? longEnough - 1 : shortEnough) && isSlipOf(word, known)) {
      const marks = marksOf(known, language);
      if (marks.some((mark) => (isLong ? !polite.has(mark) : everyday.has(mark)))) return marks;
    }
  }
}
