// Finds what the assistant knows of the app itself, by the matters of which a question speaks.
import type { AppLanguage } from '#core/model/language.ts';
import type { NamedKind } from '../household.ts';
import { formsOf } from '../words/endings.ts';
import { isGivenName, isRelative } from '../words/people.ts';
import { type Word, wordSet, wordsOf, wordsOfArabic } from '../words/spelling.ts';
import { verbOf } from '../words/verbs.ts';
import type { HelpPage } from './page.ts';
import { app } from './pages/app.ts';
import { limits } from './pages/limits.ts';
import { plans } from './pages/plans.ts';
import { recording } from './pages/recording.ts';
import { talk } from './pages/talk.ts';
import { terms } from './pages/terms.ts';
import { talkMatters } from './talk-words.ts';
import { appMatters } from './words.ts';

export const helpPages: Readonly<Record<string, HelpPage>> = {
  ...recording,
  ...plans,
  ...app,
  ...limits,
  ...terms,
  ...talk,
};

interface Phrase {
  readonly matter: string;
  readonly parts: readonly string[];
}

const ofVerb = (word: string) => `${verbOf(word)?.verb ?? word}~`;

/** The keys under which a word is found: as it stands, its shorter forms, and the verb of which it is one. */
function keysOf({ word }: Word, language: AppLanguage): ReadonlySet<string> {
  // "بزنم" has no article before "زنم".
  const forms = formsOf(word).filter((form) => language === 'ar' || word.startsWith(form));
  // "بودجم", "هزینمون".
  const [, owned] = /^(.{4,}?)(?:[متش]و?|مون|تون|شون|شونو|مونو)$/.exec(word) ?? [];
  return new Set([`=${word}`, ...forms, ...(owned ? [`${owned}ه`] : []), ...(verbOf(word) ? [ofVerb(word)] : [])]);
}

function phraseOf(matter: string, text: string, isArabic: boolean): Phrase {
  const parts = text.split('_').flatMap((part) => {
    const words = (isArabic ? wordsOfArabic : wordsOf)(part.replace(/[=~]/g, '')).map(({ word }) => word);
    if (part.endsWith('~')) return words.map(ofVerb);
    return part.startsWith('=') ? words.map((word) => `=${word}`) : words;
  });
  return { matter, parts };
}

/** "اثر انگشت" is written as one word, too. */
const spellingsOf = (phrase: Phrase): readonly Phrase[] =>
  phrase.parts.length === 2 && phrase.parts.every((part) => /^[^=~]{2,}$/.test(part))
    ? [phrase, { ...phrase, parts: [phrase.parts.join('')] }]
    : [phrase];

function phrasesIn(column: number): ReadonlyMap<string, readonly Phrase[]> {
  const phrases = `${appMatters}${talkMatters}`.split('\n').flatMap((line) => {
    const [matter = '', ...columns] = line.split('|').map((part) => part.trim());
    return (columns[column] ?? '')
      .split(/\s+/)
      .filter(Boolean)
      .flatMap((text) => spellingsOf(phraseOf(matter, text, column === 2)));
  });
  return Map.groupBy(
    phrases.filter(({ parts }) => parts.length > 0),
    ({ parts }) => parts[0]!,
  );
}
const [persian, english, arabic] = [0, 1, 2].map(phrasesIn) as [
  ReturnType<typeof phrasesIn>,
  ReturnType<typeof phrasesIn>,
  ReturnType<typeof phrasesIn>,
];
/** English is mixed in everywhere. */
const tables = { fa: [persian, english], en: [english], ar: [arabic, english] };

/** "رمز رو یادم رفته", "delete the account". */
const between = wordSet('رو را هم که تو از به the a my this of من في');

function isSaidAt(keys: readonly ReadonlySet<string>[], words: readonly Word[], at: number, parts: readonly string[]) {
  let next = at + 1;
  for (const part of parts.slice(1)) {
    if (!keys[next]?.has(part) && between.has(words[next]?.word ?? '')) next++;
    if (!keys[next]?.has(part)) return false;
    next++;
  }
  return true;
}

/** What kind of thing of the household somebody named. */
const ofKind: Readonly<Record<NamedKind, string>> = {
  category: 'expense',
  transaction: 'expense',
  rule: 'expense',
  account: 'account',
  plan: 'loan',
  goal: 'goal',
  person: 'person',
  asset: 'owned',
  belonging: 'owned',
  cheque: 'cheque',
  reminder: 'reminder',
};

export function mattersIn(text: string, language: AppLanguage, named: readonly NamedKind[] = []): ReadonlySet<string> {
  const words = (language === 'ar' ? wordsOfArabic : wordsOf)(text);
  const keys = words.map((word) => keysOf(word, language));
  const found = new Set(named.map((kind) => ofKind[kind]));
  if (words.some(({ word }) => formsOf(word).some(isGivenName) || isRelative(word))) found.add('person');
  for (const [at, own] of keys.entries()) {
    for (const table of tables[language]) {
      for (const key of own) {
        for (const { matter, parts } of table.get(key) ?? []) {
          if (isSaidAt(keys, words, at, parts)) found.add(matter);
        }
      }
    }
  }
  for (const matter of found) if (matter.startsWith('!')) found.delete(matter.slice(1));
  return found;
}

interface Sign {
  readonly page: string;
  readonly stars: number;
  /** Of each group one matter has to be there. */
  readonly groups: readonly (readonly string[])[];
  readonly without: readonly string[];
}

const signs = Object.entries(helpPages).flatMap(([page, { asked }]) =>
  asked.split('|').map((set): Sign => {
    const parts = set.trim().split(/\s+/);
    const matters = parts.filter((part) => /^\w/.test(part));
    const without = parts.flatMap((part) => (part.startsWith('-') ? part.slice(1) : []));
    const stars = parts[0]!.startsWith('*') ? parts[0]!.length : 0;
    return { page, stars, without, groups: matters.map((part) => part.split('/')) };
  }),
);
/** The matters of a page, whichever of them it needs. */
const ofPage = new Map(
  Object.keys(helpPages).map((page) => [
    page,
    new Set(signs.filter((sign) => sign.page === page).flatMap(({ groups }) => groups.flat())),
  ]),
);
export const mattersOfPages: ReadonlySet<string> = new Set([...ofPage.values()].flatMap((own) => [...own]));

/** What few pages speak of tells most. */
const weights = new Map(
  [...mattersOfPages].map((matter) => {
    const pages = [...ofPage.values()].filter((own) => own.has(matter)).length;
    return [matter, Math.log(1 + ofPage.size / pages)];
  }),
);
const weightOf = (matter: string) => weights.get(matter) ?? 0;
/** What a page speaks of beside what it needs. */
const beside = 0.3;
const perStar = 2;

export interface Help {
  readonly key: string;
  readonly page: HelpPage;
  /** How surely it is no question about figures. */
  readonly stars: number;
  readonly score: number;
}

/**
 * The best first.
 * @param said of these one has to count, where the others were said before
 */
export function findHelp(matters: ReadonlySet<string>, said = matters): readonly Help[] {
  return signs
    .flatMap(({ page, stars, groups, without }): readonly Help[] => {
      if (without.some((matter) => matters.has(matter))) return [];
      const met = groups.map((group) => group.filter((matter) => matters.has(matter)));
      if (met.some((group) => group.length === 0)) return [];
      const needed = new Set(met.map((group) => group.toSorted((a, b) => weightOf(b) - weightOf(a))[0]!));
      if (![...needed].some((matter) => said.has(matter))) return [];
      const more = [...ofPage.get(page)!].filter((matter) => matters.has(matter) && !needed.has(matter));
      const sum = (all: Iterable<string>) => [...all].reduce((total, matter) => total + weightOf(matter), 0);
      return [
        {
          key: page,
          page: helpPages[page]!,
          stars,
          score: sum(needed) + beside * sum(more) + perStar * stars,
        },
      ];
    })
    .sort((a, b) => b.score - a.score);
}
