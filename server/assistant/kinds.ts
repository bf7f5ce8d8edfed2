// "لبنیات چقدر شد؟", "خرج مدرسه‌ی هستی": of what nobody wrote down by that name, all that belongs to it.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import type { HouseholdNames, Piece } from './household.ts';
import { kindAt } from './lexicon/kinds.ts';
import { isFiller } from './lexicon/read.ts';
import { sameWord } from './lexicon/same-words.ts';
import { isGivenName } from './words/people.ts';
import { wordsOf } from './words/spelling.ts';

const wordsIn = (title: string) => wordsOf(title).map(({ word }) => sameWord(word));

/** "شیر" is in "شیر و پنیر", and in no "شیر آب". */
function holds(title: string, thing: readonly string[]): boolean {
  const words = wordsIn(title);
  const from = words.findIndex((_, at) => thing.every((word, next) => words[at + next] === sameWord(word)));
  const longer = everydayThings('hazine', words).filter(
    ({ at, length }) => at <= from && at + length > from && length > thing.length,
  );
  const own = new Set(everydayThings('hazine', thing).map(({ row }) => row));
  return from >= 0 && longer.every(({ row }) => own.has(row));
}

/** "لبنیات، شیر و پنیر و ماست": what is only named as a part of it. */
function withExamples(words: readonly string[], from: number, things: readonly (readonly string[])[]): number {
  // "لوازم تحریر و مدرسه" names two things, though a "کیف مدرسه" is one of the first.
  const longestFirst = things.toSorted((one, other) => other.length - one.length);
  let to = from;
  for (let at = from; at < words.length; ) {
    const part = longestFirst.find((thing) => thing.every((word, next) => words[at + next] === word));
    if (part) to = at + part.length;
    else if (!besides.has(words[at]!)) break;
    at += part?.length ?? 1;
  }
  return to;
}

const besides = new Set(['و', 'با', 'مثل']);

/** Also with whose it is, unless that belongs to somebody else. */
export function kindIn(names: HouseholdNames, words: readonly string[], at: number): Omit<Piece, 'said'> | undefined {
  const kind = kindAt(words, at);
  if (!kind) return;
  const end = at + kind.length;
  const plain = names.pieceAt(words, at, end);
  // The household may have a category of that name.
  if (plain?.to === end && plain.named.length > 0) return;
  const all = new Set(kind.things.flatMap((thing) => names.titlesWith(thing).filter((title) => holds(title, thing))));
  const next = isFiller(words[end] ?? '') ? end + 1 : end;
  const owner = words[next] ?? '';
  const isOwned = isGivenName(owner) && [...all].some((title) => wordsIn(title).includes(owner));
  const ofOthers = (title: string) => wordsIn(title).some((word) => word !== owner && isGivenName(word));
  const titles = [...all].filter((title) => !isOwned || !ofOthers(title));
  if (titles.length === 0) return;
  const category = kind.category ? (names.longNameAt(wordsIn(kind.category), 0)?.named ?? []) : [];
  const parts = kind.length === 1 ? (plain?.parts ?? []) : [];
  return {
    ...{ from: at, to: withExamples(words, isOwned ? next + 1 : end, kind.things), named: [], titles, isKind: true },
    parts: [...category, ...parts.filter(({ kind: of }) => of !== 'category')],
  };
}
