/*
 * Checks how a period finds the days that it is compared with, and how these are named in a
 * sentence.
 */
import { expect, test } from 'vitest';
import { comparedWith, earlierName, yearBefore } from './period.ts';

test.each([
  ['1 Farvardin after a leap day of February', '2028-03-20', '2027-03-21'],
  ['30 Esfand, which the year before lacks', '2025-03-20', '2024-03-19'],
])('a year before %s', (_, day, before) => expect(yearBefore(day)).toBe(before));

test('the earlier period is as long as the running one has come, and is only called the previous one where it is', () => {
  const month = { from: '2026-12-22', to: '2027-01-20', grain: 'day', compareFrom: null } as const;
  // The ninth day of the month above, so both expected spans are nine days long instead of thirty.
  const today = '2026-12-30T12:00:00';
  expect(comparedWith(month, today)).toEqual({ from: '2026-11-22', to: '2026-11-30' });
  expect(comparedWith({ ...month, compareFrom: '2025-12-22' }, today)).toEqual({
    from: '2025-12-22',
    to: '2025-12-30',
  });
  // The name hangs on the distance alone: 22 November is exactly 30 days before.
  const name = (prevFrom: string) => earlierName({ from: month.from, days: 30, prevFrom })[1];
  expect(name('2026-11-22')).toBe('the previous period');
  expect(name('2025-12-22')).toBe('the period you chose');
});
