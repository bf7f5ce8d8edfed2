/*
 * Checks on which days each story yields a notification, with tell and hasYear always answering so
 * that dates alone decide.
 */
import { expect, test } from 'vitest';
import { textsIn } from '#core/model/language.ts';
import { monthStory, weekStory, yearStory } from './story-news.ts';

test('stories are announced while they are news', () => {
  const tell = () => ({ headline: 'h', advice: 'a' });
  // 1 Dey 1405 is 22 December 2026, a Tuesday.
  const days = ['2026-12-21', '2026-12-22', '2026-12-24', '2026-12-25', '2026-12-26'];
  // Three days from the first of the month count; the 25th is past them.
  expect(days.map((day) => monthStory(`${day}T12:00`, '08:30', tell).length)).toEqual([0, 1, 1, 0, 0]);
  // Of these days only the 26th is a Saturday.
  expect(days.map((day) => weekStory(`${day}T12:00`, '08:30', tell).length)).toEqual([0, 0, 0, 0, 1]);
  const year = (day: string, first: string) =>
    yearStory(first, `${day}T12:00`, '08:30', textsIn.en, () => true).map(({ id }) => id);
  expect(year('2026-12-23', '2025-12-22T10:00')).toEqual(['story anniversary 1405']);
  // A first transaction in the same Persian year makes no anniversary yet.
  expect(year('2026-12-23', '2026-12-22T10:00')).toEqual([]);
  expect(year('2027-03-21', '2025-12-22T10:00')).toEqual(['story year 1406']);
});
