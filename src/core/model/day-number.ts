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

/** The text of the moment at which a day begins in Tehran. */
const tehranStart = /^(\d{4}-\d\d)-\d\dT20:30:00\.000Z$/;
/** Until the autumn of 2022 Tehran changed its clocks: a day of then began at either of two hours, and stays as it is. */
const firstSteadyMonth = '2022-10';

/** A day as records hold it, by its start in Tehran, as the start of the same day here: abroad that is another moment. */
export function dayHere(held: string): string {
  const month = tehranStart.exec(held)?.[1];
  if (!month || month < firstSteadyMonth) return held;
  const day = new Date(Date.parse(held) + tehranAheadMs);
  return new Date(day.getUTCFullYear(), day.getUTCMonth(), day.getUTCDate()).toISOString();
}

/** The other way round. What has a time of day is a moment; without a zone it is the same day everywhere already. */
export function dayAsHeld(here: string): string {
  const isStart = here.endsWith('Z') && here >= firstSteadyMonth && +startOfDay(here) === Date.parse(here);
  return isStart ? new Date(dayNumber(here) * dayMs - tehranAheadMs).toISOString() : here;
}
