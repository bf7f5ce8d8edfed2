// Amounts that leave out both thousand and million: "یک و دویست", "دو و نیم".
import type { Word } from './spelling.ts';

interface Count {
  readonly value: number;
  readonly from: number;
  readonly to: number;
}

const thousand = 1000;
const tomanRials = 10;
/** Nobody leaves that out of more. */
export const mostMillions = 200;

const one = new Set(['یک', 'یه', 'one', 'a']);

/** "یک و دویست" is a million and two hundred thousand, "دو و نیم" two and a half; in rials. */
export function millionAnd(counts: readonly Count[], words: readonly Word[]): number | undefined {
  const last = counts.at(-1);
  if (!last) return;
  const isHalf = words[last.to]?.word === 'و' && words[last.to + 1]?.word === 'نیم';
  const million = tomanRials * thousand * thousand;
  if (counts.length === 1 && isHalf && last.value < mostMillions) return million * (last.value + 0.5);
  if (last.value < 100 || last.value >= thousand || words[last.from - 1]?.word !== 'و') return;
  const first = counts.length === 2 && counts[0]!.to === last.from - 1 ? counts[0]!.value : undefined;
  const millions = first ?? (one.has(words[last.from - 2]?.word ?? '') ? 1 : undefined);
  return millions && millions < mostMillions ? million * millions + tomanRials * thousand * last.value : undefined;
}
