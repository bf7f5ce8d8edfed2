/*
 * Checks with small made-up deeds how points run out after ninety days, how standing points stay,
 * and how the habits of the last month are carried into the days to come. Days are plain numbers
 * here, so no clock is involved.
 */
import { expect, test } from 'vitest';
import { type Deed, RankBook, type RankSource, rankWith } from './points.ts';

const done = (source: RankSource, ...days: number[]): Deed[] => days.map((day) => ({ source, day }));
const daily = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, index) => from + index);

test('points last for ninety days, and what lies there counts as long as it does', () => {
  const book = new RankBook([...done('due_on_time', 0, 10), ...done('categorised_tx', ...daily(1, 19))], {
    emergency_fund: 2,
  });
  // Nineteen filed transactions are 1.9 points, rounded down to 1; two standing months are 20.
  expect(book.pointsOn(89)).toBe(3 + 3 + 1 + 20);
  expect(book.pointsOn(90)).toBe(3 + 1 + 20);
  expect(book.pointsOn(200)).toBe(20);
  expect(book.expiringBy(89, 99)).toBe(3);
  expect(book.sourcesOn(89)[0]).toEqual({ source: 'emergency_fund', count: 0, points: 20 });
});

test('who goes on as before keeps what they have, and who began lately is seen rising', () => {
  const steady = new RankBook(done('logged_day', ...daily(1, 90)));
  expect(steady.withHabitsOf(90).firstDay(90, (points) => points < 90)).toBeUndefined();
  const begun = new RankBook(done('logged_day', ...daily(61, 90)));
  // Thirty days give 30 points on day 90; another thirty make the 60 of `asb`.
  expect(begun.withHabitsOf(90).firstDay(90, (points) => rankWith(points) === 'asb')).toBe(120);
  const stopped = new RankBook(done('logged_day', ...daily(1, 60)));
  // Nothing in the last thirty days means no habit, so day 91 drops to 59.
  expect(stopped.withHabitsOf(90).firstDay(90, (points) => rankWith(points) === 'sarbaz')).toBe(91);
});
