/*
 * Runs the writing side of debts against a store in memory and reads back what was stored. Each
 * test starts on a fresh phone, which has an app store, a signed-in user, one contact and the two
 * fallback categories. Writes go through the functions under test, while the lists in the app
 * store catch up later. That is why tests wait for those lists before a step that computes from
 * them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { expenseMiscCategoryId, incomeMiscCategoryId } from '#core/model/misc-category.ts';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { Contract } from '#core/model/records/contract.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { storeIsOpen } from '#core/storage/connection.ts';
import { collections } from '#core/storage/index.ts';
import { memoryPort } from '#core/storage/testing/memory-store.ts';
import { categoriesProvider } from '#features/categories/index.ts';
import { formOfDebt, newDebtForm } from '../logic/debt-form.ts';
import { paymentFormOf } from '../logic/payments.ts';
import { linkRepayment, saveDebt, savePayment } from './changes.ts';
import { debtsProvider, paymentsOfDebtProvider } from './debts.ts';

/**
 * Replaces the whole app store and its storage, so calling it again within a test stands for a
 * second phone that has seen nothing of the first. The app store has to be started first, as the
 * later steps work on it.
 */
async function takePhone() {
  const preferences = loadKeyValueStore({ length: 0, setItem() {} } as unknown as Storage);
  startAppStore([override(kvStoreProvider, preferences)]);
  const user = { userId: 'me', firstName: 'Me', lastName: null, mobile: '', hasPassword: false };
  appStore().set(sessionControllerProvider, SignedIn(user));
  storeIsOpen(memoryPort());
  await collections.contract.create(Contract.read({ id: 'reza' }));
  for (const [type, id] of [
    ['hazine', expenseMiscCategoryId],
    ['daramad', incomeMiscCategoryId],
  ]) {
    await collections['transaction-category'].create(TransactionCategory.read({ id, name: type, type }));
  }
  // The provider fills some time after the records are created, so the test must not begin before
  // both are in it.
  await vi.waitFor(() => expect(appStore().get(categoriesProvider)).toHaveLength(2));
}
beforeEach(takePhone);

const today = new Date('2026-12-30T08:00:00Z');
/**
 * Sums up a stored transaction in one string, such as "hazine 5 toman"; any currency but toman
 * reads as rial.
 */
const money = async (id: string) => {
  const { mablagh, currencyId, transactionType } = (await collections.transaction.find(id))!;
  return `${transactionType} ${mablagh} ${currencyId === tomanCurrencyId ? 'toman' : 'rial'}`;
};

test('a debt that is corrected takes along the money that its payments made, and leaves what was linked', async () => {
  const form = { ...newDebtForm(tomanCurrencyId), contactId: 'reza', amountText: '1000000', withTransaction: true };
  await saveDebt(form, 'debt', undefined);
  // Read back from storage, because saveDebt adds the transactionId that is needed below.
  const debt = (await collections.talab.find('debt'))!;
  await savePayment(debt, { ...paymentFormOf(debt, 400_000, today, undefined), accountId: 'cash' }, 'paid', undefined);
  // A copy of the opening transaction under another id. It is linked to the debt afterwards rather
  // than recorded with it, so a correction of the debt must pass it by.
  const spent = { ...(await collections.transaction.find(debt.transactionId!))!, id: 'linked', mablagh: '5' };
  await collections.transaction.create(spent);
  await linkRepayment(debt, spent);
  // The correction below has to find both payments, the recorded and the linked one.
  await vi.waitFor(() => {
    expect(appStore().get(debtsProvider)).toHaveLength(1);
    expect(appStore().get(paymentsOfDebtProvider)(debt)).toHaveLength(2);
  });
  const made = (await collections['talab-pardakht'].find('paid'))!.transactionId!;
  const all = () => Promise.all([debt.transactionId!, made, 'linked'].map(money));
  expect(await all()).toEqual(['hazine 1000000 toman', 'daramad 400000 toman', 'hazine 5 toman']);
  // Turns the direction round and changes the currency. Amounts are not converted: 1000000 toman
  // become 1000000 rials, with hazine and daramad swapped, while the linked 5 toman stay.
  await saveDebt({ ...formOfDebt(debt), no: 'bedehi', currencyId: rialCurrencyId }, 'debt', debt);
  expect(await all()).toEqual(['daramad 1000000 rial', 'hazine 400000 rial', 'hazine 5 toman']);
});

test('what the bank calls a transfer is named after the debt that it paid back, until that is undone', async () => {
  await saveDebt(
    { ...newDebtForm(tomanCurrencyId), no: 'bedehi', amountText: '500', notes: 'قرض از رضا' },
    'debt',
    undefined,
  );
  const debt = (await collections.talab.find('debt'))!;
  const told = Transaction.read({ id: 'told', mablagh: '500', source: 'sms', description: 'انتقالِ وجه' });
  await collections.transaction.create(told);
  // The description becomes the debt's title, here its notes, and the returned function brings the
  // old one back.
  const undo = await linkRepayment(debt, told);
  const title = async () => (await collections.transaction.find('told'))!.description;
  expect(await title()).toBe('قرض از رضا');
  await undo();
  expect(await title()).toBe('انتقالِ وجه');
});

test('two phones that know nothing of each other settle a debt with one payment, and part payments are their own', async () => {
  const form = { ...newDebtForm(tomanCurrencyId), contactId: 'reza', amountText: '1000000', withTransaction: true };
  // Pays the given amounts one by one on a new phone and returns the ids of payments and
  // transactions.
  const settle = async (...amounts: readonly number[]) => {
    await takePhone();
    await saveDebt(form, 'debt', undefined);
    const debt = (await collections.talab.find('debt'))!;
    const paid = () => appStore().get(paymentsOfDebtProvider)(debt);
    for (const [index, amount] of amounts.entries()) {
      const payment = { ...paymentFormOf(debt, amount, today, undefined), accountId: 'cash' };
      // The random id is used for a part payment only. One that covers the rest gets an id derived
      // from the debt's id and the number of its known payments.
      expect(await savePayment(debt, payment, crypto.randomUUID(), undefined)).toBe('created');
      // The next payment is checked against this list, so it has to hold the last one first.
      await vi.waitFor(() => expect(paid()).toHaveLength(index + 1));
    }
    return paid().map(({ id, transactionId }) => `${id} ${transactionId}`);
  };
  // The left phone is done before the right one starts, as both use the same global store. Paying
  // all 1000000 gives equal ids on both.
  expect(await settle(1_000_000)).toEqual(await settle(1_000_000));
  // 400000 of 1000000 leaves a rest, so each phone keeps its own random id and two real part
  // payments do not merge into one.
  expect(await settle(400_000)).not.toEqual(await settle(400_000));
});
