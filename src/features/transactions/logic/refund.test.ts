/*
 * Pins down which expense findRefundedExpense picks for an income dated 20 May 2025. The cases
 * share one list of past transactions, sorted newest first because the search stops at the first
 * one older than 45 days.
 */
import { expect, test } from 'vitest';
import { sortNewestFirst } from '#core/model/newest-first.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { findRefundedExpense } from './refund.ts';

const spent = (id: string, day: string, mablagh: string, more: object = {}) =>
  Transaction.read({ id, tarikh: `2025-${day}T12:00`, mablagh, currencyId: 'toman', ...more });

/**
 * Tomorrow lies exactly one day ahead and still counts; old lies 46 days back and does not.
 */
const past = sortNewestFirst([
  spent('tomorrow', '05-21', '200'),
  spent('later', '05-22', '200'),
  spent('shoes', '05-10', '900'),
  spent('coat', '05-01', '5000'),
  spent('dollars', '05-15', '700', { currencyId: 'dollar' }),
  spent('income', '05-18', '700', { transactionType: 'daramad' }),
  spent('old', '04-04', '700'),
]);
const refunded = (amount: number, title = '') =>
  findRefundedExpense({ id: 'own', title, amount, currencyId: 'toman', date: new Date('2025-05-20T12:00') }, past)?.id;

test.each([
  [200, '', 'tomorrow'],
  [900, '', 'shoes'],
  [700, '', undefined],
  [800, '', undefined],
  [800, 'برگشت وجه', 'shoes'],
  [5000, 'Refund', 'coat'],
  [0, 'refund', undefined],
])('an income of %d titled "%s" gives back %s', (amount, title, id) => {
  expect(refunded(amount, title)).toBe(id);
});
