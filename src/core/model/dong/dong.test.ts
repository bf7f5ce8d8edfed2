/*
 * Follows a shared expense from its split into shares, through what each member still owes or is
 * owed, to the text of an amount. The shares are built by hand for the standings and balances, so
 * these do not depend on splitEqually.
 */
import { expect, test } from 'vitest';
import { DongExpense } from '../records/dong.ts';
import { rialWriter } from './rials.ts';
import { owedShares, splitEqually, sumOfShares } from './shares.ts';
import { balanceIn, hasPayments, standingIn } from './standing.ts';

// The last member takes what the division leaves over: 1,005 between two gives 502 and 503. The
// payer's own share is not owed, but a share of 0 is still listed.
test.each([
  [1_000_000, 'abc', 'a', { b: 333_333, c: 333_334 }],
  [1_000_000, 'abc', 'c', { a: 333_333, b: 333_333 }],
  [1_005, 'ab', 'a', { b: 503 }],
  [1_005, 'ab', 'b', { a: 502 }],
  [2, 'abc', 'a', { b: 0, c: 2 }],
])('%i between %s, paid by %s', (total, members, payer, owed) => {
  const shares = splitEqually([...members], total);
  expect(sumOfShares(shares)).toBe(total);
  const others = owedShares(shares, payer).map(({ toDongMemberId, mablagh }) => [toDongMemberId, mablagh]);
  expect(Object.fromEntries(others)).toEqual(owed);
});

/**
 * The first member is owed the money, the second owes it.
 */
const share = (from: string, to: string, mablagh: number, paid = 0) => ({
  fromDongMemberId: from,
  toDongMemberId: to,
  // Servers write amounts as numbers or as texts.
  mablagh: String(mablagh),
  mablaghPardakhtShode: paid,
});
const expense = (...items: object[]) => DongExpense.read({ id: 1, mablagh: '900', items });

// Only what is unpaid counts: 499 of 500 still leaves a debtor, and 900 of 500 turns nobody into a
// creditor.
test.each([
  ['who is owed', expense(share('a', 'b', 500)), 'a', 'creditor'],
  ['who owes', expense(share('a', 'b', 500, 499)), 'b', 'debtor'],
  ['owing counts first', expense(share('b', 'a', 300), share('a', 'c', 900)), 'a', 'debtor'],
  ['paid back', expense(share('a', 'b', 500, 500)), 'a', 'settled'],
  ['paid back too much', expense(share('a', 'b', 500, 900)), 'b', 'settled'],
  ['the own part', expense(share('a', 'a', 500)), 'a', undefined],
  ['takes no part', expense(share('a', 'b', 500)), 'c', undefined],
  ['is no member', expense(share('a', 'b', 500)), undefined, undefined],
])('%s', (_name, held, member, standing) => {
  expect(standingIn(held, member)).toBe(standing);
});

test('balances come from what is left of the shares', () => {
  const expenses = [expense(share('a', 'b', 333_333, 166_667), share('a', 'c', 333_334)), expense(share('c', 'a', 40))];
  // 333,333 less the 166,667 paid leaves 166,666, and with 333,334 that makes 500,000.
  expect(balanceIn(expenses, 'a')).toEqual({ bestankarMablagh: 500_000, bedehkarMablagh: 40 });
  expect(expenses.map(hasPayments)).toEqual([true, false]);
});

test('a third of a bill is written to the rial', () => {
  expect(rialWriter('en').ofRials(333_333)).toBe('333,333 Rial');
});
