import { expect, test } from 'vitest';
import { goalPace } from '../goals/pace.ts';
import { deposit, goalOf, market } from '../goals/testing.ts';
import { goalValue } from '../goals/value.ts';
import { goalRecovery } from './goal-recovery.ts';

const now = new Date('2026-12-30T10:00');
const deposits = ['07-13', '08-12', '09-13', '10-11', '11-13', '12-14'].map((day) => deposit(`2026-${day}`, 9e6));

function recoveryOf(deadline: Date, planned = 90e6) {
  const goal = goalOf(90e6, { tarikhHadaf: deadline.toISOString() });
  const value = goalValue(goal, deposits, market(100e6));
  const paceWith = (change = 0) => goalPace(goal, deposits, value, () => 0, now, { change });
  return goalRecovery({ remaining: value.remaining, deadline, planned, paceWith });
}

test('a goal that misses its day can take longer, get more, or a little of both', () => {
  const deadline = new Date(2026, 11, 30 + 110);
  const recovery = recoveryOf(deadline)!;
  expect(recovery.behind).toBe(90e6);
  expect(recovery.more).toEqual({ monthly: 120e6, deadline });
  expect(recovery.between?.monthly).toBe(105e6);
  // Whoever takes the later day is on the way again, and still is tomorrow.
  expect(recoveryOf(recovery.later!.deadline)).toBeNull();
  expect(+recovery.later!.deadline).toBeGreaterThan(+new Date('2027-05-15'));
});

test('what is planned already is no way back, and a day that has passed leaves only a later one', () => {
  expect(recoveryOf(new Date(2026, 11, 30 + 110), 120e6)?.more).toBeNull();
  expect(recoveryOf(new Date(2026, 11, 1))).toMatchObject({ behind: 360e6, more: null, between: null });
});
