/*
 * Tables of typed numbers check the national form that is sent and whether it counts as a mobile
 * number, then which first names count as missing. Validity is tested on the normalized text, so
 * both results of a row hang together.
 */
import { expect, test } from 'vitest';
import { isValidIranianMobile, looksUnnamed, normalizeIranianPhone } from './mobile-number.ts';

// A leading plus makes 98 a country code at any length, so +98912345678 loses it and ends one
// digit short; without the plus 98 goes only from twelve digits, and 98912345678 stays as typed.
test.each([
  ['۰۹۱۲۳۴۵۶۷۸۹', '09123456789', true],
  ['٠٩١٢٣٤٥٦٧٨٩', '09123456789', true],
  [' +98 912-345 6789', '09123456789', true],
  ['00989123456789', '09123456789', true],
  ['989123456789', '09123456789', true],
  ['9123456789', '09123456789', true],
  ['98912345678', '98912345678', false],
  ['+98912345678', '0912345678', false],
  ['+98 21 8888 7777', '02188887777', false],
  ['+44 7911 123456', '447911123456', false],
  ['091234567890', '091234567890', false],
  ['', '', false],
])('the number %j is sent as %s', (typed, sent, valid) => {
  expect(normalizeIranianPhone(typed)).toBe(sent);
  expect(isValidIranianMobile(typed)).toBe(valid);
});

test.each([
  ['  ', true],
  ['+98 912 345 6789', true],
  ['مریم', false],
])('the first name %j counts as missing: %s', (name, missing) => {
  expect(looksUnnamed(name)).toBe(missing);
});
