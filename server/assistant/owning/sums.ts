// Sums as people say them of gold and houses, where thousands, millions and milliards are left out: what a thing costs tells which.
import type { Reading, SpokenCount } from '../reading.ts';
import type { Frame } from './frame.ts';

const scaled = /هزار|میلیون|ملیون|میلیارد|ملیارد|thousand|million|billion|ألف|الف|مليون|مليار/u;
const scales = [1, 1e3, 1e6, 1e9];
const tomanRials = 10;
const leastBare = 10;

const distance = (rials: number, expected: number) => Math.abs(Math.log(rials / expected));

/** "صد و چهل و هشت و هشتصد": 148 thousands and 800. */
const partedBy = (counts: readonly SpokenCount[], words: Reading['words']): readonly SpokenCount[] =>
  counts.flatMap((one, index) => {
    const isRest = (first: SpokenCount | undefined, rest: SpokenCount | undefined) =>
      first?.unit === '' &&
      rest?.unit === '' &&
      words[first.to]?.word === 'و' &&
      rest.from === first.to + 1 &&
      first.value < 1000 &&
      rest.value >= 100 &&
      rest.value < 1000;
    if (isRest(counts[index - 1], one)) return [];
    const next = counts[index + 1];
    return isRest(one, next) ? [{ ...one, value: one.value * 1000 + next!.value, to: next!.to }] : [one];
  });

/** Of several scales the one that comes nearest to what is usual. */
export const nearest = (candidates: readonly number[], expected: number): number =>
  candidates.toSorted((one, other) => distance(one, expected) - distance(other, expected))[0]!;

export interface SpokenSum {
  readonly from: number;
  /** All that it may mean, in rials. */
  readonly all: readonly number[];
}

/**
 * In the order in which they were said.
 * @param counted a bare number that tells how many, and no money
 */
export function spokenSums(
  { reading, subjects }: Pick<Frame, 'reading' | 'subjects'>,
  counted?: number,
): readonly SpokenSum[] {
  const { words, text } = reading;
  const isFree = ({ from }: { readonly from: number }) => !subjects.some((one) => from >= one.from && from < one.to);
  // "۱۶.۱ بود نه ۱۶.۴"
  const isDenied = (from: number) => from > 1 && words[from - 1]?.word === 'نه';
  // "۱۸ عیار" tells what gold it is.
  const isFineness = (to: number) => /^(?:عیار|قیراط|karats?|carats?|k)$/.test(words[to]?.word ?? '');
  return [
    ...reading.amounts
      .filter(({ rials, from, to }) => rials !== null && !isDenied(from) && !isFineness(to))
      .map(({ rials, figure, from, to }) => {
        const said = text.slice(words[from]!.from, words[to - 1]!.to);
        const plain = Math.round(figure * tomanRials);
        // "دلار دونه‌ای ۱۵۵ و نیم" are thousands, "ماشین رو ۷۶۵ و نیم" millions.
        const unscaled = [rials!, rials! / 1000, ...scales.map((scale) => plain * scale)];
        return { from, all: scaled.test(said) ? [rials!] : unscaled };
      }),
    ...partedBy(reading.counts, words)
      .filter(
        (one) =>
          one.unit === '' &&
          one.value >= leastBare &&
          one.value !== counted &&
          isFree(one) &&
          !isDenied(one.from) &&
          !isFineness(one.to),
      )
      .map(({ value, from }) => ({ from, all: scales.map((scale) => value * tomanRials * scale) })),
  ].sort((one, other) => one.from - other.from);
}

/** @param expected what such a sum should come to, in rials */
export const meantBy = (frame: Pick<Frame, 'reading' | 'subjects'>, expected: () => number): readonly number[] =>
  spokenSums(frame).map(({ all }) => nearest(all, expected()));
