/*
 * Checks when payments recur in the Jalali calendar, which of them are due, and how they are
 * identified when recorded. Dates are built from Jalali days at a fixed local time, so that both a
 * shifted day and a shifted hour would show.
 */
import { expect, test } from 'vitest';
import { formatJalaliDate, jalaliToDate } from '#core/model/jalali.ts';
import { dueOccurrences, nextOccurrence } from '#core/model/occurrences.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { fromTodayOn, occurrenceKey } from './occurrences.ts';

const at = (year: number, month: number, day: number) => {
  const date = jalaliToDate(year, month, day);
  date.setHours(9, 30);
  return date;
};
const rule = (start: Date, more: object = {}) =>
  RecurringTransaction.read({ id: 'rent', startDate: start.toISOString(), nextRunAt: start.toISOString(), ...more });
const textOf = (date: Date) => `${formatJalaliDate(date, 'en')} ${date.getHours()}:${date.getMinutes()}`;

// The 31st becomes the 30th in months 7 and 8, and the 29th at the end of 1404, while 1403 still
// has a 30th there. An `intervalCount` of 0 steps one day, as 1 would.
test.each<[string, number, Date, readonly string[]]>([
  ['mahane', 1, at(1403, 6, 31), ['1403/07/30 9:30', '1403/08/30 9:30']],
  ['mahane', 1, at(1403, 11, 30), ['1403/12/30 9:30', '1404/01/30 9:30']],
  ['mahane', 9, at(1403, 6, 31), ['1404/03/31 9:30', '1404/12/29 9:30']],
  ['salane', 1, at(1403, 12, 30), ['1404/12/29 9:30', '1405/12/29 9:30']],
  ['haftegi', 2, at(1403, 6, 31), ['1403/07/14 9:30', '1403/07/28 9:30']],
  ['roozane', 0, at(1403, 6, 31), ['1403/07/01 9:30', '1403/07/02 9:30']],
])('%s × %i: a short month moves a payment only for itself', (interval, intervalCount, start, expected) => {
  const monthly = rule(start, { interval, intervalCount });
  const first = nextOccurrence(monthly, start);
  expect([first, nextOccurrence(monthly, first)].map(textOf)).toEqual(expected);
});

test('a first day that was corrected while another phone paid holds from the next month on', () => {
  // The day comes from the start, the 30th, and not from the 31st on which the last payment fell.
  const corrected = rule(at(1403, 2, 30));
  expect(textOf(nextOccurrence(corrected, at(1403, 3, 31)))).toBe('1403/04/30 9:30');
});

test('after a long absence sixty occurrences are due at most, none after the end and none while it is paused', () => {
  const start = new Date('2025-01-01T09:00');
  // 101 daily runs lie between the start and this moment, so the limit of 60 shows. In the second
  // case the next run falls at 11:00, an hour too late to be due.
  const due = (more: object) =>
    dueOccurrences(rule(start, { interval: 'roozane', ...more }), new Date('2025-04-11T10:00'));
  expect(due({})).toHaveLength(60);
  expect(due({ nextRunAt: '2025-04-10T11:00' })).toEqual([new Date('2025-04-10T11:00')]);
  expect(due({ nextRunAt: '2025-04-11T11:00' })).toEqual([]);
  expect(due({ endDate: '2025-01-03' })).toHaveLength(3);
  expect(due({ active: false })).toEqual([]);
});

test('every device gives an occurrence the same id', async () => {
  const due = new Date('2025-03-21T00:00:00.000Z');
  // The id is written out because phones must agree on it: one that computed another would record
  // the same occurrence twice.
  expect(await occurrenceKey('rule-1', due)).toBe('2a55c861-1288-55a7-ac20-b4bc83dacfdb');
});

test('a payment that begins to record itself leaves out what fell due before today', () => {
  const now = new Date('2025-05-10T12:00');
  const auto = rule(new Date('2025-05-03T09:00'), { interval: 'haftegi' });
  // The run of 09:00 today stays although it is noon, as the limit is the start of the day.
  expect(fromTodayOn(auto, now)).toEqual({ ...auto, nextRunAt: new Date('2025-05-10T09:00').toISOString() });
  const asked = { ...auto, confirmMode: 'manual' };
  expect(fromTodayOn(asked, now)).toBe(asked);
});
