// What somebody typed into a field for numbers. "0,07" is seven hundredths: it must neither become seven nor nothing.
import { toLatinDigits } from '#core/model/format.ts';

/** Null for an empty text, and NaN for one that is no number, or that could be meant as two. */
export function readNumber(text: string, decimal = false): number | null {
  const typed = toLatinDigits(text).trim().replaceAll('٬', '');
  if (typed === '') return null;
  const plain = decimal ? typed.replace(/[٫/,]/, '.') : typed.replace(/,(?=\d{3}(?:,|$))/g, '');
  const isThousand = decimal && /^[1-9]\d{0,2},\d{3}$/.test(typed);
  return !isThousand && /^\d+(?:\.\d+)?$/.test(plain) && (decimal || !plain.includes('.')) ? Number(plain) : Number.NaN;
}

/** Without groups, so that it is read again as it stands. */
export const numberText = (value: number | null): string =>
  value === null || Number.isNaN(value)
    ? ''
    : value.toLocaleString('en', { useGrouping: false, maximumFractionDigits: 15 }).replace('.', '٫');
