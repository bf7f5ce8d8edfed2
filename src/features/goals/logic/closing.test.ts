/*
 * Checks what is recorded when a goal is closed: the expense still to be booked and the asset that
 * comes of it. Prices are fixed at 1 rial, so amounts equal values.
 */
import { expect, test } from 'vitest';
import { goalValue } from '#core/model/goals/value.ts';
import { Hadaf, HadafVariz } from '#core/model/records/hadaf.ts';
import { assetOfGoal, ownDeposits, unbookedRest } from './closing.ts';

const goal = Hadaf.read({ id: 'trip', vahedType: 'rial', meghdar: '176', pasAndaz: '176' });
/**
 * The amount doubles as the id.
 */
const deposit = (meghdar: string, more: object = {}) =>
  HadafVariz.read({ id: meghdar, hadafId: goal.id, tarikh: '2026-12-01', vahedType: 'rial', meghdar, ...more });
const theirs = deposit('146', { contributorId: 'partner' });

// In the third case 30 was saved and 20 is booked, which leaves 10. Without deposits the 176 of
// the goal counts.
test.each([
  ['what the person saved', [deposit('30'), theirs], 30],
  ['nothing of what only others saved', [theirs], 0],
  ['what no transaction has booked, also after its amount was corrected', [deposit('30', { transactionId: 't' })], 10],
  ['all of it where only the goal itself is known', [], 176],
])('buying what a goal was for adds to the expenses %s', (_, deposits, rest) => {
  expect(
    unbookedRest(
      goal,
      deposits,
      () => ({ rials: 1, at: null }),
      () => 20,
    ),
  ).toBe(rest);
});

test('what a friend saved along does not become an asset of the person', () => {
  // Of 30 and 146, only the 30 is valued.
  const value = goalValue(goal, ownDeposits([deposit('30'), theirs]), () => ({ rials: 1, at: null }));
  expect(assetOfGoal(goal, value, 'asset', new Date())).toMatchObject({ meghdar: '30' });
});
