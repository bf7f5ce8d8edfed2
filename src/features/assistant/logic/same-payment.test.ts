/*
 * Holds messagesOfSame to its limits, one condition at a time, against a single lunch of 1,000,000
 * rials.
 */
import { expect, test } from 'vitest';
import { messagesOfSame, type Told } from './same-payment.ts';

/**
 * Late in the evening, while lunch is at eight: day 8 lies only 32.5 hours before it, yet counts
 * as two days. Calendar days decide, not hours.
 */
const told = (day: number, more: Partial<Told> = {}): Told => ({
  isRecorded: false,
  accountId: 'card',
  amount: 1_000_000,
  direction: 'hazine',
  receivedAt: +new Date(2027, 0, day, 23, 30),
  ...more,
});
const lunch = { rials: 1_000_000, direction: 'hazine', accountId: 'card', date: new Date(2027, 0, 10, 8) } as const;

// The last column is how many messages remain; 1,000,010 is still within the slack of 10.
test.each([
  ['a day before', [told(9)], 1],
  ['two days before', [told(8)], 0],
  ['a toman more', [told(10, { amount: 1_000_010 })], 1],
  ['more than that', [told(10, { amount: 1_000_011 })], 0],
  ['another account', [told(10, { accountId: 'cash' })], 0],
  ['written down already', [told(10, { isRecorded: true })], 0],
  ['money that came in', [told(10, { direction: 'daramad' })], 0],
  ['of three the two newest', [told(9), told(11), told(10)], 2],
])('a message of the same money: %s', (_, messages, count) => {
  expect(messagesOfSame(messages, lunch)).toHaveLength(count);
});

test('without an account any of them may have paid', () => {
  expect(messagesOfSame([told(10, { accountId: 'cash' })], { ...lunch, accountId: null })).toHaveLength(1);
});
