// Short sentences behind something that was told: the same once more, or what was wrong in it.
import { isAccount, type Reading } from './reading.ts';
import { spelled } from './words/spelling.ts';

const listed = (words: string) => new Set(words.trim().split(/\s+/).map(spelled));

const onceMore = listed('دیگه دیگر دیگم دیگهم another more');
/** "دو تومن دیگه هم امروز گرفت": the same again, and no correction. */
export const isOnceMore = (reading: Reading): boolean => {
  const { amounts, counts, words, pieces, unknown, text } = reading;
  const figures = [...amounts, ...counts.filter(({ unit }) => unit === '')];
  return (
    !/[؟?]/.test(text) &&
    figures.length === 1 &&
    onceMore.has(words[figures[0]!.to]?.word ?? '') &&
    unknown.length === 0 &&
    pieces.every((piece) => isAccount(reading, piece) || piece.named.length + piece.titles.length < 2)
  );
};

const regrets = listed(`
  نه نخیر ببخشید ببخش شرمنده پوزش اشتباه غلط اشتباهی تصحیح اصلاح منظورم یادم درواقع no sorry oops actually mistake لا عفوا قصدي`);
const edge = /(?<=[،,؛;.!:])\s+|\s+(?=(?:ولی|اما|چون|که)\s)/u;

/** "تصحیح می‌کنم: یک میلیون و ششصد بود، رسید را پیدا کردم": only what was wrong, without the reason. */
export function correctionIn({ text, words }: Reading, read: (part: string) => Reading): Reading | undefined {
  if (/[؟?]/.test(text) || !words.some(({ word }) => regrets.has(word))) return;
  const parts = text.split(edge).map((part) => read(part.trim()));
  const [told, ...others] = parts.filter(
    ({ amounts, counts, times }) => amounts.length + counts.length + times.length > 0,
  );
  const isAlone = told !== undefined && others.length === 0 && parts.length > 1;
  return isAlone && told.unknown.length === 0 && told.pieces.every((piece) => isAccount(told, piece))
    ? told
    : undefined;
}
