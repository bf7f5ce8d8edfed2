/*
 * Checks the month arithmetic around a Tehran midnight, where the UTC date still belongs to the
 * day before.
 */
import { expect, test } from 'vitest';
import { monthInTehran, timesOfMonth } from './month.ts';

test('a month begins at midnight in Tehran, wherever the phone is', () => {
  // One in the night of 1 Dey there.
  const now = Date.UTC(2026, 11, 21, 21, 30);
  // 21:30 UTC on 21 December is 01:00 on the 22nd in Tehran, already 1 Dey, though the UTC date
  // still falls in month 9.
  const dey = monthInTehran(now);
  expect(dey).toEqual({ year: 1405, month: 10 });
  const times = (month: { year: number; month: number }) =>
    Object.values(timesOfMonth(month, now)).map((time) => time.toISOString());
  // The running month is cut off at now, one hour after its start.
  expect(times(dey)).toEqual(['2026-12-21T20:30:00.000Z', '2026-12-21T21:30:00.000Z']);
  // A finished month ends exactly where the next one begins, so the two ranges meet without a gap.
  expect(times({ year: 1405, month: 9 })).toEqual(['2026-11-21T20:30:00.000Z', '2026-12-21T20:30:00.000Z']);
});
