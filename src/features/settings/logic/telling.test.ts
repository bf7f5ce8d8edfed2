/*
 * Asks `nextTelling` once a day for thirty days, feeding each answer back in.
 */
import { expect, test } from 'vitest';
import { nextTelling } from './telling.ts';

test('told, put off, told once more, and never again', () => {
  const day = 86_400_000;
  const days: number[] = [];
  let earlier: number | undefined;
  for (let today = 1; today <= 30; today++) {
    const next = nextTelling(earlier, today * day);
    if (next === undefined) continue;
    days.push(today);
    earlier = next;
  }
  // Day 8 is the first a full week after day 1.
  expect(days).toEqual([1, 8]);
});
