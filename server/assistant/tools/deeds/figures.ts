// Figures as people shorten them: "بکن ۴", "شد ۳۸", "سه تومن". How much it was before tells what is meant.
import type { Reading, SpokenCount } from '../../reading.ts';
import type { SpokenAmount } from '../../words/amounts.ts';
import { numberAt } from '../../words/numbers.ts';
import { isCounted } from '../../words/units.ts';
import { type Clause, isIn } from './clauses.ts';

export interface Figure {
  readonly from: number;
  readonly to: number;
  /** All that it can stand for, in rials. */
  readonly meant: readonly number[];
}

const toman = 10;
const scales = [1, 1e3, 1e6].map((scale) => scale * toman);
/** Nobody pays less, and nobody so much, in rials. */
const [least, most] = [10_000, 1e12];

const ofAmount = ({ from, to, rials, figure, unclear }: SpokenAmount): readonly Figure[] => {
  if (rials === null) return [];
  // "زیر ۲۰۰ تومن" are thousands in a purse, and millions on a savings account.
  const isShort = rials === figure * 1e3 * toman;
  return [{ from, to, meant: unclear.length > 0 ? unclear : isShort ? [rials, rials * 1e3] : [rials] }];
};
const ofCount = (words: Reading['words'], { from, to, value, unit }: SpokenCount): readonly Figure[] => {
  // "سوم هر برج" is a day, "دو بار" no sum.
  if (numberAt(words, from)?.isOrdinal || isCounted(words[to]?.word ?? '')) return [];
  const meant = scales.map((scale) => value * scale).filter((rials) => rials >= least && rials <= most);
  return unit === '' && meant.length > 0 ? [{ from, to, meant }] : [];
};

export const figuresIn = (
  { words, amounts, counts }: Reading,
  clause: Pick<Clause, 'from' | 'to'>,
): readonly Figure[] =>
  [...amounts.flatMap(ofAmount), ...counts.flatMap((count) => ofCount(words, count))]
    .filter(isIn(clause))
    .sort((a, b) => a.from - b.from);

const distance = (one: number, other: number) => Math.abs(Math.log(one / other));

/** The one that lies nearest to what is usual there, in rials. */
export const nearest = ({ meant }: Figure, usual: number): number =>
  meant.toSorted((a, b) => distance(a, usual) - distance(b, usual))[0]!;

const many: Readonly<Record<string, number>> = { یک: 1, یه: 1, دو: 2, سه: 3 };

/** "نصف بدهی", "یک سوم بدهی": how much of it. */
export function shareIn({ words }: Pick<Reading, 'words'>): number | undefined {
  if (words.some(({ word }) => word.startsWith('نصف'))) return 0.5;
  const at = words.findIndex(({ word }) => word === 'سوم' || word === 'چهارم');
  const parts = many[words[at - 1]?.word ?? ''];
  return parts && parts / (words[at]!.word === 'سوم' ? 3 : 4);
}

const percents = /^(?:درصد|percent|%|٪)/;
const multiples: Readonly<Record<string, number>> = { نصف: 0.5, نصفش: 0.5, نصفشو: 0.5, دوبرابر: 2 };

/** "نصفش کن", "ده درصد زیاد کن", "دو برابرش کن": how many times as much it is to be. */
export function factorIn({ words, counts }: Reading, isLess: boolean): number | undefined {
  const percent = counts.find(({ to }) => percents.test(words[to]?.word ?? ''))?.value;
  if (percent) return 1 + ((isLess ? -1 : 1) * percent) / 100;
  const times = words.findIndex(({ word }) => word.startsWith('برابر'));
  const said = times > 0 ? numberAt(words, times - 1)?.value : undefined;
  return said ?? words.flatMap(({ word }) => multiples[word] ?? [])[0];
}
