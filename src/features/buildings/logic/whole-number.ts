// Whole numbers as people type them, such as the floor of a unit; there are floors below the ground.
import { toLatinDigits } from '#core/model/format.ts';

/** Null for an empty text, undefined for what is no whole number. */
export function wholeNumberIn(text: string): number | null | undefined {
  const typed = toLatinDigits(text).trim().replace(/^−/, '-');
  if (typed === '') return null;
  return /^-?\d{1,4}$/.test(typed) ? Number(typed) : undefined;
}
