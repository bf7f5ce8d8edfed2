/*
 * Checks when a goal asks for a monthly plan, which amounts are offered, and when saving them gets
 * there.
 */
import { expect, test } from 'vitest';
import { deposit, goalOf, gold, market } from '#core/model/goals/testing.ts';
import { goalValue } from '#core/model/goals/value.ts';
import { jalaliToDate } from '#core/model/jalali.ts';
import type { Doc } from '#core/model/record.ts';
import { monthlyAmounts, needsMonthlyPlan, paceOfSaving } from './goal-plan.ts';

const now = new Date('2025-05-10T22:00');
test('only an open goal in money that is not reached needs a plan', () => {
  const needsPlan = (more: Doc = {}, saved = 400) => {
    const goal = goalOf(1000, more);
    return needsMonthlyPlan(goal, goalValue(goal, [deposit('2025-01-01', saved)], market(1e6)));
  };
  expect(needsPlan()).toBe(true);
  expect(needsPlan({}, 1000)).toBe(false);
  // Each of these breaks one condition: the goal is closed, has a plan already, or is not counted
  // in money.
  for (const more of [{ vaziat: 'takmil' }, { mahaneBarname: '5' }, gold]) expect(needsPlan(more)).toBe(false);
});

test('the lighter amount is a quarter less, and what is usually left reaches a goal in whole months', () => {
  // Both are rounded up: three quarters of 1,666,667 is 1,250,000.25, which gives 1,250,001.
  expect(monthlyAmounts(1_666_666.7)).toEqual({ suggested: 1_666_667, lighter: 1_250_001 });
  // On 20 Ordibehesht: this month's share at once, the next two on payday.
  const pace = paceOfSaving(2_500_000, 1_000_000, now, 28);
  // Three shares of 1,000,000 are the first to cover 2,500,000, and the third falls on 28 Tir.
  expect(pace).toMatchObject({ monthsLeft: 2, date: jalaliToDate(1404, 4, 28) });
  // At 1000 a month it would take 2500 months, for which no date is given.
  expect(paceOfSaving(2_500_000, 1000, now, 28).date).toBeNull();
});
