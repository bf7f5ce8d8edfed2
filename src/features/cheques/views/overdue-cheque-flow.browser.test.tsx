/*
 * Runs the guided flow in a browser page on top of the stored collections and checks what each of
 * the three answers leaves behind. Before each test one cheque with a past due date is stored and
 * the flow is opened on it. The tests press buttons by their English labels, wait for the closing
 * page and then read the records back. That wait is needed because the closing page comes only
 * after the save, so an earlier read could still see the old cheque.
 */
import { beforeEach, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { tomanCurrencyId } from '#core/model/money.ts';
import { Chek } from '#core/model/records/chek.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { appStore } from '#core/state/app-store.ts';
import { collections, whenRead } from '#core/storage/index.ts';
import { signInForTest } from '#features/transactions/testing.ts';
import { askedChequesProvider } from '../store/cheques.ts';
import { showOverdueChequeFlow } from './overdue-cheque-flow.tsx';

const cheque = Chek.read({
  id: 'book',
  tarikhSarRasid: '2025-01-05T09:00:00Z',
  mablagh: '24000000',
  currencyId: tomanCurrencyId,
  chekType: 'daryafti',
  tarafHesabName: 'Mina',
  hesabBankiId: 'home',
});

beforeEach(async () => {
  await signInForTest();
  // The cheque names no category, yet the first test expects this one on the income it records.
  await collections['transaction-category'].create(
    TransactionCategory.read({ id: 'gifts', name: 'Gifts', type: 'daramad' }),
  );
  await collections.chek.create(cheque);
  // The flow looks its cheque up in this list and closes when it is not there, so the list has to
  // be read first.
  await whenRead(collections.chek.listProvider);
  // Not awaited, because the tests act while the flow is open.
  void showOverdueChequeFlow(cheque.id);
});

const tap = (name: string) => page.getByRole('button', { name, exact: true }).click();
const stored = () => collections.chek.find('book');
const isAsked = () => appStore().get(askedChequesProvider).length > 0;

test('a cleared cheque becomes an income of the same money and carries its id', async () => {
  await tap('Cleared');
  await tap('Save and finish');
  await expect.element(page.getByText('All done')).toBeVisible();
  const [income] = await whenRead(collections.transaction.listProvider);
  expect(income).toMatchObject({
    mablagh: '24000000',
    currencyId: tomanCurrencyId,
    transactionType: 'daramad',
    categoryId: 'gifts',
    hesabBankiId: 'home',
  });
  expect(await stored()).toMatchObject({ vaziat: 'vosul_shode', transactionId: income!.id });
});

test('a bounced cheque with a new date waits again', async () => {
  await tap('Bounced');
  await page.getByText('Has a new due date').click();
  await expect.element(page.getByRole('button', { name: 'Mark as bounced' })).toBeDisabled();
  await page.getByRole('button', { name: 'Due date' }).click();
  // Accepts the day on which the picker opens; the test only asks that it lies after the old due
  // date.
  await tap('OK');
  await tap('Mark as bounced');
  await expect.element(page.getByText('All done')).toBeVisible();
  const { vaziat, tarikhSarRasid } = (await stored())!;
  expect(vaziat).toBe('dar_entezar');
  expect(Date.parse(tarikhSarRasid)).toBeGreaterThan(Date.parse(cheque.tarikhSarRasid));
});

test('a cheque that is not cleared yet is not asked about for a week', async () => {
  expect(isAsked()).toBe(true);
  await tap('Not yet');
  await tap('Wait until then');
  await expect.element(page.getByText('All done')).toBeVisible();
  // Putting off leaves the record itself untouched; only the question goes away.
  expect(await stored()).toEqual(cheque);
  expect(isAsked()).toBe(false);
});
