/*
 * Checks the limits that glanceRecord sets on a card before the phone draws it.
 */
import { expect, test } from 'vitest';
import { glanceRecord } from './glance.ts';

test('the phone gets what it can draw: six rows, bars between nothing and full, and null for what is missing', () => {
  // Progress runs from -1 to 6; the first six rows, -1 to 4, are clamped to 0, 0, 1, 1, 1, 1.
  const rows = Array.from({ length: 8 }, (_, index) => ({ label: `${index}`, value: '', progress: index - 1 }));
  const {
    rows: told,
    hero,
    progress,
    footer,
    deepLink,
  } = glanceRecord('w1', 'budget', { title: '', rows, section: 'budgets' });
  expect(told.map((row) => row.progress)).toEqual([0, 0, 1, 1, 1, 1]);
  expect({ hero, progress, footer, deepLink }).toEqual({
    hero: null,
    progress: null,
    footer: null,
    deepLink: 'varnudex://budgets',
  });
});
