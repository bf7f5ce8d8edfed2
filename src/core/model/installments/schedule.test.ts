/*
 * Checks how a plan is cut into installments and how it stands on a given day. Plans made by
 * loanOf and purchaseOf go through buildInstallmentSchedule, first for their due dates and then
 * for their amounts, and at the end through the functions that tell status, urgency and open sums.
 * Everything is measured against one fixed `now`, so the expected day counts do not depend on when
 * the tests run.
 */
import { expect, test } from 'vitest';
import { formatJalaliDate } from '../jalali.ts';
import { buildInstallmentSchedule } from './schedule.ts';
import { amountDueNow, daysToNextDue, installmentStatusOf, installmentUrgencyOf, overdueAmountOf } from './status.ts';
import { day, dayText, loanOf, purchaseOf } from './testing.ts';

const now = day(1405, 10, 9);
const dates = (plan: Parameters<typeof buildInstallmentSchedule>[0]) =>
  buildInstallmentSchedule(plan, now).map(({ dueDate }) => dueDate && formatJalaliDate(dueDate, 'en'));
/**
 * Replaces the whole aghsatBanki that loanOf builds, so the first due date and the count given to
 * loanOf no longer matter and have to be repeated here where a case needs them.
 */
const terms = (more: object) => ({ aghsatBanki: { teadadAghsat: 3, mablahgEachAghsat: '100', ...more } });

test.each([
  ['the day comes back after short months', day(1404, 6, 31), 8, { 1: '1404/07/30', 6: '1404/12/29', 7: '1405/01/31' }],
  ['in a leap year', day(1403, 11, 30), 3, { 1: '1403/12/30', 2: '1404/01/30' }],
  // Before autumn 1401 Tehran had summer time, and midnight there was another day by the clock of today.
  ['a loan from the years of summer time', new Date('2021-07-05T19:30:00Z'), 2, { 0: '1400/04/15', 1: '1400/05/15' }],
])('%s', (_, first, count, expected) => {
  // The keys of `expected` are places in the list, 0 for the first installment; places that are
  // not named go unchecked.
  expect(dates(loanOf(12e6, 0, count, first))).toMatchObject(expected);
});

test('other rhythms count days, and what lies beyond every calendar has no date', () => {
  const first = { tarikhAvalinSarresid: dayText(1405, 10, 1), bazPardakhtType: 'roozane' };
  const every = (bazPardakhtValue: number) => dates(loanOf(300, 0, 3, null, terms({ ...first, bazPardakhtValue })));
  expect(every(7)).toEqual(['1405/10/01', '1405/10/08', '1405/10/15']);
  // A rhythm of 0 days would put all installments on one day, so the plan moves by months instead.
  expect(every(0)).toEqual(['1405/10/01', '1405/11/01', '1405/12/01']);
  // An installment without a date still keeps its place in the list.
  expect(every(999_999)).toEqual(['1405/10/01', null, null]);
});

// An open amount is the typed one, or else the rest divided by the count: 100 / 3 gives 33, 33 and
// 34. The last takes what remains: 120 - 11 × 9 = 21. Where the typed amount uses up the total
// early, as 50 + 50 = 100, there are fewer installments than the terms say.
test.each([
  ['a whole loan', loanOf(10e6, 18, 12, null), 12, 914_583, 914_587],
  ['a long one', loanOf(100e6, 23, 36, null), 36, 3_762_731, 3_762_748],
  ['no amount typed', loanOf(100, 0, 3, null, terms({ mablahgEachAghsat: '0' })), 3, 33, 34],
  ['a large last one', loanOf(120, 0, 12, null, terms({ teadadAghsat: 12, mablahgEachAghsat: '9' })), 12, 9, 21],
  ['nothing is left for the last', loanOf(100, 0, 4, null, terms({ mablahgEachAghsat: '50' })), 2, 50, 50],
])('%s: %s installments', (_, plan, count, each, last) => {
  const amounts = buildInstallmentSchedule(plan, now).map(({ amount }) => amount);
  expect([amounts.length, amounts[0], amounts.at(-1)]).toEqual([count, each, last]);
  // Rounding may neither lose nor add money: the installments add up to exactly the total.
  expect(amounts.reduce((sum, amount) => sum + amount)).toBe(Number(plan.mablaghKol));
});

/**
 * With 1e6 paid, the first share of 3e6 is begun and 2e6 of it is open. The shares of 1405/09/05
 * and 1405/10/05 are both late by `now`, which makes 2e6 + 3e6 = 5e6 overdue.
 */
const monthly = (paid: number) =>
  purchaseOf(
    30e6,
    { mablaghMahane: '3000000', ruzSarresid: 5, reminderDate: dayText(1405, 9, 5) },
    { mablaghPardakhtShode: String(paid) },
  );

// The loan that began on 1405/08/09 has two late installments, for the third falls on `now` itself
// and a day is late only once it has passed. Eight days ahead is the first distance that counts as
// onTime. A rest of 1000 - 999.6 = 0.4 is dust and leaves the plan settled.
test.each([
  ['late loan', loanOf(12e6, 0, 12, day(1405, 8, 9)), 'overdue', 'overdue', -60, 2e6, 1e6],
  ['due today', loanOf(12e6, 0, 12, now), 'current', 'dueSoon', 0, 0, 1e6],
  ['due in eight days', loanOf(12e6, 0, 12, day(1405, 10, 17)), 'current', 'onTime', 8, 0, 1e6],
  ['no first due date', loanOf(12e6, 0, 12, null), 'current', 'onTime', Number.POSITIVE_INFINITY, 0, 1e6],
  ['late purchase that is paid monthly', monthly(1e6), 'overdue', 'overdue', -34, 5e6, 2e6],
  [
    'late purchase without terms',
    purchaseOf(30e6, { reminderDate: dayText(1405, 10, 8) }),
    'overdue',
    'overdue',
    -1,
    30e6,
    30e6,
  ],
  [
    'settled but for dust',
    purchaseOf(1000, {}, { mablaghPardakhtShode: '999.6' }),
    'paid',
    'settled',
    Number.POSITIVE_INFINITY,
    0,
    0,
  ],
])('%s', (_, plan, status, urgency, days, overdue, dueNow) => {
  expect(installmentStatusOf(plan, now)).toBe(status);
  expect(installmentUrgencyOf(plan, now)).toBe(urgency);
  expect(daysToNextDue(plan, now)).toBe(days);
  expect(overdueAmountOf(plan, now)).toBe(overdue);
  expect(amountDueNow(plan, now)).toBe(dueNow);
});
