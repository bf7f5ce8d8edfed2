/*
 * Checks the part count at its edges: 70 is one message, 71 two, and 134 is exactly 2 × 67.
 */
import { expect, test } from 'vitest';
import { smsPartsOf } from './sms-parts.ts';

test('a long text is sent in parts, each of which holds a little less than a short one', () => {
  const cases = [
    [0, 0],
    [1, 1],
    [70, 1],
    [71, 2],
    [134, 2],
    [135, 3],
    [160, 3],
  ] as const;
  for (const [length, parts] of cases) expect(smsPartsOf(length), String(length)).toBe(parts);
});
