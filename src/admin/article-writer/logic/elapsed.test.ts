/*
 * Checks each duration twice, as a finished job and as a running one measured by the clock, so
 * both have to read alike, even when time runs backwards.
 */
import { expect, test } from 'vitest';
import { elapsedText } from './elapsed.ts';

const start = '2026-01-01T10:00:00.000Z';
const after = (seconds: number) => new Date(Date.parse(start) + seconds * 1000).toISOString();

test.each([
  [75, '1:15'],
  [61 * 60, '1:01:00'],
  [3907, '1:05:07'],
  [-5, '0:00'],
])('%i seconds read %s', (seconds, text) => {
  expect(elapsedText({ createdAt: null, startedAt: start, finishedAt: after(seconds) }, 0)).toBe(text);
  expect(elapsedText({ createdAt: start, startedAt: null, finishedAt: null }, Date.parse(after(seconds)))).toBe(text);
});
