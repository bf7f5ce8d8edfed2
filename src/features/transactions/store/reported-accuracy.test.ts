/*
 * Gives `readAccuracy` raw reports, bare or wrapped in `data`, and checks what is held in bounds,
 * what is dropped and when there is no result at all.
 */
import { expect, test } from 'vitest';
import { readAccuracy } from './reported-accuracy.ts';

// A score of 130 becomes 100 and the text '-5' becomes 0; reasons that are no list count as none.
test.each([
  [
    { insights: [], dataAccuracy: { score: 130, reasons: [{ code: 'misc', count: '3' }, { count: 2 }] } },
    100,
    ['misc'],
  ],
  [{ data: { insights: [], dataAccuracy: { score: '-5', reasons: 'x' } } }, 0, []],
])('a score is held between 0 and 100, a reason needs its code', (report, score, codes) => {
  const accuracy = readAccuracy(report);
  expect(accuracy?.score).toBe(score);
  expect(accuracy?.reasons.map(({ code }) => code)).toEqual(codes);
});

test('a report without a score says nothing', () => {
  expect(readAccuracy({ insights: [], dataAccuracy: { reasons: [] } })).toBeUndefined();
  expect(readAccuracy('<html>')).toBeUndefined();
});
