/*
 * Checks timeLeftText by example: rounding, both forms, negative input and the longest time.
 */
import { expect, test } from 'vitest';
import { timeLeftText } from './time-left.ts';

test.each([
  [59.6, '1:00'],
  [75, '1:15'],
  [3725, '1:02:05'],
  [-3, '0:00'],
  [400_000, '99:59:59'],
])('%d seconds read %s', (seconds, text) => expect(timeLeftText(seconds)).toBe(text));
