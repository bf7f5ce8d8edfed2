/*
 * Checks that kept words are replaced where they stood or at their only new place, and that
 * otherwise there is no command at all.
 */
import { expect, test } from 'vitest';
import { replaceKept } from './kept-selection.ts';

/**
 * The selected word is "two", the letters 4 to 7.
 */
const kept = { text: 'one two three', from: 4, to: 7 };

test.each([
  ['one two three', 'one 2 three'],
  ['now one two three', 'now one 2 three'],
  ['a two, a two', undefined],
  ['one three', undefined],
])('in %j the selected word is found again, or left alone', (now, expected) => {
  const command = replaceKept(kept, now, '2');
  expect(command?.({ text: now, from: 0, to: 0 }).text).toBe(expected);
});
