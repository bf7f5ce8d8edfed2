/*
 * Checks the pure logic under the timeline: the steps offered for saving, the reading of the
 * server's answers and the places on the year strip. Nothing is rendered and no server is asked.
 */
import { expect, test } from 'vitest';
import { savingSteps } from './steps.ts';
import { stripOf } from './strip.ts';
import { readTimeline, readWhatIf } from './timeline.ts';

const million = 1e6;

// For 2 million the shares give -1, -0.5, -0.2, 0, 0.2, 0.5, 1, 1.5 and 2. Halves are rounded away
// from zero and doubles dropped, which leaves -1, 0, 1, 2. For 400,000 even the full share is 0.4,
// so 0 alone remains.
test.each([
  [2 * million, [-1, 0, 1, 2]],
  [million, [-1, 0, 1]],
  [0, [-5, -3, -1, 0, 1, 3, 5, 8, 10]],
  [136_301_667, [-68, -34, -14, 0, 14, 34, 68, 102, 136]],
  [400_000, [0]],
])('with %i left a month the changes are %j million', (capacity, steps) => {
  expect(savingSteps(capacity).map((rials) => rials / million)).toEqual(steps);
});

test('events without an id or a day are dropped, the others come in order', () => {
  const events = [
    { id: 'b', date: '2027-03-21', kind: 'nowruz', status: 'ON_TRACK' },
    { id: 'a', date: '2027-01-01', kind: 'goal_eta', status: 'at_risk' },
    { id: 'c', date: '' },
    { date: '2027-01-01' },
  ];
  const timeline = readTimeline({ events, years: 9 })!;
  // A status that is not known in exactly this spelling is read as 'info'.
  expect(timeline.events.map(({ id, kind, status }) => [id, kind, status])).toEqual([
    ['a', 'goal_eta', 'at_risk'],
    ['b', 'nowruz', 'info'],
  ]);
  // The nine years sent are brought down to the most that is allowed.
  expect(timeline.years).toBe(5);
  expect(readTimeline({})).toBeUndefined();
  expect(readWhatIf({ events: [{ id: 'a', newDate: null, shiftDays: null }] }).events[0]).toMatchObject({
    newDate: null,
  });
});

test('the strip marks the new years that lie within it', () => {
  const strip = stripOf({ from: null, to: null, years: 2 }, new Date(2026, 11, 30, 15));
  // Three years are tried, 1406 to 1408, but the last begins after the strip has ended.
  expect(strip.newYears.map(({ year }) => year)).toEqual([1406, 1407]);
  expect(strip.placeOf(new Date(2020, 0, 1))).toBe(0);
  // 365 of 731 days, hence close to a half and not exactly that.
  expect(strip.placeOf(new Date(2027, 11, 30))).toBeCloseTo(0.5, 2);
});
