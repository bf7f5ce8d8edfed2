/*
 * Pins down how card numbers are recognised, checked, laid out and shortened, with input as people
 * type it: spaced, incomplete, too long or in Persian digits. The functions are pure, so the cases
 * need no setup and no order.
 */
import { expect, test } from 'vitest';
import { bankTypeFromCardNumber } from './banks.ts';
import { cardNumberDigits, cardTail, editCardNumber, isValidCardNumber } from './card-number.ts';

// Five digits are too few for any prefix. In the last case the spaces go first, then 502229 is
// looked up and the other ten digits play no part.
test.each([
  ['6104 33', 'mellat'],
  ['61043', undefined],
  ['9919 75', 'mellat'],
  ['123456', undefined],
  ['5022 2910 1234 5672', 'pasargad'],
])('the bank of %j is %s', (text, bank) => {
  expect(bankTypeFromCardNumber(text)).toBe(bank);
});

test('the check digit is tested on digits alone', () => {
  // Doubling every second digit from the end, less 9 where that exceeds 9, gives 28, and the
  // others give 32: 60 in all, a multiple of ten. With the last two digits swapped, the sum is 66.
  expect(isValidCardNumber('6104337812345674')).toBe(true);
  expect(isValidCardNumber('6104337812345647')).toBe(false);
  expect(isValidCardNumber('6104 3378 1234 5674')).toBe(false);
  expect(isValidCardNumber('')).toBe(false);
});

// In the second case five digits stand before the caret: five, plus one space for the full group
// before them, makes 6. A caret right after a fourth digit stays before the space. Of twenty
// digits sixteen are kept, so the caret ends at 16 + 3 = 19.
test.each([
  { typed: '۶۱۰۴۳۳۷۸', caret: 8, text: '6104 3378', next: 9 },
  { typed: '6104 53378', caret: 6, text: '6104 5337 8', next: 6 },
  { typed: '61049', caret: 4, text: '6104 9', next: 4 },
  { typed: '61043378123456789999', caret: 20, text: '6104 3378 1234 5678', next: 19 },
  { typed: '', caret: 0, text: '', next: 0 },
])('the caret stays behind its digit in $typed', ({ typed, caret, text, next }) => {
  expect(editCardNumber(typed, caret)).toEqual({ text, caret: next });
});

test('digits of every script, and the end of a number', () => {
  expect(cardNumberDigits('۶۰۳۷-٩٩')).toBe('603799');
  expect(cardTail('6104337812345674', 'fa')).toBe('•••• ۵۶۷۴');
  expect(cardTail('123', 'fa')).toBeUndefined();
});
