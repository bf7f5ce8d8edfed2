/*
 * Rebuilds a goal, its value and its pace for a given deadline, then checks which ways back
 * `goalRecovery` offers. The first test feeds the answers back in, to see that following one puts
 * the goal on its way again.
 */
import { expect, test } from 'vitest';
import { goalPace } from '../goals/pace.ts';
import { deposit, goalOf, market } from '../goals/testing.ts';
import { goalValue } from '../goals/value.ts';
import { goalRecovery } from './goal-recovery.ts';

const now = new Date('2026-12-30T10:00');
const deposits = ['07-13', '08-12', '09-13', '10-11', '11-13', '12-14'].map((day) => deposit(`2026-${day}`, 9e6));

/**
 * With `monthly` left at '0', the pace rests on the six deposits.
 */
function recoveryOf(deadline: Date, monthly = '0') {
  const goal = goalOf(90e6, { tarikhHadaf: deadline.toISOString(), mahaneBarname: monthly });
  const value = goalValue(goal, deposits, market(100e6));
  return goalRecovery({
    deadline,
    paceWith: (change = 0) => goalPace(goal, deposits, value, () => 0, now, { change }),
  });
}
/**
 * `Date` rolls days over into other months, so -29 gives the first of December.
 */
const inDays = (days: number) => new Date(2026, 11, 30 + days);

test('a goal that misses its day can take longer, get more, or a little of both', () => {
  const deadline = inDays(100);
  const recovery = recoveryOf(deadline)!;
  expect(recovery.behind).toBe(90e6);
  expect(recovery.more).toEqual({ monthly: 120e6, deadline });
  // Halfway between the 90e6 saved each month so far and the 120e6 needed.
  expect(recovery.between?.monthly).toBe(105e6);
  // Whoever takes the later day is on the way again, and still is tomorrow.
  expect(recoveryOf(recovery.later!.deadline)).toBeNull();
  // So is who takes more.
  expect(recoveryOf(deadline, '12000000')).toBeNull();
});

test('a day that has passed leaves only a later one', () => {
  expect(recoveryOf(inDays(-29))).toMatchObject({ behind: 360e6, more: null, between: null });
});
