// "یارانه ریختن؟", "از اسنپ چقدر درآمد داشتیم؟": an income that stands nowhere in the books. That is told, and no other one.
import type { Piece } from '../../household.ts';
import type { Question } from '../../question.ts';
import type { Answer } from '../../tool.ts';
import { formsOf } from '../../words/endings.ts';
import { isGivenName } from '../../words/people.ts';
import { type Word, wordSet } from '../../words/spelling.ts';
import { pickOf } from './pick.ts';

const ofTheirOwn = wordSet('یارانه بازنشستگی مستمری کارانه کمک‌هزینه جایزه پاداش');

/** Whoever names one of these asks after no other income. */
export const isIncomeApart = ({ word }: Word): boolean => formsOf(word).some((form) => ofTheirOwn.has(form));

/** "کارانه" only sounds like "کار آزاد". */
const isCalledSo = ({ titles, named }: Piece, { word }: Word): boolean =>
  [...titles, ...named.map(({ name }) => name)].some((name) => formsOf(word).some((form) => name.includes(form)));

export function unrecordedIncome(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { words, pieces } = reading;
  const isWritten = (word: Word, at: number) =>
    pieces.some((piece) => at >= piece.from && at < piece.to && isCalledSo(piece, word));
  const named = words.find((word, at) => isIncomeApart(word) && !isWritten(word, at));
  if (!named || reading.heard.some(({ marks }) => marks.includes('without'))) return;
  question.takeAll();
  const { t } = basis;
  const { word } = named;
  return { text: t(`«${word}» ثبت نشده است.`, `“${word}” is not recorded.`, `«${word}» غير مسجّل.`) };
}

/** Money is spent on it, but none ever came from it. */
export function unearned(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { words, pieces, unknown, text, amounts } = reading;
  const isSource = (piece: Piece) =>
    piece.named.some(({ kind }) => kind !== 'category') || pickOf(question, piece, 'daramad') !== undefined;
  // "چند درصد درآمد خرج پارسا شد؟" asks for what was spent.
  const isOfShare = reading.heard.some(({ marks }) => marks.includes('share'));
  // "درآمد نرگس از کلاس‌هایش": what she is paid for is looked for.
  const sources = pieces.filter(({ from, to }) => to - from > 1 || !isGivenName(words[from]!.word));
  if (sources.length === 0 || amounts.length > 0 || isOfShare || sources.some(isSource)) return;
  let [first, last] = [Math.min(...sources.map(({ from }) => from)), Math.max(...sources.map(({ to }) => to - 1))];
  while (unknown.includes(words[first - 1]!)) first--;
  while (unknown.includes(words[last + 1]!)) last++;
  question.takeAll();
  const { t } = basis;
  const name = text.slice(words[first]!.from, words[last]!.to);
  return {
    text: t(`درآمدی از «${name}» ثبت نشده است.`, `No income from “${name}” is recorded.`, `لا دخل مسجّل من «${name}».`),
  };
}
