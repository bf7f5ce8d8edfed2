/*
 * Covers Persian digits, a card number beside the code, and seven digits, which are no code.
 */
import { expect, test } from 'vitest';
import { extractSmsCode } from './sms-code.ts';

test.each([
  ['کد ورود تو به وارنو: ۴۸۱۹۰۲\nاین کد را به هیچ‌کس نگو.', '481902'],
  ['Card 6037991234567890, code 481902, valid 2 min', '481902'],
  ['Order 4819021', undefined],
])('%s', (message, code) => {
  expect(extractSmsCode(message)).toBe(code);
});
