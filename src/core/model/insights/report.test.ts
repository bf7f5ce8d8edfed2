/*
 * These tests feed loosely shaped server data to `readReport` and check what survives: values
 * pulled into range, unknown words replaced by defaults, entries without their key field dropped.
 * The last one chains `withoutDestination` calls to show when the question about a card
 * disappears. Everything runs on plain object literals, so no test depends on another.
 */
import { expect, test } from 'vitest';
import { readReport, withoutDestination } from './report.ts';

/**
 * Wraps one insight in the smallest report that is accepted. The code is always present, because
 * an insight without one would be dropped and `[0]` would be undefined.
 */
const insight = (more: object) => readReport({ insights: [{ code: 'spend.up', ...more }] }).insights[0];

// Each pair holds what is sent and the part of the result that matters. In the first, tier 9 is
// cut to 7, while 'warning' and 'LOW' match no known word and fall back to 'info' and 'high'. In
// the second, the text '3.6' rounds to 4 and the swapped band 900/50/100 comes out as 100/100/900.
test.each([
  [
    { tier: 9, tone: 'warning', confidence: 'LOW' },
    { tier: 7, tone: 'info', confidence: 'high' },
  ],
  [
    { tier: '3.6', fact: { unit: 'percent', band: { p10: 900, p50: 50, p90: 100 } } },
    { tier: 4, fact: { unit: 'none', band: { low: 100, mid: 100, high: 900 } } },
  ],
  [
    { fact: { band: { p10: 0, p50: 0, p90: 0 } }, action: { route: '/x' } },
    { fact: { band: null }, action: null },
  ],
])('%j is read as %j', (sent, read) => {
  // `toMatchObject` compares just the listed fields, so a row can leave out the defaults it does
  // not test.
  expect(insight(sent)).toMatchObject(read);
});

test('what cannot be read is left out alone, and what is no report is refused', () => {
  // A null version is enough to pass as a report, since the presence of the key is what counts.
  const { insights, profile, transfers, accuracy } = readReport({
    version: null,
    insights: [{ tone: 'info' }, 'x', { code: 'streak' }],
    profile: { kind: 'king' },
    c2cUnlabelled: [{ count: 2 }, { destination: 'a' }],
    dataAccuracy: { score: 130, reasons: [{ count: 2 }] },
  });
  expect(insights.map(({ code }) => code)).toEqual(['streak']);
  expect(profile).toEqual({ kind: 'unknown', fromUser: false });
  expect(transfers).toEqual([{ destination: 'a', count: 0, txIds: [] }]);
  expect(accuracy).toEqual({ score: 100, reasons: [] });
  expect(() => readReport('<html>')).toThrow(TypeError);
});

test('only the question about the card is gone of which somebody said whose it is', () => {
  const about = (destination?: string) => ({ code: 'c2c.unlabelled', params: { destination } });
  const report = readReport({
    insights: [about('a'), about('b'), about(), { code: 'streak' }],
    c2cUnlabelled: [{ destination: 'a' }, { destination: 'b' }],
  });
  const left = withoutDestination(report, 'a');
  // The insight without a destination stays here because the transfers to 'b' are still
  // unexplained; answering for 'b' as well removes it.
  expect(left.insights.map(({ params }) => params.destination)).toEqual(['b', undefined, undefined]);
  expect(withoutDestination(left, 'b').insights.map(({ code }) => code)).toEqual(['streak']);
});
