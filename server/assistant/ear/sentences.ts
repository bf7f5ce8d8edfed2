// What people said, and what they meant: the lines of sentences/*.tsv. Each has a form (see forms.md), with "+" if it goes on with
// the line above, and the sentence, in which "[what گوشت]" marks what it speaks of. "help/budget" names the page that answers it.
import { createHash } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { helpPages } from '../help/pages.ts';
import type { Example } from './training.ts';
import { goesOnFeatures, type HeardWord, sentenceFeatures, wordFeatures, wordsIn } from './words.ts';

export interface Sentence {
  readonly form: string;
  /** Of the help. */
  readonly page: string | undefined;
  readonly goesOn: boolean;
  /** The form of the sentence above. */
  readonly before: string | undefined;
  readonly text: string;
  readonly words: readonly HeardWord[];
  /** For each word the mark that it belongs to; "+what" if it only goes on with it. */
  readonly marks: readonly string[];
}

const marked = /\[(\w+) ([^[\]]*)\]/g;

function sentenceIn(line: string, before: string | undefined): Sentence {
  const [label = '', typed = ''] = line.split('\t');
  const spans: { readonly mark: string; readonly from: number; readonly to: number }[] = [];
  let text = '';
  let read = 0;
  for (const { 0: whole, 1: mark = '', 2: said = '', index } of typed.matchAll(marked)) {
    text += typed.slice(read, index);
    spans.push({ mark, from: text.length, to: text.length + said.length });
    text += said;
    read = index + whole.length;
  }
  text += typed.slice(read);
  const words = wordsIn(text);
  const spanOf = (word: HeardWord | undefined) =>
    word && spans.find(({ from, to }) => word.from >= from && word.from < to);
  const marks = words.map((word, at) => {
    const span = spanOf(word);
    return span ? (span === spanOf(words[at - 1]) ? `+${span.mark}` : span.mark) : '';
  });
  const [form = '', page] = label.replace('+', '').split('/');
  return { form, page, goesOn: label.startsWith('+'), before, text, words, marks };
}

/** One file is a conversation. */
export function sentencesIn(file: string): readonly Sentence[] {
  let before: string | undefined;
  return file
    .trim()
    .split('\n')
    .map((line) => {
      const sentence = sentenceIn(line, before);
      if (sentence.form !== 'same') before = sentence.form;
      return sentence;
    })
    .filter(({ words }) => words.length > 0);
}

const folder = new URL('sentences/', import.meta.url);

const files = (): readonly string[] => readdirSync(folder).sort();
const read = (name: string): string => readFileSync(new URL(name, folder), 'utf8');

/** @param isWanted which files, that is, whose sentences */
export const allSentences = (isWanted: (file: string) => boolean = () => true): readonly Sentence[] =>
  files()
    .filter(isWanted)
    .flatMap((name) => sentencesIn(read(name)));

const often = 2;

/** All that was said more than once, whatever it means, the commonest first. */
export function wordsSaid(all: readonly Sentence[]): readonly string[] {
  const times = new Map<string, number>();
  for (const { words } of all) for (const { word } of words) times.set(word, (times.get(word) ?? 0) + 1);
  const common = [...times].filter(([, count]) => count >= often);
  return common.sort(([, one], [, other]) => other - one).map(([word]) => word);
}

export const fingerprintSize = 32;
/** By which it is seen whether all of them were learnt. */
export const fingerprint = (): Buffer => createHash('sha256').update(files().map(read).join('')).digest();

export const examplesOf = {
  /** What a page says is often what it was asked for, too. */
  page: (all: readonly Sentence[]): readonly Example[] => {
    const told = Object.entries(helpPages).flatMap(([page, { text }]) =>
      text.flatMap((one) => one.split(/[.:؛;]\s/u).map((said) => ({ page, words: wordsIn(said) }))),
    );
    return [...told, ...all].flatMap(({ page, words }) =>
      page ? { kind: page, features: sentenceFeatures(words, undefined) } : [],
    );
  },
  form: (all: readonly Sentence[]): readonly Example[] =>
    all.map(({ form, goesOn, before, words }) => ({
      kind: form,
      features: sentenceFeatures(words, goesOn ? before : undefined),
    })),
  /** With its topic, since it is learnt better what goes on with a sentence when it is learnt how. */
  goingOn: (all: readonly Sentence[]): readonly Example[] =>
    all.flatMap(({ form, goesOn, before, words }) => {
      const [topic] = form.split('.');
      return before ? [{ kind: goesOn ? `+${topic}` : topic!, features: goesOnFeatures(words, before) }] : [];
    }),
  marks: (all: readonly Sentence[]): readonly Example[] =>
    all.flatMap(({ form, words, marks }) =>
      marks.map((kind, at) => ({ kind, features: wordFeatures({ words, at, form, marks }) })),
    ),
};
