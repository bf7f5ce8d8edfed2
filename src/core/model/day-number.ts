// Days counted on the calendar: a difference is right whatever the clocks did in between.
import type { When } from './jalali.ts';

/** The local day of the moment; the next day has the next number. */
export function dayNumber(when: When): number {
  const date = new Date(when);
  return Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / 86_400_000;
}
