/*
 * Checks that withArabicCounts puts the right form after a number, replaces 1 and 2 by words, and
 * leaves "2 من 24" and longer words like "يومية" alone.
 */
import { expect, test } from 'vitest';
import { withArabicCounts } from './arabic-counts.ts';

test.each([
  ['1 أيام', 'يوم واحد'],
  ['خلال 2 أيام', 'خلال يومين'],
  ['2 قسط', 'قسطان'],
  ['3 يوم', '3 أيام'],
  ['بعد 11 أشهر', 'بعد 11 شهرًا'],
  ['100 قرض', '100 قرض'],
  ['103 معاملة', '103 معاملات'],
  ['1 دفعات', 'دفعة واحدة'],
  ['12,001 يوم', '12,001 يوم'],
  ['القسط 2 من 24', 'القسط 2 من 24'],
  ['5 يومية', '5 يومية'],
])('%s becomes %s', (text, right) => {
  expect(withArabicCounts(text)).toBe(right);
});
