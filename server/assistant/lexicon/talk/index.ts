// Everyday talk: what people say around money and that says nothing about it, such as how they feel, whom they greet and how
// sure they are. A word counts as such only where neither the lexicon nor a name of the household has a meaning for it. What
// turns a sentence round (a negation, a condition, "only", "half", a time, a place, a thing) never stands in these tables.
// "_" joins a phrase. What only helps whatever has that name ("persianHelping" and others) is told by read.ts.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { isGivenName } from '../../words/people.ts';
import { type Word, wordSet, wordsOf, wordsOfArabic } from '../../words/spelling.ts';
import { verbOf } from '../../words/verbs.ts';
import { arabic } from './arabic.ts';
import { english, englishThings } from './english.ts';
import { persian, persianThings } from './persian.ts';

interface Phrase {
  readonly words: readonly string[];
  /** "یادم_رفت~" stands for all forms of its verb, as in "یادم نمیره". */
  readonly verb: string | undefined;
}

function phraseOf(text: string, language: AppLanguage): Phrase {
  const said = text.replaceAll('_', ' ').replace('~', '');
  const words = (language === 'ar' ? wordsOfArabic(said) : wordsOf(said)).map(({ word }) => word);
  return { words, verb: /([^_]+)~$/.exec(text)?.[1] };
}

function talkOf(classes: Readonly<Record<string, string>>, language: AppLanguage) {
  const all = Object.values(classes).flatMap((words) =>
    words
      .trim()
      .split(/\s+/)
      .map((text) => phraseOf(text, language)),
  );
  return {
    words: new Set(all.flatMap(({ words }) => (words.length === 1 ? words : []))),
    parts: new Set(all.flatMap(({ words }) => words)),
    phrases: Map.groupBy(
      all.filter(({ words }) => words.length > 1).toSorted((a, b) => b.words.length - a.words.length),
      ({ words }) => words[0]!,
    ),
  };
}
const talk = { fa: talkOf(persian, 'fa'), en: talkOf(english, 'en'), ar: talkOf(arabic, 'ar') };

/** "نگرانم", "خسته‌ایم", "گرونن". */
const endings = /(?:ترم|تره|تر|ایم|ام|یم|ین|ست|هام|ها|ان|مون|م|ه|ی|ن|ش|ا|و)$/;
const shortest = 3;

/** "Deciding", "stopped". */
function isEnglishTalk(word: string): boolean {
  if (talk.en.words.has(word)) return true;
  const [, stem = ''] = /^(.{3,}?)(?:ing|ed|es|s|d)$/.exec(word) ?? [];
  return stem !== '' && [stem, `${stem}e`, stem.replace(/(.)\1$/, '$1')].some((form) => talk.en.words.has(form));
}

const [ownWords, persianWords] = [englishThings, persianThings].map((words) => wordSet(words));
/** Whoever knows English hears no Persian name in it. */
export const isEnglishThing = (word: string): boolean => ownWords!.has(word);
export const isPersianThing = (word: string): boolean => persianWords!.has(word);

/** One word by itself; English is mixed in everywhere. */
export function isTalk(word: string, language: AppLanguage): boolean {
  if (/^[a-z]/.test(word)) return isEnglishTalk(word);
  if (talk[language].words.has(word)) return true;
  // "هومن" is somebody, and no form of "هوم".
  const bare = language === 'fa' && !isGivenName(word) ? word.replace(endings, '') : '';
  return bare.length >= shortest && talk.fa.words.has(bare) && everydayThings('hazine', [word]).length === 0;
}

/** Also what is said so only beside other words. */
export const isPartOfTalk = (word: string, language: AppLanguage): boolean => talk[language].parts.has(word);

interface Talked {
  readonly length: number;
  /** "خوابم نمیبرد" was at some time, "یادم نمیاد" is now. */
  readonly isPast: boolean;
}

/** What is said in several words and begins there. */
export function talkAt(
  words: readonly Word[],
  at: number,
  language: AppLanguage,
  isFree: (index: number) => boolean,
): Talked | undefined {
  const fits = ({ words: own, verb }: Phrase) =>
    own.every((word, index) => {
      const said = isFree(at + index) ? words[at + index]?.word : undefined;
      if (said === undefined) return false;
      return verb !== undefined && index === own.length - 1 ? verbOf(said)?.verb === verb : said === word;
    });
  const found = talk[language].phrases.get(words[at]!.word)?.find(fits);
  if (!found) return;
  const { length } = found.words;
  // "نمیبرد" is read as "نمیبره", and may be either.
  const deed = words[at + length - 1]!.word.replace(/ه$/, 'د');
  const isPast = found.verb !== undefined && deed.includes(found.verb);
  return { length, isPast };
}
