/*
 * Gives `readRank` small server answers and checks what it clamps, replaces or drops.
 */
import { expect, test } from 'vitest';
import { readRank } from './rank.ts';

const rank = (more: object) => readRank({ visible: true, rank: 'fil', ...more });

test.each([
  ['points are never below 0', { points: -5 }, { points: 0, windowDays: 90 }],
  ['the best rank is never lower than the present one', { lifetimeBest: 'asb' }, { best: 'fil' }],
  [
    'without a next rank there is no way to it',
    { nextRank: 'emperor', pointsToNext: 3 },
    { next: null, pointsToNext: null },
  ],
  ['a risk needs its day', { dropRisk: { missingPoints: 3 } }, { risk: null }],
  [
    'a step needs its name, and leads nowhere outside',
    { plan: { target: 'rokh', actions: [{ source: 'x' }, { id: 'a', source: 'x', route: 'https://else.where' }] } },
    { plan: { steps: [{ source: 'x', route: null }] } },
  ],
])('%s', (_, sent, read) => {
  // `toMatchObject` ignores members that are not named, but a list must match in length, so the
  // step without an id is proved dropped.
  expect(rank(sent)).toMatchObject(read);
});

test('a day is the one that is written, and who is shown no rank has none', () => {
  // Only the first ten characters count: as an instant, 23:30 UTC is already 1 January on clocks
  // an hour ahead.
  const risk = rank({ dropWarning: { date: '2026-12-31T23:30:00Z', missingPoints: 3 } })?.risk;
  expect([risk?.date.getDate(), risk?.date.getMonth()]).toEqual([31, 11]);
  // `emperor` is no known rank, so even a visible answer gives null.
  expect([readRank({ visible: false, rank: 'fil' }), readRank({ visible: true, rank: 'emperor' })]).toEqual([
    null,
    null,
  ]);
});
