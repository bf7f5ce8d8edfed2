/*
 * Pins down the arithmetic of saving for a goal: what is missing, the months left, the monthly
 * amount and the date it leads to. The cases sit on the edges, where rounding or a limit decides.
 */
import { expect, test } from 'vitest';
import { Hadaf } from '#core/model/records/hadaf.ts';
import { estimateReachDate, monthlyAmounts, monthsUntil, needsMonthlyPlan, remainingOf } from './goal-plan.ts';

const now = new Date('2025-05-10T22:00');
const inDays = (days: number) => new Date(2025, 4, 10 + days);
/**
 * The target is in toman but the savings are in rials: 4000 / 10 = 400, which leaves 600 of 1000.
 */
const goal = (more: object = {}) =>
  Hadaf.read({ id: 'trip', vahedType: 'toman', meghdar: '1000', pasAndaz: '4000', ...more });

test('only an open goal in money that is not reached needs a plan', () => {
  expect(remainingOf(goal())).toBe(600);
  expect(needsMonthlyPlan(goal())).toBe(true);
  for (const more of [{ vaziat: 'takmil' }, { mahaneBarname: '5' }, { pasAndaz: '10000' }, { vahedType: 'daraei' }]) {
    expect(needsMonthlyPlan(goal(more))).toBe(false);
  }
});

test.each([
  [45, 2],
  [30, 1],
  [0, 1],
  [-9, 1],
  [365 * 60, 600],
])('%i days are %i months', (days, months) => {
  // 45 / 30 is rounded up to 2; past deadlines still give 1, and 730 is cut to 600.
  expect(monthsUntil(inDays(days), now)).toBe(months);
});

test('the suggested amount reaches the goal in time, the lighter one later', () => {
  // 180 days are 6 months.
  expect(monthlyAmounts(10_000_000, inDays(180), now)).toEqual({ suggested: 1_666_667, lighter: 1_250_000 });
  expect(estimateReachDate(2_500_000, 1_000_000, now)).toEqual({ months: 3, date: new Date(2025, 7, 10) });
  expect(estimateReachDate(601, 1, now)).toBeUndefined();
  expect(estimateReachDate(600, 0, now)).toBeUndefined();
});
