/*
 * Walks day by day through 400 days, dismissing each invitation: it rests 7 days, then 30 (7 + 30
 * = 37), then stays away.
 */
import { expect, test } from 'vitest';
import { afterDismissal, isInvited } from './invitation.ts';

test('put off three times it never comes back', () => {
  const day = 86_400_000;
  let invitation = { dismissals: 0, restsUntil: 0, isOver: false };
  const days: number[] = [];
  for (let today = 0; today <= 400; today++) {
    if (!isInvited(invitation, today * day)) continue;
    days.push(today);
    invitation = afterDismissal(invitation, today * day);
  }
  expect(days).toEqual([0, 7, 37]);
});
