/*
 * Checks on one English and one Persian line which way each runs and which name gets wrapped.
 */
import { expect, test } from 'vitest';
import { directionOf, withNamesApart } from './names-apart.ts';

/**
 * Unicode's first strong isolate and pop directional isolate: invisible, so they are written as
 * escapes.
 */
const [first, last] = ['\u2068', '\u2069'];

test('an English line runs on from a Persian name, and a Persian one keeps its own way', () => {
  const saved = 'سفر کیش: 54,000,000 Toman saved, 36,000,000 to go';
  expect(directionOf(saved, 'en')).toBe('ltr');
  expect(withNamesApart(saved, 'en')).toBe(`${first}سفر کیش${last}: 54,000,000 Toman saved, 36,000,000 to go`);
  const persian = 'چک «Digikala» ۲۹ دی است';
  expect(directionOf(persian, 'en')).toBe('auto');
  expect(withNamesApart(persian, 'fa')).toBe(`چک «${first}Digikala${last}» ۲۹ دی است`);
});
