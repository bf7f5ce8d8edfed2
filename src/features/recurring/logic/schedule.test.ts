/*
 * Pins down what a recurring payment says of itself: its weight in a month, the wording of its
 * rhythm, whether it has ended and how many days remain. Factor and label are both looked up by
 * interval name, so one table checks them together.
 */
import { expect, test } from 'vitest';
import { textsIn } from '#core/model/language.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { isRuleEnded } from '#core/model/recurring.ts';
import { daysUntilDue, monthlyFactor, periodUnitLabel } from './schedule.ts';

const rule = (more: object) =>
  RecurringTransaction.read({ id: 'r', startDate: '2025-01-01', nextRunAt: '2025-05-10T08:00', ...more });

// A count of 0 is read as 1, and an unknown interval falls back to the monthly one: 3 of them
// weigh 1 / 3. Two days weigh 30.44 / 2 = 15.22.
test.each([
  ['roozane', 2, 15.22, 'هر ۲ روز'],
  ['haftegi', 1, 4.348, 'هر هفته'],
  ['mahane', 0, 1, 'هر ماه'],
  ['salane', 1, 1 / 12, 'هر سال'],
  ['unknown', 3, 1 / 3, 'هر ۳ ماه'],
])('every %s × %i', (interval, intervalCount, factor, label) => {
  expect(monthlyFactor({ interval, intervalCount })).toBeCloseTo(factor, 9);
  expect(periodUnitLabel(textsIn.fa, { interval, intervalCount })).toBe(label);
});

test('Arabic counts two and a few in forms of their own', () => {
  const every = (intervalCount: number) => periodUnitLabel(textsIn.ar, { interval: 'mahane', intervalCount });
  // Two has a word of its own and shows no number; 3 to 10 take the few form, larger counts the
  // many form.
  expect([1, 2, 3, 12].map(every)).toEqual(['كل شهر', 'كل شهرين', 'كل ٣ أشهر', 'كل ١٢ شهرًا']);
});

test('a rule ends with its pause or once its next day lies past its end', () => {
  expect(isRuleEnded(rule({}))).toBe(false);
  expect(isRuleEnded(rule({ active: false }))).toBe(true);
  // The end day still counts, even though the payment falls due at 08:00 on it.
  expect(isRuleEnded(rule({ endDate: '2025-05-10' }))).toBe(false);
  expect(isRuleEnded(rule({ endDate: '2025-05-09' }))).toBe(true);
});

test('days until due follow the calendar, not the clock', () => {
  expect(daysUntilDue(rule({}), new Date('2025-05-10T23:59'))).toBe(0);
  expect(daysUntilDue(rule({}), new Date('2025-05-09T23:59'))).toBe(1);
  // Only some 40 hours have passed since 08:00 on the 10th, yet two midnights lie between.
  expect(daysUntilDue(rule({}), new Date('2025-05-12T00:01'))).toBe(-2);
});
