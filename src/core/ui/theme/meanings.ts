// One colour for each meaning, the same on every page.
import { type ColorToken, colorOf } from './palette.ts';

export const meaningColors = {
  income: 'success',
  expense: 'danger',
  /** Money that only changes its place. */
  transfer: 'info',
  need: 'success',
  want: 'warning',
} as const satisfies Readonly<Record<string, ColorToken>>;

export const colorOfMeaning = (meaning: keyof typeof meaningColors) => colorOf(meaningColors[meaning]);
