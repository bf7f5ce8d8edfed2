/*
 * Runs the actions on a recurring payment against real collections, with stale copies standing for
 * pages left open and for other devices. Each test starts with the same stored payment and
 * category. The constant rent stays as it was at the start, while rule() and transactions() read
 * what is held by now; the gap between the two is what most checks rest on.
 */
import { beforeEach, expect, test } from 'vitest';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { collections, forgetRecords, whenRead } from '#core/storage/index.ts';
import { signInForTest } from '#features/transactions/testing.ts';
import { formOfRule } from '../logic/rule-form.ts';
import { linkOccurrence, recordOccurrence, saveRule } from './changes.ts';

const due = '2025-05-08T06:00:00.000Z';
const rent = RecurringTransaction.read({
  id: 'rent',
  title: 'Rent',
  startDate: due,
  nextRunAt: due,
  mablagh: '5000',
  categoryId: 'home',
  confirmMode: 'manual',
});
/**
 * Reads the collection anew on each call, so a result taken before a change must not be reused
 * after it.
 */
const rule = async () => (await collections['recurring-transaction'].find('rent'))!;
const transactions = () => whenRead(collections.transaction.listProvider);

beforeEach(async () => {
  await signInForTest();
  await collections['transaction-category'].create(TransactionCategory.read({ id: 'home', name: 'Home' }));
  await collections['recurring-transaction'].create(rent);
});

const payment = { amountText: '5200', date: new Date('2025-05-09T10:00Z'), accountId: null, note: null };

test('an occurrence is recorded once, and a second device that pays it too only moves on', async () => {
  expect(await recordOccurrence(rent, { ...payment, withTransaction: true })).toBe('created');
  expect(await transactions()).toMatchObject([
    { mablagh: '5200', categoryId: 'home', recurringTransactionId: 'rent', recurringDueAt: due },
  ]);
  const moved = await rule();
  expect(moved).toMatchObject({ lastRunAt: '2025-05-09T10:00:00.000Z' });
  expect(Date.parse(moved.nextRunAt)).toBeGreaterThan(Date.parse(due));

  // This copy still names the first due date, so it leads to the same transaction id and that one
  // is found. The stored payment has already moved past that date and is not moved again.
  expect(await recordOccurrence(rent, { ...payment, withTransaction: true })).toBe('alreadyExists');
  // The fresh copy names the following due date, which has no transaction yet; without one to
  // record, the schedule just advances.
  expect(await recordOccurrence(moved, { ...payment, withTransaction: false })).toBe('skipped');
  expect(await transactions()).toHaveLength(1);
});

test('paying leaves alone what was changed while its page was open', async () => {
  await collections['recurring-transaction'].save({ ...rent, mablagh: '7000' });
  // The copy passed in still says 5000. Only the due date and the last payment are changed, on the
  // stored record, so 7000 stays.
  await recordOccurrence(rent, { ...payment, withTransaction: true });
  expect(await rule()).toMatchObject({ mablagh: '7000', lastRunAt: '2025-05-09T10:00:00.000Z' });
});

test('what was paid and corrected while its form was open stays so', async () => {
  await recordOccurrence(rent, { ...payment, withTransaction: true });
  const { nextRunAt } = await rule();
  await collections['recurring-transaction'].save({ ...(await rule()), mablagh: '7000' });
  // The form differs from the opened payment in its title alone. Its old amount and due date are
  // no edits and must not overwrite the newer ones.
  await saveRule({ ...formOfRule(rent), title: 'Flat' }, rent, false);
  expect(await rule()).toMatchObject({ title: 'Flat', nextRunAt, mablagh: '7000' });
});

test('linking a transaction settles what is due, and undoing it brings both back', async () => {
  const paid = Transaction.read({ id: 'paid', mablagh: '5000', categoryId: 'home', tarikh: '2025-05-09T10:00:00Z' });
  await collections.transaction.create(paid);
  const undo = await linkOccurrence(rent, paid);
  expect(await transactions()).toMatchObject([{ id: 'paid', recurringTransactionId: 'rent' }]);
  expect((await rule()).nextRunAt).not.toBe(due);
  await undo();
  expect(await transactions()).toEqual([paid]);
  // Full equality matters here: both nextRunAt and lastRunAt have to return to what they were
  // before the link.
  expect(await rule()).toEqual(rent);
});

test('undoing a link keeps what another phone changed since, and brings nothing back that it deleted', async () => {
  const paid = Transaction.read({ id: 'paid', mablagh: '5000', categoryId: 'home', tarikh: '2025-05-09T10:00:00Z' });
  await collections.transaction.create(paid);
  const undo = await linkOccurrence(rent, paid);
  await collections['recurring-transaction'].save({ ...(await rule()), mablagh: '7000' });
  // With the transaction gone, undo finds nothing to take the link back from and saves none;
  // writing the old copy would bring it back.
  await forgetRecords('transaction', ['paid']);
  await undo();
  // Undo reverses only what linking changed, so the later amount of 7000 outlives it.
  expect(await rule()).toEqual({ ...rent, mablagh: '7000' });
  expect(await transactions()).toEqual([]);
});
