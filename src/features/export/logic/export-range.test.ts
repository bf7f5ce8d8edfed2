/*
 * Checks the offered periods against fixed days of the Jalali calendar, with the current moment
 * passed in so that the results do not depend on when the tests run. The helper day makes a moment
 * in the middle of a day, and shown writes a limit back as a Jalali date with its local time.
 * Together they reveal a limit that was not moved to the edge of its day.
 */
import { expect, test } from 'vitest';
import type { ExportRangePreset } from '#core/model/enums.ts';
import { isoDateText, jalaliToDate, toJalali } from '#core/model/jalali.ts';
import { resolveExportRange } from './export-range.ts';

const day = (year: number, month: number, date: number, hour = 15) => {
  const moment = jalaliToDate(year, month, date);
  moment.setHours(hour, 30);
  return moment;
};
const shown = (moment?: Date) => {
  if (!moment) return '';
  const { year, month, day } = toJalali(moment);
  return `${year}/${month}/${day} ${moment.toTimeString().slice(0, 8)}.${moment.getMilliseconds()}`;
};

// The last week is today and the six days before it: from 3 Farvardin 1403 six days back is 26
// Esfand 1402, as that Esfand has 29 days.
test.each<[ExportRangePreset, now: Date, from: string, to: string]>([
  ['thisMonth', day(1403, 7, 12), '1403/7/1', '1403/7/30'],
  ['lastWeek', day(1403, 1, 3), '1402/12/26', '1403/1/3'],
  // Esfand has 29 days in 1402 and 30 in 1403, which is a leap year.
  ['lastMonth', day(1403, 1, 31), '1402/12/29', '1403/1/31'],
  ['last3Months', day(1403, 2, 5), '1402/11/5', '1403/2/5'],
  ['last6Months', day(1404, 6, 31), '1403/12/30', '1404/6/31'],
  ['thisYear', day(1403, 5, 5), '1403/1/1', '1403/12/30'],
  ['thisYear', day(1402, 5, 5), '1402/1/1', '1402/12/29'],
])('%s covers whole days', (preset, now, from, to) => {
  const range = resolveExportRange(preset, now);
  expect(shown(range.from)).toBe(`${from} 00:00:00.0`);
  expect(shown(range.to)).toBe(`${to} 23:59:59.999`);
});

test('a range of one’s own covers the chosen days, and everything has no limits', () => {
  // The second day is given at 01:30, so the end must move forward to 23:59 to cover it.
  const chosen = { from: day(1403, 1, 1), to: day(1403, 1, 2, 1) };
  const { from, to } = resolveExportRange('custom', new Date(), chosen);
  expect([isoDateText(from!), isoDateText(to!)]).toEqual(['2024-03-20', '2024-03-21']);
  expect([from!.getHours(), to!.getHours()]).toEqual([0, 23]);
  // Chosen days are passed along here on purpose: they must have no effect on any choice but the
  // custom one.
  expect(resolveExportRange('all', new Date(), chosen)).toEqual({});
});
