// "خرج شب یلدا چقدر شد، هندونه و انار و اینا": what is only named as a part of what was asked about.
import { recordedName } from '#core/model/given-names.ts';
import type { Piece } from '../../household.ts';
import type { Question } from '../../question.ts';
import { isForExample } from '../../words/and-such.ts';
import { isGivenName } from '../../words/people.ts';
import { deedOf, verbOf } from '../../words/verbs.ts';
import { categoriesOf, titlesOf } from './pick.ts';

const feasts = 'هدیه و مهمانی';
/** Whether all that bears the name is filed with the feasts. */
function isFeast({ basis }: Question, { named, titles }: Piece): boolean {
  const filed = named.length === 0 ? categoriesOf(basis, titles, 'hazine') : [];
  return filed.length > 0 && filed.every((name) => recordedName('transaction-category', name) === feasts);
}

/**
 * Behind the verb stand examples, where something was named before it, and "تولد هستی با کیک و کادو" is still one birthday: the
 * place of the first of them; Infinity where there are none.
 */
export function examplesFrom(question: Question): number {
  const { words, pieces, text } = question.reading;
  const at = words.findLastIndex(({ word }) => verbOf(word) !== undefined);
  // "هستی ماهی چقد خرج داره، مدرسه و کلاس و اینا" names what it goes on.
  const isThing = ({ from, to }: Piece) => from < at && !(to - from === 1 && isGivenName(words[from]!.word));
  if (isForExample(text) && pieces.some(isThing)) return at + 1;
  const feast = pieces.find(({ to }) => words[to]?.word === 'با');
  return feast && isFeast(question, feast) ? feast.to + 1 : Number.POSITIVE_INFINITY;
}

/** "بچه‌ها چقدر خرج داشتن": on whom it was spent. */
const costs = /خرج (?:داشت|دار)/u;
const before = new Set(['این', 'اون', 'که', 'و']);
/** "این بچه‌ها چقدر خرج غذای بیرون می‌کنن": who spends it. "لباس بچه‌ها" is for them. */
function isSpender({ words, pieces, text }: Question['reading'], { from, named }: Piece): boolean {
  const isFirst = from === 0 || before.has(words[from - 1]!.word);
  const isChildren = named.some(({ name }) => recordedName('transaction-category', name) === 'فرزند');
  const isTheirs = words.some(({ word }) => deedOf(word)?.who === 'they');
  return isFirst && isChildren && isTheirs && pieces.length > 1 && !costs.test(text);
}

const besides = new Set(['با', 'و', 'از', 'شامل', 'همراه', 'with', 'مع']);
/** "خرج امیر اینا" is that of all of them. */
const isFamily = ({ words }: Question['reading'], { to }: Piece): boolean =>
  isGivenName(words[to - 1]!.word) && /^(?:اینا|اینها)$/.test(words[to]?.word ?? '');

/** "پول مدرسه هستی چقدر شد با سرویس": a part of what was named already. */
export function isExample(question: Question, piece: Piece, flow: string): boolean {
  const { basis, reading } = question;
  const { words, pieces } = reading;
  if (piece.from >= examplesFrom(question) || isSpender(reading, piece) || isFamily(reading, piece)) return true;
  const kind = pieces.find(({ isKind, to }) => isKind && to <= piece.from);
  const own = kind && besides.has(words[piece.from - 1]?.word ?? '') ? titlesOf(basis, piece.titles, flow) : [];
  return own.length > 0 && own.every((title) => kind!.titles.includes(title));
}
