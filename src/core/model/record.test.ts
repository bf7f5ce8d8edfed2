/*
 * Checks a date's two steps: `isoText` makes the held text, and `requestDateText` turns that into
 * the UTC instant sent.
 */
import { expect, test } from 'vitest';
import { isoText, requestDateText } from './record.ts';

// The two sources without a zone need a local clock 3:30 ahead of UTC: midnight is sent as 20:30
// of the day before.
test.each([
  ['2024-03-20', '2024-03-20T00:00:00.000', '2024-03-19T20:30:00.000Z'],
  ['2024-03-20 14:30:00', '2024-03-20T14:30:00.000', '2024-03-20T11:00:00.000Z'],
  ['2024-03-20T14:30:00.123456Z', '2024-03-20T14:30:00.123456Z', '2024-03-20T14:30:00.123456Z'],
  ['2024-03-20T14:30:00.000Z', '2024-03-20T14:30:00.000Z', '2024-03-20T14:30:00.000Z'],
  ['2023-02-29T14:30:00.000Z', '2023-03-01T14:30:00.000Z', '2023-03-01T14:30:00.000Z'],
  ['2024-03-20T14:30+0330', '2024-03-20T11:00:00.000Z', '2024-03-20T11:00:00.000Z'],
])('the date %s is held and sent without losing its zone or its microseconds', (source, held, sent) => {
  expect(isoText(source)).toBe(held);
  expect(requestDateText(held)).toBe(sent);
});
