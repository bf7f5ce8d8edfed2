/*
 * Turns Persian dates into a cycle with `cycleAt`, compares its first and last day as text, then
 * asks `placeInCycle` for the day within it.
 */
import { expect, test } from 'vitest';
import { formatJalaliDate, jalaliToDate } from '../jalali.ts';
import { cycleAt, placeInCycle } from './cycle.ts';

test.each<[string, readonly [number, number, number], number | null, string, string, number]>([
  ['a month without a payday', [1405, 10, 9], null, '1405/10/01', '1405/10/30', 9],
  ['from payday to payday', [1405, 10, 9], 28, '1405/09/28', '1405/10/27', 12],
  ['on payday itself', [1405, 10, 28], 28, '1405/10/28', '1405/11/27', 1],
  ['a payday that Esfand lacks', [1405, 12, 29], 31, '1405/12/29', '1406/01/30', 1],
  ['over the new year', [1406, 1, 1], 31, '1405/12/29', '1406/01/30', 2],
])('%s', (_, today, payday, from, to, day) => {
  const date = jalaliToDate(...today);
  // Ten minutes before midnight the day must still count as a whole one: 10/09 is day 12 from
  // 09/28, not 13.
  date.setHours(23, 50);
  const cycle = cycleAt(date, payday);
  expect([cycle.from, cycle.to].map((end) => formatJalaliDate(end, 'en'))).toEqual([from, to]);
  expect(placeInCycle(cycle, date).day).toBe(day);
});
