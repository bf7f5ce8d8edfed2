// The Persian calendar: dates, months and their texts. Month names and digits are Persian in every language.
import { isValidJalaaliDate, j2d, jalaaliMonthLength, jalaaliToDateObject, toJalaali } from 'jalaali-js';
import { toPersianDigits } from './format.ts';

/** A moment: a Date, epoch milliseconds or a date as records hold it. */
export type When = Date | number | string;

export interface YearMonth {
  readonly year: number;
  /** 1 to 12 */
  readonly month: number;
}

export interface JalaliDate extends YearMonth {
  readonly day: number;
  /** 1 = Saturday … 7 = Friday */
  readonly weekday: number;
}

export const jalaliMonthNames = [
  'فروردین',
  'اردیبهشت',
  'خرداد',
  'تیر',
  'مرداد',
  'شهریور',
  'مهر',
  'آبان',
  'آذر',
  'دی',
  'بهمن',
  'اسفند',
] as const;

export const jalaliMonthName = (month: number): string => {
  const name = jalaliMonthNames[month - 1];
  if (!name) throw new RangeError(`no month ${month}`);
  return name;
};

/** The day on which the moment falls here, in local time. */
export function toJalali(when: When): JalaliDate {
  const date = new Date(when);
  const { jy, jm, jd } = toJalaali(date);
  return { year: jy, month: jm, day: jd, weekday: ((date.getDay() + 1) % 7) + 1 };
}

/** The start of that day, in local time. */
export function jalaliToDate(year: number, month: number, day = 1): Date {
  if (!isValidJalaaliDate(year, month, day)) throw new RangeError(`no date ${year}/${month}/${day}`);
  return jalaaliToDateObject(year, month, day);
}

export function jalaliMonthLength(year: number, month: number): number {
  jalaliMonthName(month);
  return jalaaliMonthLength(year, month);
}

/** The weekday of the first of the month: 1 = Saturday. */
export const firstWeekdayOfJalaliMonth = (year: number, month: number): number => ((j2d(year, month, 1) + 2) % 7) + 1;

export const yearMonthOf = (when: When): YearMonth => {
  const { year, month } = toJalali(when);
  return { year, month };
};

export function addMonths({ year, month }: YearMonth, count: number): YearMonth {
  const total = year * 12 + (month - 1) + count;
  return { year: Math.floor(total / 12), month: (((total % 12) + 12) % 12) + 1 };
}

/** The same day and time so many months later; a day that the new month lacks becomes its last. */
export function addJalaliMonths(when: When, count: number): Date {
  const time = new Date(when);
  const from = toJalali(time);
  const { year, month } = addMonths(from, count);
  const moved = jalaliToDate(year, month, Math.min(from.day, jalaliMonthLength(year, month)));
  moved.setHours(time.getHours(), time.getMinutes(), time.getSeconds(), time.getMilliseconds());
  return moved;
}

/** First and last moment of a month, for filters whose bounds are both included. */
export const jalaliMonthStart = ({ year, month }: YearMonth): Date => jalaliToDate(year, month);
export function jalaliMonthEnd({ year, month }: YearMonth): Date {
  const end = jalaliToDate(year, month, jalaliMonthLength(year, month));
  end.setHours(23, 59, 59, 999);
  return end;
}

const padded = (value: number, length = 2) => {
  if (value < 0 || value > 9999) throw new RangeError(`no four-digit year ${value}`);
  return String(value).padStart(length, '0');
};

/** ۱۴۰۴/۰۱/۰۱ */
export function formatJalaliDate(when: When): string {
  const { year, month, day } = toJalali(when);
  return toPersianDigits(`${padded(year, 4)}/${padded(month)}/${padded(day)}`);
}

/** ۱ فروردین */
export function formatJalaliDayMonth(when: When): string {
  const { month, day } = toJalali(when);
  return toPersianDigits(`${day} ${jalaliMonthName(month)}`);
}

/** فروردین ۱۴۰۴ */
export const formatJalaliMonthYear = ({ year, month }: YearMonth): string =>
  toPersianDigits(`${jalaliMonthName(month)} ${padded(year, 4)}`);

/** ۱ فروردین ۱۴۰۴ */
export const formatJalaliDateLong = (when: When): string =>
  `${formatJalaliDayMonth(when)} ${toPersianDigits(padded(toJalali(when).year, 4))}`;

/** Without the year when that is the one of `now`. */
export const formatJalaliDateShort = (when: When, now: When): string =>
  toJalali(when).year === toJalali(now).year ? formatJalaliDayMonth(when) : formatJalaliDateLong(when);

/** ۱ فروردین ۱۴۰۴، ۰۹:۰۵ */
export function formatJalaliDateTime(when: When): string {
  const time = new Date(when);
  return `${formatJalaliDateLong(time)}، ${toPersianDigits(`${padded(time.getHours())}:${padded(time.getMinutes())}`)}`;
}

/** 2025-03-21, the local day in the calendar that the server speaks. */
export function isoDateText(when: When): string {
  const date = new Date(when);
  return `${padded(date.getFullYear(), 4)}-${padded(date.getMonth() + 1)}-${padded(date.getDate())}`;
}
