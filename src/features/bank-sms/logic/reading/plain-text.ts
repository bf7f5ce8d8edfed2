// One way of writing for all banks: Latin digits, Persian letters, commas between thousands, no invisible marks.
import { toLatinDigits } from '#core/model/format.ts';

const steps: readonly (readonly [RegExp, string])[] = [
  [/\r\n?/g, '\n'],
  [/\u200c/g, ' '],
  [/[\u200b-\u200f\u202a-\u202e\u2066-\u2069\ufeff\u0640]/g, ''],
  [/[يى]/g, 'ی'],
  [/ك/g, 'ک'],
  [/[\u00a0\u2000-\u200a\u202f\u205f\u3000\t]/g, ' '],
  [/[\u2010-\u2015\u2212\ufe58\ufe63\uff0d]/g, '-'],
  [/[\ufe62\uff0b]/g, '+'],
  [/[\uff1a\ufe55]/g, ':'],
  [/٬/g, ','],
];

/** 1.250.000 and the like; a date has other groups. */
const otherGroups = /(?<![\d/.,])\d{1,3}(?:([،٫./])\d{3})(?:\1\d{3})*(?![\d/.٫،])/g;

/** Blanks say nothing, and thousands of them would keep the patterns busy for seconds. */
export const withoutLongGaps = (text: string) => text.replace(/\s{9,}/g, (gap) => (gap.includes('\n') ? '\n' : ' '));

export function plainMessageText(body: string): string {
  const text = steps.reduce(
    (plain, [pattern, replacement]) => plain.replace(pattern, replacement),
    toLatinDigits(body),
  );
  return withoutLongGaps(text)
    .replace(otherGroups, (number, separator: string) => number.replaceAll(separator, ','))
    .replace(/٫/g, '.');
}
