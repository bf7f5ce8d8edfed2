/*
 * Checks which recorded transactions are offered for a payment that is due, and which ids count as
 * taken already. The cases start from one rent and one payment that fit each other and change a
 * few fields, so that a single condition decides each result. Today is passed in as a fixed day,
 * so nothing depends on the clock.
 */
import { expect, test } from 'vitest';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { claimedTransactionIds, type ExpectedPayment, matchingTransactions } from './payment-matches.ts';

/**
 * Two days after the rent is due, so today and not the week after the due day ends the search: a
 * payment of 11 May is refused.
 */
const today = '2025-05-10T12:00';
const rent: ExpectedPayment = {
  transactionType: 'hazine',
  amount: 1_000_000,
  currencyId: tomanCurrencyId,
  accountId: 'card',
  due: '2025-05-08T09:00',
};
const categories = new Map(
  [
    { id: 'food', name: 'خوراک' },
    { id: 'pizza', name: 'پیتزا', parentId: 'food' },
    { id: 'debts', name: 'پس دادن قرض' },
  ].map((category) => [category.id, TransactionCategory.read(category)]),
);
/**
 * No transactionType is given; the cases that match rely on Transaction.read making it "hazine".
 */
const paid = (more: object = {}) =>
  Transaction.read({
    id: 'paid',
    mablagh: '1000000',
    currencyId: tomanCurrencyId,
    hesabBankiId: 'card',
    tarikh: '2025-05-09T10:00',
    ...more,
  });

// The limits are inclusive. For 1,000,000 tomans 1 % is only 10,000, so the fixed 20,000 applies
// and 1,020,000 still passes; for 10,000,000 it is 100,000. Foreign money has just the 1 %. Seven
// days before 8 May is 1 May, whatever the hour.
test.each([
  ['the amount nearly', {}, { mablagh: '1020000' }, true],
  ['too much more', {}, { mablagh: '1020001' }, false],
  ['1 % of a large amount', { amount: 10_000_000 }, { mablagh: '10100000' }, true],
  ['more than 1 % of it', { amount: 10_000_000 }, { mablagh: '10100001' }, false],
  ['the same in rials', {}, { mablagh: '10000000', currencyId: rialCurrencyId }, true],
  ['the same in rials that are not named', {}, { mablagh: '10000000', currencyId: null }, true],
  ['as many rials as tomans are due', {}, { currencyId: rialCurrencyId }, false],
  ['another money', {}, { currencyId: 'usd' }, false],
  ['the same foreign money', { amount: 100, currencyId: 'usd' }, { mablagh: '101', currencyId: 'usd' }, true],
  ['other dollars', { amount: 100, currencyId: 'usd' }, { mablagh: '102', currencyId: 'usd' }, false],
  ['another account', {}, { hesabBankiId: 'cash' }, false],
  ['another account when none is known', { accountId: null }, { hesabBankiId: 'cash' }, true],
  ['an income', {}, { transactionType: 'daramad' }, false],
  ['a week before', {}, { tarikh: '2025-05-01T23:00' }, true],
  ['earlier', {}, { tarikh: '2025-04-30T23:00' }, false],
  ['earlier when so long is allowed', { daysBefore: 14 }, { tarikh: '2025-04-30T23:00' }, true],
  ['tomorrow', {}, { tarikh: '2025-05-11T01:00' }, false],
  ['nothing due', { amount: 0 }, { mablagh: '0' }, false],
  ['a pizza', {}, { categoryId: 'pizza' }, false],
  ['a pizza when food is due', { categoryId: 'food' }, { categoryId: 'pizza' }, true],
  ['filed as a debt', {}, { categoryId: 'debts' }, true],
])('%s', (_case, due, transaction, matches) => {
  expect(matchingTransactions({ ...rent, ...due }, [paid(transaction)], today, categories)).toHaveLength(
    matches ? 1 : 0,
  );
});

test('the closest day comes first, then the closest amount; three are enough', () => {
  // All four match, in an order unlike the expected one. "exact" and "nearly" are both 0 days
  // away, so the amount decides between them; "week before", 7 days away, falls to the limit of
  // three.
  const transactions = [
    paid({ id: 'next day' }),
    paid({ id: 'nearly', tarikh: '2025-05-08T10:00', mablagh: '1019000' }),
    paid({ id: 'exact', tarikh: '2025-05-08T20:00' }),
    paid({ id: 'week before', tarikh: '2025-05-01' }),
  ];
  const found = matchingTransactions(rent, transactions, today, categories);
  expect(found.map(({ id }) => id)).toEqual(['exact', 'nearly', 'next day']);
});

test('a transaction that any record names is taken', () => {
  // The empty share and the null below name no transaction and must leave nothing in the set.
  const plan = Aghsat.read({
    id: 'loan',
    items: [{ id: 'first', transactions: [{ transactionId: 'part' }, {}] }, { id: 'paid before' }],
  });
  const claimants = [{ transactionId: 'cleared cheque' }, { transactionId: null }];
  // A set keeps the order of insertion, so this also fixes the sequence: claimants, shares of
  // installments, those paid before, links.
  expect([...claimedTransactionIds(claimants, [plan], ['linked by hand'])]).toEqual([
    'cleared cheque',
    'part',
    // Written down with its loan, it carries the id of its installment.
    'paid before',
    'linked by hand',
  ]);
});
