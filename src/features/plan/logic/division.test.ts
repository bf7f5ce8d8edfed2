/*
 * Checks how a month plan is divided, on one answer that readMonthPlan turns into a plan shared by
 * the tests. The income of 600 million is fully given out: 450 million to three lines and 150
 * million left free, so each expected sum can be worked out by hand. Edits are passed from one
 * call to the next and the plan itself stays as it was read.
 */
import { expect, test } from 'vitest';
import { amountsOf, planStepOf, restOf, withEdit } from './division.ts';
import { readMonthPlan } from './month-plan.ts';

const million = 1e6;
const answer = {
  incomeRial: 600 * million,
  lines: [
    { key: 'obligations', kind: 'obligation', amountRial: 200 * million },
    { key: 'need:food', kind: 'essential', amountRial: 150 * million },
    { key: 'goal:trip', amountRial: 100 * million },
    { key: 'free', kind: 'free', amountRial: 150 * million },
    { title: 'no key' },
  ],
};
const plan = readMonthPlan(answer)!;
const [, , trip] = plan.lines;

test('what one line gets is taken from what is free, and what is set back is no edit', () => {
  expect(restOf(plan, {})).toEqual({ free: 150 * million, over: 0 });
  const edits = withEdit(plan, {}, trip!, 120 * million);
  expect(restOf(plan, edits)).toEqual({ free: 130 * million, over: 0 });
  // 200 + 150 + 300 million is 650 million, which is 50 million above the income.
  expect(restOf(plan, { 'goal:trip': 300 * million })).toEqual({ free: 0, over: 50 * million });
  expect(withEdit(plan, edits, trip!, 100 * million)).toEqual({});
});

test('only what can be moved is sent, with what was saved before', () => {
  const saved = { lines: [{ key: 'need:food', amountRial: 140 * million }], confirmed: true };
  const held = readMonthPlan({ data: { ...answer, saved } })!;
  expect(held.isConfirmed).toBe(true);
  expect(amountsOf(held, { 'goal:trip': 5 })).toEqual({ 'need:food': 140 * million, 'goal:trip': 5 });
});

// A fiftieth of 60 million is 1.2 million, and the next round step up is 2 million.
test.each([
  [0, 100_000],
  [3 * million, 100_000],
  [60 * million, 2 * million],
  [200 * million, 5 * million],
  [600 * million, 20 * million],
])('an income of %i moves in steps of %i', (income, step) => {
  expect(planStepOf(income)).toBe(step);
});
