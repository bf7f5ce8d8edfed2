/*
 * Checks how queued changes add up to one rial amount, for all accounts together and for a single
 * one.
 */
import { expect, test } from 'vitest';
import { tomanCurrencyId } from '#core/model/money.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { pendingBalanceEffect, type QueuedTransaction } from './pending-balance.ts';

test('a total counts what was recorded and deleted since the server last spoke, but no edits', () => {
  const record = (more: object) => Transaction.read({ id: 'x', hesabBankiId: 'card', ...more });
  const queue: QueuedTransaction[] = [
    { kind: 'create', record: record({ mablagh: '150000', currencyId: tomanCurrencyId }) },
    { kind: 'delete', record: record({ mablagh: '700' }) },
    { kind: 'update', record: record({ mablagh: '9' }) },
    { kind: 'create', record: record({ mablagh: '40', transactionType: 'enteghal', hesabBankiMaghsadId: 'cash' }) },
  ];
  // The 150,000 tomans spent are -1,500,000 rials, and the deleted expense gives 700 back. The
  // edit of 9 adds nothing, and a transfer of 40 cancels out over all accounts.
  expect(pendingBalanceEffect(queue)).toBe(-1_499_300);
  // Seen from the card alone, the transfer takes 40 more away; the next line finds the same 40 on
  // the other side.
  expect(pendingBalanceEffect(queue, 'card')).toBe(-1_499_340);
  expect(pendingBalanceEffect(queue, 'cash')).toBe(40);
  expect(pendingBalanceEffect([])).toBe(0);
});
