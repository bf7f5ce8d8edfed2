// Time as these reports count it: in hours on the clock of the households, so that days are whole whatever the clocks did.
import { dayMs, dayNumber } from '#core/model/day-number.ts';
import type { When } from '#core/model/jalali.ts';

/** Hours since the first of the day numbers, with a fraction. */
export function hourOf(when: When): number {
  const date = new Date(when);
  return dayNumber(date) * 24 + date.getHours() + date.getMinutes() / 60;
}

/** What has happened by now lies before this: hours have no smaller parts, and the present one counts. */
export const afterNow = (now: number): number => now + 1 / 60;

export const dayOf = (hour: number): number => Math.floor(hour / 24);

/** 2026-12-31 */
export const isoDay = (day: number): string => new Date(day * dayMs).toISOString().slice(0, 10);

/** The start of that day here. */
export function startOf(day: number): Date {
  const date = new Date(day * dayMs);
  return new Date(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate());
}

/** The end is no part of it. */
export interface Stretch {
  readonly from: number;
  readonly to: number;
}

export const isIn = ({ from, to }: Stretch, hour: number): boolean => hour >= from && hour < to;
