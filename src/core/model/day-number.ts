// Days counted on the calendar: a difference is right whatever the clocks did in between.
import type { When } from './jalali.ts';

/** The length of a day on which no clock is changed. */
export const dayMs = 86_400_000;
/** So far the clocks of Tehran are ahead of UTC, in every season. */
export const tehranAheadMs = 3.5 * 3_600_000;

/** The local day of the moment; the next day has the next number. */
export function dayNumber(when: When): number {
  const date = new Date(when);
  return Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / dayMs;
}

/** That day at the hour of another moment: what is entered on one day stays in the order in which it was entered. */
export function atTimeOf(time: Date, day: Date): Date {
  const date = new Date(day);
  date.setHours(time.getHours(), time.getMinutes(), time.getSeconds(), time.getMilliseconds());
  return date;
}

/** The start of the local day, or of the one so many days later. */
export function startOfDay(when: When, later = 0): Date {
  const date = new Date(when);
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + later);
}
