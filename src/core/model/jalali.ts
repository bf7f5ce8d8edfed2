// The Persian calendar: dates, months and their texts.
import { isValidJalaaliDate, j2d, jalaaliMonthLength, jalaaliToDateObject, toJalaali } from 'jalaali-js';
import { dayByDay } from './day-by-day.ts';
import { localizedDigits } from './format.ts';
import type { AppLanguage } from './language.ts';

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

export const jalaliMonthNames: Readonly<Record<AppLanguage, readonly string[]>> = {
  fa: ['فروردین', 'اردیبهشت', 'خرداد', 'تیر', 'مرداد', 'شهریور', 'مهر', 'آبان', 'آذر', 'دی', 'بهمن', 'اسفند'],
  en: [
    'Farvardin',
    'Ordibehesht',
    'Khordad',
    'Tir',
    'Mordad',
    'Shahrivar',
    'Mehr',
    'Aban',
    'Azar',
    'Dey',
    'Bahman',
    'Esfand',
  ],
  ar: ['فروردين', 'أرديبهشت', 'خرداد', 'تير', 'مرداد', 'شهريور', 'مهر', 'آبان', 'آذر', 'دي', 'بهمن', 'إسفند'],
};

/** From Saturday on, for the heads of calendars. */
export const weekdayInitials: Readonly<Record<AppLanguage, readonly string[]>> = {
  fa: ['ش', 'ی', 'د', 'س', 'چ', 'پ', 'ج'],
  en: ['Sa', 'Su', 'Mo', 'Tu', 'We', 'Th', 'Fr'],
  ar: ['س', 'ح', 'ن', 'ث', 'ر', 'خ', 'ج'],
};

export const jalaliMonthName = (month: number, language: AppLanguage): string => {
  const name = jalaliMonthNames[language][month - 1];
  if (!name) throw new RangeError(`no month ${month}`);
  return name;
};

/** So many letters fit below the bars of a chart. */
const widestRow = 48;

/** The names of months in a row: whole where there is room for them, for "مرد" is no month but a man. */
export function jalaliMonthLabels(months: readonly YearMonth[], language: AppLanguage): readonly string[] {
  const names = months.map(({ month }) => jalaliMonthName(month, language));
  const haveRoom = Math.max(...names.map(({ length }) => length)) * names.length <= widestRow;
  return haveRoom ? names : names.map((name) => name.slice(0, 3));
}

/** The day on which the moment falls here, in local time. */
export const toJalali: (when: When) => JalaliDate = dayByDay((date) => {
  const { jy, jm, jd } = toJalaali(date);
  return { year: jy, month: jm, day: jd, weekday: ((date.getDay() + 1) % 7) + 1 };
});

/** The start of that day, in local time. */
export function jalaliToDate(year: number, month: number, day = 1): Date {
  if (!isValidJalaaliDate(year, month, day)) throw new RangeError(`no date ${year}/${month}/${day}`);
  return jalaaliToDateObject(year, month, day);
}

export function jalaliMonthLength(year: number, month: number): number {
  if (!(month >= 1 && month <= 12)) throw new RangeError(`no month ${month}`);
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

/** The start of that day; one that the month lacks is its last. */
export const dayInMonth = ({ year, month }: YearMonth, day: number): Date =>
  jalaliToDate(year, month, Math.min(day, jalaliMonthLength(year, month)));

/** The same day and time so many months later; a day that the new month lacks becomes its last. */
export function addJalaliMonths(when: When, count: number): Date {
  const time = new Date(when);
  const from = toJalali(time);
  const moved = dayInMonth(addMonths(from, count), from.day);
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
export function formatJalaliDate(when: When, language: AppLanguage): string {
  const { year, month, day } = toJalali(when);
  return localizedDigits(`${padded(year, 4)}/${padded(month)}/${padded(day)}`, language);
}

/** ۱ فروردین */
export function formatJalaliDayMonth(when: When, language: AppLanguage): string {
  const { month, day } = toJalali(when);
  return localizedDigits(`${day} ${jalaliMonthName(month, language)}`, language);
}

/** فروردین ۱۴۰۴ */
export const formatJalaliMonthYear = ({ year, month }: YearMonth, language: AppLanguage): string =>
  localizedDigits(`${jalaliMonthName(month, language)} ${padded(year, 4)}`, language);

/** ۱ فروردین ۱۴۰۴ */
export const formatJalaliDateLong = (when: When, language: AppLanguage): string =>
  `${formatJalaliDayMonth(when, language)} ${localizedDigits(padded(toJalali(when).year, 4), language)}`;

/** Without the year when that is the one of `now`. */
export const formatJalaliDateShort = (when: When, now: When, language: AppLanguage): string =>
  toJalali(when).year === toJalali(now).year
    ? formatJalaliDayMonth(when, language)
    : formatJalaliDateLong(when, language);

/** As 09:05, on the clock of this place. */
export function timeOfDay(when: When): string {
  const time = new Date(when);
  return `${padded(time.getHours())}:${padded(time.getMinutes())}`;
}

/** ۱ فروردین ۱۴۰۴، ۰۹:۰۵ */
export function formatJalaliDateTime(when: When, language: AppLanguage): string {
  const clock = localizedDigits(timeOfDay(when), language);
  return `${formatJalaliDateLong(when, language)}${language === 'en' ? ',' : '،'} ${clock}`;
}

/** 2025-03-21, the local day in the calendar that the server speaks. */
export function isoDateText(when: When): string {
  const date = new Date(when);
  return `${padded(date.getFullYear(), 4)}-${padded(date.getMonth() + 1)}-${padded(date.getDate())}`;
}
