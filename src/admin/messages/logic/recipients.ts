// The numbers that somebody typed or pasted, in whatever form.
import { isValidIranianMobile, normalizeIranianPhone } from '#core/model/mobile-number.ts';

interface Recipients {
  readonly mobiles: readonly string[];
  /** What is no mobile number, as it was written. */
  readonly skipped: readonly string[];
}

/** One to a line, or parted by commas of either script. */
export function recipientsIn(text: string): Recipients {
  const written = text
    .split(/[\n,،;؛]/)
    .map((piece) => piece.trim())
    .filter(Boolean);
  return {
    mobiles: [...new Set(written.filter(isValidIranianMobile).map(normalizeIranianPhone))],
    skipped: written.filter((piece) => !isValidIranianMobile(piece)),
  };
}
