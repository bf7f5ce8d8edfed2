/*
 * Pins down the pure functions behind the amount field: how raw text becomes plain digits, how
 * these are shown and reported, how they read in words, and when a tenfold slip is suspected. The
 * first table runs them in the order the field does, normalizing once and then deriving both the
 * shown and the reported text from that result.
 */
import { expect, test } from 'vitest';
import {
  amountInWords,
  amountOfValue,
  formatAmountInput,
  normalizeAmountText,
  suggestTenfoldFix,
  trimTrailingPoint,
} from './amount-input.ts';

// The same characters can end differently by source and by decimal: "12/5" gives 12.5 in a decimal
// field, but 12 as a whole text without fractions. Leading zeros stay, and a multiplier word
// counts only after digits.
test.each([
  // [came in, decimal, how, shown, reported]
  ['1234567', false, 'typed', '۱٬۲۳۴٬۵۶۷', '1234567'],
  ['١٢٣', false, 'typed', '۱۲۳', '123'],
  ['007', false, 'typed', '۰۰۷', '007'],
  ['1٬234.', false, 'typed', '۱٬۲۳۴', '1234'],
  ['12.34', false, 'typed', '۱٬۲۳۴', '1234'],
  ['1,234.50', false, 'whole', '۱٬۲۳۴', '1234'],
  ['۱٬۲۳۴٫۵ تومان', false, 'whole', '۱٬۲۳۴', '1234'],
  ['۱۲/۵', false, 'whole', '۱۲', '12'],
  ['1.234.567', false, 'whole', '۱٬۲۳۴٬۵۶۷', '1234567'],
  ['۸۰۰هزار', false, 'whole', '۸۰۰٬۰۰۰', '800000'],
  ['۱٫۵ میلیون و ۲۰۰ هزار تومان', false, 'whole', '۱٬۷۰۰٬۰۰۰', '1700000'],
  ['12 M 500 thousand Toman', false, 'whole', '۱۲٬۵۰۰٬۰۰۰', '12500000'],
  ['120 m', true, 'whole', '۱۲۰', '120'],
  ['یک میلیون و ۵۰۰ هزار', false, 'whole', '', ''],
  ['12/5', true, 'typed', '۱۲٫۵', '12.5'],
  ['12،', true, 'typed', '۱۲٫', '12'],
  ['.', true, 'typed', '٫', ''],
  ['1.2.3', true, 'typed', '۱٫۲۳', '1.23'],
  ['1,234.5678', true, 'whole', '۱٬۲۳۴٫۵۶۷۸', '1234.5678'],
  ['', true, 'typed', '', ''],
] as const)('%s becomes %s', (text, decimal, source, shown, reported) => {
  const plain = normalizeAmountText(text, decimal, source);
  expect(formatAmountInput(plain, 'fa')).toBe(shown);
  // A lone point is shown but reported as empty, so the form never receives half a number.
  expect(trimTrailingPoint(plain)).toBe(reported);
});

test('an English field groups with commas and shows the point as soon as it is typed', () => {
  expect(formatAmountInput('1234567', 'en')).toBe('1,234,567');
  expect(formatAmountInput('1234.', 'en')).toBe('1,234.');
});

// Dropping only the point would turn 1500000.5 into 15000005, ten times too much; the fraction has
// to go with it.
test('the fraction of a record does not make a whole amount larger', () => {
  expect(amountOfValue('1500000.5', false)).toBe('1500000');
  expect(amountOfValue('1500000.123', false)).toBe('1500000');
  expect(amountOfValue('1.25', true)).toBe('1.25');
});

const persian = { thousand: 'هزار', million: 'میلیون', billion: 'میلیارد', trillion: 'هزار میلیارد', joiner: ' و ' };

// Below a thousand, and for what is not finite, there are no words. The trillion is the highest
// group, so 5000e12 stays 5000 of them.
test.each([
  [999, undefined],
  [Number.POSITIVE_INFINITY, undefined],
  [Number.NaN, undefined],
  [1500, '1 هزار و 500 تومان'],
  [-12_500_000, '-12 میلیون و 500 هزار تومان'],
  [5000e12, '5000 هزار میلیارد تومان'],
])('%s in words', (value, words) => {
  expect(amountInWords(value, persian, 'تومان')).toBe(words);
});

// The fix is the amount moved by one digit: 500000 / 10 and 5000 * 10 both meet the usual 50000.
// At 120000, only 2.4 times as much, nothing is asked, nor when either number is 0.
test.each([
  [500_000, 50_000, 50_000],
  [5_000, 50_000, 50_000],
  [120_000, 50_000, undefined],
  [0, 50_000, undefined],
  [500_000, 0, undefined],
])('%s where %s is usual', (value, typical, fix) => {
  expect(suggestTenfoldFix(value, typical)).toBe(fix);
});
