/*
 * Runs one dayByDay function through a list of moments, so that the day it keeps from one row is
 * tried on the next.
 */
import { expect, test } from 'vitest';
import { dayByDay } from './day-by-day.ts';
import { isoDateText } from './jalali.ts';

test('each moment belongs to its own day, in whatever form and order it comes', () => {
  const dayOf = dayByDay(isoDateText);
  // The order matters: rows cross midnight in Tehran, 20:30 UTC, both ways, and texts not 24
  // characters long skip the text comparison.
  const rows = [
    ['2025-03-20T20:30:00.000Z', '2025-03-21'],
    ['2025-03-20T20:29:59.999Z', '2025-03-20'],
    ['2025-03-20T20:30:00.000123Z', '2025-03-21'],
    ['2025-03-21T20:30:00.000Z', '2025-03-22'],
    // Without a zone it is the clock of this place.
    ['2025-03-21T23:59:59.999', '2025-03-21'],
    ['2025-03-21T20:29:59.999Z', '2025-03-21'],
    [Date.parse('2025-03-21T20:30:00.000Z'), '2025-03-22'],
    ['2025-03-21T20:29:59.999Z', '2025-03-21'],
  ] as const;
  expect(rows.map(([when]) => dayOf(when))).toEqual(rows.map(([, day]) => day));
});
