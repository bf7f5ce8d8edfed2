/*
 * Checks that recipientsIn merges different spellings of one mobile number, ignores blank pieces
 * and returns unusable ones as typed.
 */
import { expect, test } from 'vitest';
import { recipientsIn } from './recipients.ts';

test('one person is one recipient, however the number was written, and what is none is named', () => {
  expect(recipientsIn('۰۹۱۲۰۰۰۰۱۰۱، 09120000101,+98 912 000 0101\n\n ۱۲۳ ')).toEqual({
    mobiles: ['09120000101'],
    skipped: ['۱۲۳'],
  });
  expect(recipientsIn(' ،\n')).toEqual({ mobiles: [], skipped: [] });
});
