import { expect, test } from 'vitest';
import { yearBefore } from './period.ts';

test.each([
  ['1 Farvardin after a leap day of February', '2028-03-20', '2027-03-21'],
  ['30 Esfand, which the year before lacks', '2025-03-20', '2024-03-19'],
])('a year before %s', (_, day, before) => expect(yearBefore(day)).toBe(before));
