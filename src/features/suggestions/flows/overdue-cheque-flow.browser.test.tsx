/*
 * Drives the overdue cheque flow through its buttons and then compares what is stored with what
 * was answered. Before each test the setup signs in, stores one category and one overdue cheque,
 * and opens the flow, so a test begins on the first page. The first test follows a cleared cheque
 * to its linked income; the second puts the question off and expects the record to stay as it was.
 */
import { beforeEach, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { Chek } from '#core/model/records/chek.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { appStore } from '#core/state/app-store.ts';
import { collections, whenRead } from '#core/storage/index.ts';
import { signInForTest } from '#features/transactions/testing.ts';
import { suggestedFixesProvider } from '../fixes.ts';
import { overdueChequesProvider } from '../store/record-fixes.ts';
import { showOverdueChequeFlow } from './overdue-cheque-flow.tsx';

const cheque = Chek.read({
  id: 'book',
  tarikhSarRasid: '2025-01-05T09:00:00Z',
  mablagh: '7000',
  chekType: 'daryafti',
  tarafHesabName: 'Mina',
});

beforeEach(async () => {
  await signInForTest();
  // The cheque itself names no category, yet the first test expects this one on the income.
  await collections['transaction-category'].create(
    TransactionCategory.read({ id: 'gifts', name: 'Gifts', type: 'daramad' }),
  );
  await collections.chek.create(cheque);
  // The flow looks the cheque up in this list and closes itself when it isn't there, so the list
  // has to be read before the flow opens.
  await whenRead(collections.chek.listProvider);
  void showOverdueChequeFlow(cheque);
});

const tap = (name: string) => page.getByRole('button', { name, exact: true }).click();
const stored = () => collections.chek.find('book');

test('a cleared cheque becomes an income and carries its id', async () => {
  await tap('Cleared');
  await tap('Save and finish');
  await expect.element(page.getByText('All done')).toBeVisible();
  const [income] = await whenRead(collections.transaction.listProvider);
  expect(income).toMatchObject({ mablagh: '7000', transactionType: 'daramad', categoryId: 'gifts' });
  expect(await stored()).toMatchObject({ vaziat: 'vosul_shode', transactionId: income!.id });
});

test('a cheque that is not cleared yet is not asked about for a week', async () => {
  // Shows that the cheque counts as overdue beforehand; otherwise the empty list at the end would
  // prove nothing.
  expect(appStore().get(overdueChequesProvider)).toHaveLength(1);
  await tap('Not yet');
  await tap('Wait until then');
  await expect.element(page.getByText('All done')).toBeVisible();
  expect(await stored()).toEqual(cheque);
  expect(appStore().get(overdueChequesProvider)).toEqual([]);
  expect(
    appStore()
      .get(suggestedFixesProvider)
      .map(({ fix }) => fix.key),
  ).not.toContain('chek.overdue');
});
