/*
 * Checks the Persian calendar: moments turned into days and back, lengths of months, steps by
 * months, and the texts made from them. The functions work in local time, and the expected values
 * hold only where the clock is that of Tehran.
 */
import { expect, test } from 'vitest';
import {
  addJalaliMonths,
  addMonths,
  firstWeekdayOfJalaliMonth,
  formatJalaliDate,
  formatJalaliDateShort,
  formatJalaliDateTime,
  isoDateText,
  jalaliMonthEnd,
  jalaliMonthLabels,
  jalaliMonthLength,
  jalaliToDate,
  toJalali,
} from './jalali.ts';

// 20:30 UTC is midnight at +03:30, so one millisecond earlier still belongs to the last day of
// 1402.
test('a moment belongs to the day that it has here', () => {
  expect(toJalali('2024-03-19T20:30:00.000Z')).toEqual({ year: 1403, month: 1, day: 1, weekday: 5 });
  expect(toJalali('2024-03-19T20:29:59.999Z')).toEqual({ year: 1402, month: 12, day: 29, weekday: 4 });
  expect(toJalali('2025-03-20T12:00')).toMatchObject({ year: 1403, month: 12, day: 30 });
});

// The clocks of 1400 went forward at midnight, so the second of Farvardin began at 01:00.
test('days come back as themselves, also where the clock skipped midnight', () => {
  for (let day = 1; day <= 31; day++) {
    expect(toJalali(jalaliToDate(1400, 1, day))).toMatchObject({ year: 1400, month: 1, day });
  }
  // 1404 is no leap year and its Esfand ends with 29; such a day is refused, not moved into the
  // next month.
  expect(() => jalaliToDate(1404, 12, 30)).toThrow(RangeError);
});

test.each([
  [1403, 12, 30, 5],
  [1404, 12, 29, 7],
  [1404, 6, 31, 1],
  [1404, 7, 30, 4],
])('month %d/%d has %d days and begins on weekday %d', (year, month, length, weekday) => {
  expect(jalaliMonthLength(year, month)).toBe(length);
  expect(firstWeekdayOfJalaliMonth(year, month)).toBe(weekday);
  // One weekday is computed from the day number and the other from the Date, so both ways have to
  // agree.
  expect(toJalali(jalaliToDate(year, month)).weekday).toBe(weekday);
});

test('moving by months keeps time and day, as far as the new month has it', () => {
  expect(addMonths({ year: 1404, month: 1 }, -1)).toEqual({ year: 1403, month: 12 });
  // This is 31 Shahrivar 1404. Six months later comes Esfand with 29 days, so the day shrinks to
  // 29 while 23:30 stays.
  const moved = addJalaliMonths(new Date('2025-09-22T23:30'), 6);
  expect(toJalali(moved)).toMatchObject({ year: 1404, month: 12, day: 29 });
  expect(moved.getHours()).toBe(23);
  expect(isoDateText(jalaliMonthEnd({ year: 1403, month: 12 }))).toBe('2025-03-20');
});

test('dates are written with the Persian calendar in the language of the reader', () => {
  const newYear = '2025-03-21T09:05:00.000';
  expect(formatJalaliDateTime(newYear, 'fa')).toBe('۱ فروردین ۱۴۰۴، ۰۹:۰۵');
  expect(formatJalaliDateTime(newYear, 'en')).toBe('1 Farvardin 1404, 09:05');
  expect(formatJalaliDate(newYear, 'fa')).toBe('۱۴۰۴/۰۱/۰۱');
  expect(formatJalaliDateShort(newYear, '2025-12-01T00:00', 'fa')).toBe('۱ فروردین');
  // The day before this New Year still lies in 1403, so the year has to be written.
  expect(formatJalaliDateShort(newYear, '2025-03-20T00:00', 'fa')).toBe('۱ فروردین ۱۴۰۴');
});

test('below a chart the months are whole as long as they fit', () => {
  const months = Array.from({ length: 12 }, (_, index) => ({ year: 1405, month: index + 1 }));
  // The longest name has 8 letters, and 8 × 6 = 48 just fits the row. Twelve names would need 96,
  // so they are cut to three letters.
  expect(jalaliMonthLabels(months.slice(1, 7), 'fa')).toEqual(['اردیبهشت', 'خرداد', 'تیر', 'مرداد', 'شهریور', 'مهر']);
  expect(jalaliMonthLabels(months, 'fa').slice(0, 2)).toEqual(['فرو', 'ارد']);
});
