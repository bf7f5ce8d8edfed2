/*
 * Checks which goals are suggested from a household's average month, with what amounts, and how
 * its existing goals reduce or replace them. The suggest helper supplies a usual month, and each
 * test overrides only what it is about.
 */
import { expect, test } from 'vitest';
import { goalOf, market } from '#core/model/goals/testing.ts';
import { goalValue } from '#core/model/goals/value.ts';
import { goalSuggestions } from './suggestions.ts';

const today = '2026-12-30';
const suggest = (more: Partial<Parameters<typeof goalSuggestions>[0]> = {}) =>
  goalSuggestions(
    {
      goals: [],
      figuresOf: (goal) => goalValue(goal, [], market(null)),
      month: { expense: 20e6, saving: 10e6 },
      heavyDue: 0,
      ...more,
    },
    today,
  );

test('what is left of a usual month suggests what to save for', () => {
  // All 10M is left. Three months of expenses, 60M, at half of that take 12 months; 32M at 10M is
  // 3.2, rounded up to 4; six months' saving, 60M, at 30% takes 20.
  expect(suggest({ heavyDue: 32e6 })).toEqual([
    { kind: 'emergencyFund', target: 60e6, monthly: 5e6, months: 12 },
    { kind: 'settleHeavyDue', target: 32e6, monthly: 10e6, months: 4 },
    { kind: 'monthlySaving', target: 60e6, monthly: 3e6, months: 20 },
  ]);
  expect(suggest({ month: { expense: 0, saving: 0 } })).toEqual([]);
  // What is left of one month covers 9M, so that due needs no goal.
  expect(suggest({ heavyDue: 9e6 })).toHaveLength(2);
});

test.each([-5e6, 200_000])('a household that saves %d a month is told of no monthly amount', (saving) => {
  // At 200,000 a month the first two would take 600 and 160 months, beyond the limit of 120. A
  // third suggestion still appears there, hence the slice.
  const both = suggest({ month: { expense: 20e6, saving }, heavyDue: 32e6 }).slice(0, 2);
  expect(both).toMatchObject([
    { kind: 'emergencyFund', monthly: 0, months: null },
    { kind: 'settleHeavyDue', monthly: 0, months: null },
  ]);
});

test('what other goals take already is promised to no new one', () => {
  const trip = goalOf(90e6, { vahedType: 'rial', mahaneBarname: '8000000' });
  // 10M less the planned 8M leaves 2M, of which half is 1M and 30% is 600,000.
  expect(suggest({ goals: [trip] })).toMatchObject([{ kind: 'emergencyFund', monthly: 1e6 }, { monthly: 600_000 }]);
  expect(suggest({ goals: [{ ...trip, mahaneBarname: '12000000' }] })).toMatchObject([{ monthly: 0, months: null }]);
});

test('a goal that stands already takes the place of a suggestion', () => {
  const kinds = (onvan: string, more = {}) =>
    suggest({ goals: [goalOf(1e6, { onvan, ...more })] }).map(({ kind }) => kind);
  for (const name of ['صندوقِ اضطراری', 'My EMERGENCY fund', 'صندوق الطوارئ'])
    expect(kinds(name)).toEqual(['monthlySaving']);
  // A completed goal is no longer open, so it blocks nothing.
  expect(kinds('صندوق اضطراری', { vaziat: 'takmil' })).toHaveLength(2);
  // A million tomans until March are more than three million rials a month.
  expect(kinds('سفر', { tarikhHadaf: '2027-03-10' })).toEqual(['emergencyFund']);
});
