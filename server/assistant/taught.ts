// What the office teaches: phrases of intents, and the rules that keep an intent out of a sentence.
import { arabicWords } from './lexicon/arabic-words.ts';
import { isFiller } from './lexicon/read.ts';
import { sameWord } from './lexicon/same-words.ts';
import { type Pieces, piecesOf, sizeOf } from './likeness.ts';
import { languageOf, type Reading } from './reading.ts';
import { inSlices } from './slices.ts';
import { formsOf } from './words/endings.ts';
import { type Word, wordsOf } from './words/spelling.ts';
import { timesIn } from './words/times.ts';

export interface Intent {
  readonly key: string;
  readonly tool: string;
  /** What the tool is told beside the question. */
  readonly args: Readonly<Record<string, unknown>>;
  readonly phrases: readonly string[];
  /** One word of each group has to be there. */
  readonly require: readonly (readonly string[])[];
  /** None of these may be there. */
  readonly forbid: readonly string[];
  readonly needsName: boolean;
  readonly needsAmount: boolean;
  /** Words that nobody else knows, and that mean this here. */
  readonly learnt?: ReadonlySet<string>;
}

/** Why an intent does not answer, though it would understand. */
export interface Exclusion {
  readonly key: string;
  readonly missingRequire: readonly (readonly string[])[];
  readonly forbidden: readonly string[];
  readonly needsName: boolean;
  readonly needsAmount: boolean;
}

export interface Likeness {
  readonly key: string;
  /** From 0 to 1. */
  readonly score: number;
}

/** The telling words, as they are compared. */
const telling = (words: readonly string[]) => words.filter((word) => !isFiller(word)).map(sameWord);

/** The same of a text. */
export const tellingWords = (text: string): readonly string[] => telling(wordsOf(text).map(({ word }) => word));

interface PhraseRead {
  readonly words: readonly string[];
  readonly pieces: Pieces;
}

const known = new Map<string, PhraseRead>();

/** With each change of the office all phrases are asked for again. */
function readPhrase(phrase: string): PhraseRead {
  const held = known.get(phrase);
  if (held) return held;
  const words = wordsOfPhrase(phrase);
  const read = { words, pieces: piecesOf(words) };
  if (known.size > 20_000) known.clear();
  known.set(phrase, read);
  return read;
}

/** All at once, with the first question after a start, they would hold everybody up. */
export const readPhrases = (phrases: readonly string[]) => inSlices(phrases, readPhrase);

function wordsOfPhrase(phrase: string): readonly string[] {
  const words = languageOf(phrase, 'fa') === 'ar' ? arabicWords(phrase) : wordsOf(phrase);
  // What is left at the end of the month is another question than what is left.
  const times = timesIn(words, Date.now(), 'fa').filter(
    ({ period }) => period.kind !== 'day' || +period.from < Date.now(),
  );
  return telling(words.flatMap(({ word }, at) => (times.some(({ from, to }) => at >= from && at < to) ? [] : [word])));
}

const myself = new Set(['من', 'خودم', 'بنده']);

/** Times and amounts are told from a sentence, and never taught. Names mostly are, too. */
function wordsOfSentence(
  { words, times, amounts, pieces, unknown, heard }: Reading,
  hasNames: boolean,
): readonly string[] {
  const told = [...times, ...amounts, ...(hasNames ? [] : pieces)];
  const left = words.filter((_, at) => !told.some(({ from, to }) => at >= from && at < to));
  // "میشه خرج کرد" asks what one may, though "میشه" alone says nothing.
  const allowed = heard.filter(({ marks, from, to }) => marks.includes('can') && to - from > 1);
  // "درآمد خودم" is not that of all.
  const isOwner = (said: Word) =>
    myself.has(said.word) && heard.some(({ marks, to }) => marks.includes('income') && words[to] === said);
  const isTelling = (said: Word) =>
    unknown.includes(said) || isOwner(said) || allowed.some(({ from, to }) => words.slice(from, to).includes(said));
  // What nobody could explain tells something, whatever it means elsewhere.
  return left.flatMap((said) => (isTelling(said) ? [said.word] : telling([said.word])));
}

const keyOf = (words: readonly string[]) => [...new Set(words)].sort().join(' ');

export class Taught {
  readonly #exact = new Map<string, string>();
  readonly #phrases: readonly { readonly key: string; readonly size: number }[];
  /** By a piece: the places of the phrases that have it, each with its weight there. */
  readonly #byPiece = new Map<string, (readonly [place: number, weight: number])[]>();

  constructor(intents: readonly Intent[]) {
    const phrases = intents.flatMap(({ key, phrases: own }) => own.map((phrase) => ({ key, ...readPhrase(phrase) })));
    for (const { key, words } of phrases) {
      const said = keyOf(words);
      if (said && !this.#exact.has(said)) this.#exact.set(said, key);
    }
    const saying = phrases.filter(({ words }) => words.length > 0);
    this.#phrases = saying.map(({ key, pieces }) => ({ key, size: sizeOf(pieces) }));
    for (const [place, { pieces }] of saying.entries()) {
      for (const [piece, weight] of pieces) {
        const held = this.#byPiece.get(piece);
        if (held) held.push([place, weight]);
        else this.#byPiece.set(piece, [[place, weight]]);
      }
    }
  }

  /** The intent whose phrase is the sentence, but for times and amounts, and for names that the phrase does not hold. */
  sameAs(reading: Reading): { readonly key: string; readonly holdsNames: boolean } | undefined {
    for (const holdsNames of [true, false]) {
      const key = this.#exact.get(keyOf(wordsOfSentence(reading, holdsNames)));
      if (key !== undefined) return { key, holdsNames };
    }
  }

  /** How near each intent comes, the best first. */
  near(reading: Reading): readonly Likeness[] {
    const own = piecesOf(wordsOfSentence(reading, false));
    const shared = new Float64Array(this.#phrases.length);
    for (const [piece, weight] of own) {
      for (const [place, other] of this.#byPiece.get(piece) ?? []) shared[place]! += weight * other;
    }
    const size = sizeOf(own);
    const best = new Map<string, number>();
    for (const [place, phrase] of this.#phrases.entries()) {
      // Nothing in common with a sentence without a telling word.
      const score = shared[place]! === 0 ? 0 : shared[place]! / (size * phrase.size);
      best.set(phrase.key, Math.max(best.get(phrase.key) ?? 0, score));
    }
    return [...best].map(([key, score]) => ({ key, score })).sort((a, b) => b.score - a.score);
  }
}

/** Undefined where nothing keeps it out. */
export function exclusionOf(intent: Intent, { words, pieces, amounts }: Reading): Exclusion | undefined {
  const said = new Set(words.flatMap(({ word }) => formsOf(word)));
  const isSaid = (text: string) => wordsOf(text).every(({ word }) => said.has(word));
  const exclusion = {
    key: intent.key,
    missingRequire: intent.require.filter((group) => group.length > 0 && !group.some(isSaid)),
    forbidden: intent.forbid.filter(isSaid),
    needsName: intent.needsName && pieces.length === 0,
    needsAmount: intent.needsAmount && amounts.length === 0,
  };
  const { missingRequire, forbidden, needsName, needsAmount } = exclusion;
  return missingRequire.length + forbidden.length > 0 || needsName || needsAmount ? exclusion : undefined;
}
