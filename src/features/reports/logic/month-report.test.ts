/*
 * Checks what a month's report tells and what it holds back while the month runs, which month is
 * the latest that counts, and how small groups are gathered into a rest. The tests share the same
 * records and the same today, and add transactions where a case needs them.
 */
import { expect, test } from 'vitest';
import { jalaliToDate } from '#core/model/jalali.ts';
import { sortNewestFirst } from '#core/model/newest-first.ts';
import { breakdownOf } from '#features/transactions/index.ts';
import { shownGroups } from './breakdown-groups.ts';
import { biggestDayOf, latestMonthOf, monthReportOf } from './month-report.ts';
import { amountOf, on, records, today } from './testing.ts';

const dey = { year: 1405, month: 10 };
const azar = { year: 1405, month: 9 };

test('a running month: its figures, and what cannot be told of it yet', () => {
  const report = monthReportOf(records, amountOf, 'expense', dey, today);
  // The seven weekday sums are the expense split up: 200 + 40 + 6 + 15 = 261 million rials.
  expect(report).toMatchObject({
    totals: { income: 0, expense: 261e6 },
    isRunning: true,
    // The salary comes at the end of the month: nobody can say yet what was saved.
    isRecord: false,
    weekdays: [200e6, 40e6, 6e6, 0, 15e6, 0, 0],
  });
  expect(report.largest.map(({ categoryId }) => categoryId)).toEqual(['اجاره', 'سوپرمارکت', 'سینما و سرگرمی', 'نان']);
  expect(biggestDayOf(report.days)).toEqual([5, 200e6]);
  // A day without an expense has no entry, rather than one of zero.
  expect(report.days.has(8)).toBe(false);
});

test('a record is a month that is over, among several', () => {
  const longer = sortNewestFirst([...records, on(7, 1, 'نان', -1e6), on(8, 1, 'نان', -40e6)]);
  const recordsOf = (list: typeof records) =>
    [dey, azar, { year: 1405, month: 8 }].map(
      (month) => monthReportOf(list, amountOf, 'expense', month, today).isRecord,
    );
  // In the order Dey, Azar, Aban. Dey still runs and is no record in either list; without the two
  // added months there is none at all.
  expect([longer, records].map(recordsOf)).toEqual([
    [false, false, true],
    [false, false, false],
  ]);
});

test('the latest month with something that counts is none of the future', () => {
  // Month 12 is still to come and the entry of month 8 is kept out of reports, so month 7 remains.
  const list = sortNewestFirst([
    on(12, 1, 'نان', -1),
    on(7, 1, 'نان', -1),
    on(8, 1, null, -1, { includeInReport: false }),
  ]);
  expect(latestMonthOf(list, today)).toEqual({ year: 1405, month: 7 });
  expect(latestMonthOf([], jalaliToDate(1405, 1, 1))).toBeUndefined();
});

test('a sixth group begins the rest, and the parts stay the whole', () => {
  const purchases = (count: number) =>
    sortNewestFirst(
      Array.from({ length: count }, (_, index) => on(10, 1, index === 0 ? null : `c${index}`, -100 + index)),
    );
  const groupsOf = (count: number) => shownGroups(breakdownOf(purchases(count), amountOf, 'expense'));
  expect(groupsOf(5).map(({ isRest }) => isRest)).toEqual([false, false, false, false, false]);
  // The first five groups stay, and c5 and c6 form the rest: 95 + 94 = 189 as entered, ten times
  // that through amountOf.
  expect(groupsOf(7).at(-1)).toMatchObject({ keys: ['c5', 'c6'], amount: 1890, isRest: true });
  expect(groupsOf(7).reduce((sum, { share }) => sum + share, 0)).toBeCloseTo(1);
});
