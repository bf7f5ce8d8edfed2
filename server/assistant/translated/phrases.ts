// A table of words and phrases of one language with those of another.
import type { Word } from '../words/spelling.ts';

export interface Phrase {
  readonly words: readonly string[];
  readonly persian: string;
}

/** By their first word, the longest first. */
export type Phrases = ReadonlyMap<string, readonly Phrase[]>;

/** @param table "persian: one other_in_two_words" in each line */
/** As it stands there, or else with an article that the table leaves out. */
export function phraseIn(
  phrases: Phrases,
  said: readonly string[],
  bare: (word: string) => string,
): Phrase | undefined {
  const all = (phrases.get(bare(said[0] ?? '')) ?? []).filter(({ words }) =>
    words.every((word, at) => said[at] === word || bare(said[at] ?? '') === word),
  );
  const longest = all.filter(({ words }) => words.length === all[0]!.words.length);
  return longest.find(({ words }) => words.every((word, at) => said[at] === word)) ?? longest[0];
}

export function phrasesOf(
  table: string,
  read: (text: string) => readonly Word[],
  bare: (word: string) => string,
): Phrases {
  const all = table
    .trim()
    .split('\n')
    .flatMap((line): readonly Phrase[] => {
      const [persian = '', said = ''] = line.split(/:(?: |$)/).map((part) => part.trim());
      return said
        .split(/\s+/)
        .map((one) => ({ persian, words: one.split('_').flatMap((word) => read(word).map((part) => part.word)) }));
    });
  return Map.groupBy(
    all.toSorted((a, b) => b.words.length - a.words.length),
    ({ words }) => bare(words[0]!),
  );
}
