// "نصفش", "یک سومش", "ده درصدش", "دو برابرش": so much of a sum that was spoken of.
import type { Reading } from '../reading.ts';
import { numberAt } from '../words/numbers.ts';
import { wordSet } from '../words/spelling.ts';

const halves = wordSet('نیمی نیمیش نصفش نصف نصفه نصفشو نصفشم half نصفها نصفه');
const parts = wordSet('سوم چهارم پنجم ششم دهم third quarter tenth');
const times = wordSet('برابر برابرش برابرشو times');
const percents = wordSet('درصد درصدش درصدشو percent بالمئة');

export interface Part {
  readonly factor: number;
  readonly from: number;
  readonly to: number;
}

/**
 * A half word wins wherever it stands. Otherwise the first position is taken where a number above
 * zero is directly followed by a times, percent or part word.
 */
export function partIn({ words }: Reading): Part | undefined {
  const half = words.findIndex(({ word }) => halves.has(word));
  if (half >= 0) return { factor: 0.5, from: half, to: half + 1 };
  for (const at of words.keys()) {
    const number = numberAt(words, at);
    const next = words[at + (number?.length ?? 0)]?.word ?? '';
    if (!number || number.value <= 0) continue;
    // Word positions, with `to` exclusive: «ده درصدش» at the start gives 0 to 2 and a factor of
    // 0.1.
    const found = { from: at, to: at + number.length + 1 };
    if (times.has(next)) return { ...found, factor: number.value };
    if (percents.has(next)) return { ...found, factor: number.value / 100 };
    // The ending «ش» is taken off so that numberAt can read the bare word. Only a leading one
    // counts: «یک سومش» becomes 1 / 3.
    const bare = [...parts].find((word) => next === word || next === `${word}ش`);
    const value = number.value === 1 && bare ? numberAt([{ ...words[at]!, word: bare }], 0)?.value : undefined;
    if (value) return { ...found, factor: 1 / value };
  }
}
