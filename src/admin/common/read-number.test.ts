import { expect, test } from 'vitest';
import { numberText, readNumber } from './read-number.ts';

test('a fraction begins with whatever the keyboard offers, and what could mean two numbers is none', () => {
  const cases: [typed: string, decimal: boolean, number: number | null][] = [
    ['۰٫۰۷', true, 0.07],
    ['۰/۰۷', true, 0.07],
    ['0,07', true, 0.07],
    ['0,125', true, 0.125],
    ['٠.٠٧', true, 0.07],
    ['58,000', true, Number.NaN],
    ['۵۸٬۰۰۰', true, 58000],
    ['1,234,567', false, 1234567],
    ['۱۲', false, 12],
    ['1.5', false, Number.NaN],
    ['12,5', false, Number.NaN],
    ['هفت', true, Number.NaN],
    ['7%', true, Number.NaN],
    [' ', true, null],
  ];
  for (const [typed, decimal, number] of cases) expect(readNumber(typed, decimal), typed).toBe(number);
  for (const value of [0.07, 58000, 0.0000001, 1e12, 0]) expect(readNumber(numberText(value), true)).toBe(value);
});
