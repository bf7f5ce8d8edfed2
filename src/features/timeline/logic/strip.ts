// Where the events of a timeline lie on a strip that shows its years.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { jalaliToDate, toJalali, type When } from '#core/model/jalali.ts';
import type { Timeline } from './timeline.ts';

export interface Strip {
  readonly start: Date;
  /** From 0 to 1; what lies outside is moved to the nearer end. */
  placeOf(date: Date): number;
  /** The first days of the years to come. */
  readonly newYears: readonly { readonly year: number; readonly place: number }[];
}

export function stripOf({ from, to, years }: Pick<Timeline, 'from' | 'to' | 'years'>, today: When): Strip {
  const start = from ?? startOfDay(today);
  const end = to ?? new Date(start.getFullYear() + years, start.getMonth(), start.getDate());
  const days = (date: Date) => dayNumber(date) - dayNumber(start);
  const length = Math.max(days(end), 1);
  const { year } = toJalali(start);
  return {
    start,
    placeOf: (date) => Math.min(Math.max(days(date) / length, 0), 1),
    newYears: Array.from({ length: years + 1 }, (_, index) => year + index + 1)
      .map((next) => ({ year: next, place: days(jalaliToDate(next, 1)) / length }))
      .filter(({ place }) => place > 0 && place < 1),
  };
}
