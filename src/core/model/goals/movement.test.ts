/*
 * Checks that a correction to a transaction reaches the goal deposit it belongs to, and that
 * changes which say nothing about the deposit leave it alone.
 */
import { expect, test } from 'vitest';
import { rialCurrencyId, tomanCurrencyId } from '../money.ts';
import { HadafVariz } from '../records/hadaf.ts';
import { Transaction } from '../records/transaction.ts';
import { depositOfMovement, movementOfDeposit } from './movement.ts';

const tarikh = '2026-12-01T08:00:00.000Z';
/**
 * The price is in rials for one unit, so a toman has 10.
 */
const deposit = HadafVariz.read({
  id: 'd',
  hadafId: 'trip',
  tarikh,
  noe: 'variz',
  vahedType: 'toman',
  meghdar: '3000000',
  gheymatDarZaman: '10',
});
const transaction = movementOfDeposit(deposit, Transaction.read({ id: 't', tarikh }));

// The last column lists only the fields that may differ. Moving to rials keeps the amount but
// resets the price to 1, as the old one belonged to another unit.
test.each([
  ['another amount', { mablagh: '2000000' }, { meghdar: '2000000', gheymatDarZaman: '10' }],
  ['another currency', { currencyId: rialCurrencyId }, { vahedType: 'rial', gheymatDarZaman: '1' }],
  ['money that came back', { transactionType: 'daramad' }, { noe: 'bardasht' }],
  ['another title only', { description: 'Trip' }, {}],
  ['a transfer, which is no deposit', { transactionType: 'enteghal', mablagh: '5' }, {}],
])('a deposit follows its transaction: %s', (_, change, followed) => {
  expect(transaction).toMatchObject({ mablagh: '3000000', currencyId: tomanCurrencyId, transactionType: 'hazine' });
  expect(depositOfMovement(deposit, transaction, { ...transaction, ...change } as Transaction)).toEqual({
    ...deposit,
    ...followed,
  });
});
