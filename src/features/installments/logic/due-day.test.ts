/*
 * Checks which installment the phone tells of and when, by comparing nothing but the planned time
 * with nine o'clock on the expected day.
 */
import { expect, test } from 'vitest';
import { day, loanOf } from '#core/model/installments/testing.ts';
import { textsIn } from '#core/model/language.ts';
import type { MoneyWriter } from '#core/model/money-writer.ts';
import { dueDayNotification } from './due-day.ts';

/**
 * Building the notification calls no other method of the writer than this one.
 */
const money = { own: String } as unknown as MoneyWriter;
const loan = loanOf(3_000_000, 0, 3, day(1405, 10, 15));
/**
 * Without the reminder switched on, every case would give an empty list.
 */
const plan = { ...loan, aghsatBanki: { ...loan.aghsatBanki!, enableReminder: true } };

test.each([
  ['ahead', day(1405, 10, 9), day(1405, 10, 15)],
  ['on its day', day(1405, 10, 15), day(1405, 10, 15)],
  ['while an earlier one is late', day(1405, 10, 16), day(1405, 11, 15)],
  ['when all are late', day(1406, 3, 1), undefined],
])('the phone tells of the installment that comes next: %s', (_case, today, due) => {
  const told = dueDayNotification(plan, today, textsIn.en, money).map(({ at }) => at);
  expect(told).toEqual(due ? [new Date(due).setHours(9)] : []);
});
