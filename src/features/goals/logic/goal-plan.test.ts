import { expect, test } from 'vitest';
import { deposit, goalOf, gold, market } from '#core/model/goals/testing.ts';
import { goalValue } from '#core/model/goals/value.ts';
import type { Doc } from '#core/model/record.ts';
import { estimateReachDate, monthlyAmounts, monthsUntil, needsMonthlyPlan } from './goal-plan.ts';

const now = new Date('2025-05-10T22:00');
const inDays = (days: number) => new Date(2025, 4, 10 + days);
test('only an open goal in money that is not reached needs a plan', () => {
  const needsPlan = (more: Doc = {}, saved = 400) => {
    const goal = goalOf(1000, more);
    return needsMonthlyPlan(goal, goalValue(goal, [deposit('2025-01-01', saved)], market(1e6)));
  };
  expect(needsPlan()).toBe(true);
  expect(needsPlan({}, 1000)).toBe(false);
  for (const more of [{ vaziat: 'takmil' }, { mahaneBarname: '5' }, gold]) expect(needsPlan(more)).toBe(false);
});

test.each([
  [45, 2],
  [30, 1],
  [0, 1],
  [-9, 1],
  [365 * 60, 600],
])('%i days are %i months', (days, months) => {
  expect(monthsUntil(inDays(days), now)).toBe(months);
});

test('the suggested amount reaches the goal in time, the lighter one later', () => {
  expect(monthlyAmounts(10_000_000, inDays(180), now)).toEqual({ suggested: 1_666_667, lighter: 1_250_000 });
  expect(estimateReachDate(2_500_000, 1_000_000, now)).toEqual({ months: 3, date: new Date(2025, 7, 10) });
  expect(estimateReachDate(601, 1, now)).toBeUndefined();
  expect(estimateReachDate(600, 0, now)).toBeUndefined();
});
