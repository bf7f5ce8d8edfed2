// "۱۸۵ بود نه ۲۸۵", "نوشته بودم ۴۸۰ ولی ۴۵۰ است": of two sums one holds, and the other was written by mistake.
import type { Reading } from '../../reading.ts';
import { type Figure, figuresIn } from './figures.ts';

const not = /^(?:نه|not|مو|مش|مب)$/;
const wrote = /^(?:نوشتم|نوشتی|نوشته|زدم|زدی|زده)$/;
const helping = /^(?:بودم|بودی|شده|کردم|کردی)$/;
const was = /^(?:بود|بوده|است|شد|شده)$/;
const wrong = /^(?:اشتباه|غلط|نادرست|خطا)/;
const right = /^(?:درستش|صحیحش|درسته?|صحیح)$/;

interface Sums {
  /** The one that holds. */
  readonly right: Figure | undefined;
  readonly mistaken: Figure | undefined;
}

export function sumsTold({ words }: Pick<Reading, 'words'>, figures: readonly Figure[]): Sums {
  const wordAt = (at: number) => words[at]?.word ?? '';
  const [one, two] = figures;
  // "۱۳۳ رو اشتباه زدم، ۱۱۳ بود"
  const hasWrote = ({ from, to }: Figure) =>
    !was.test(wordAt(to)) &&
    (wrote.test(wordAt(from - 1)) || (helping.test(wordAt(from - 1)) && /^(?:نوشته|ثبت|زده)$/.test(wordAt(from - 2))));
  const isBetween = (said: RegExp) => words.slice(one!.to, two!.from).some(({ word }) => said.test(word));
  // "نوشتم نون ۵۰ ولی ۸۰ بود"
  const isCorrected =
    one !== undefined &&
    two !== undefined &&
    isBetween(/^(?:ولی|اما)$/) &&
    was.test(wordAt(two.to)) &&
    words.slice(0, one.from).some(({ word }) => wrote.test(word));
  const mistaken =
    one && two
      ? (figures.find(({ to }) => wordAt(to) === 'نبود') ??
        // "۳۸۷ بود من ۳۷۸ زدم"
        figures.find(({ to }, at) => wrote.test(wordAt(to)) && /^بوده?$/.test(wordAt(figures[1 - at]?.to ?? -1))) ??
        figures.find(({ from }) => not.test(wordAt(from - 1))) ??
        figures.find(hasWrote) ??
        // "اون ۶۲۰ اشتباهه، ۵۶۰ بود", "گفتم ۴۵۰ بود، درستش ۵۴۰ است"
        (isCorrected || isBetween(wrong) || right.test(wordAt(two.from - 1)) ? one : undefined))
      : undefined;
  return { right: figures.findLast((figure) => figure !== mistaken), mistaken };
}

export const sumsIn = (reading: Reading): Sums =>
  sumsTold(reading, figuresIn(reading, { from: 0, to: reading.words.length }));
