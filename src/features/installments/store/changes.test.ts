/*
 * Runs changes to plans against a store in memory and reads back what was stored or queued. Each
 * test gets a new app store with a signed-in user and a fixed present day, creates a purchase and
 * waits until the provider of plans shows it. Only then does it link, record or edit, and the
 * result is read from the collection or the queue.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { planPaid } from '#core/model/installments/plan.ts';
import { amountDueNow, overdueAmountOf } from '#core/model/installments/status.ts';
import { day, dayText, purchaseOf } from '#core/model/installments/testing.ts';
import { toJalali } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { phone } from '#core/platform/phone.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { askStore, storeIsOpen } from '#core/storage/connection.ts';
import { collections, queueProvider, syncStatusProvider } from '#core/storage/index.ts';
import { memoryPort } from '#core/storage/testing/memory-store.ts';
import { formOfPlan } from '../logic/plan-form.ts';
import { editPlan, linkPayment, recordPayment } from './changes.ts';
import { plansProvider } from './plans.ts';

beforeEach(() => {
  // The dates in the tests hang on this day: the debit of month 10, day 5 has already happened,
  // and the next due date is in month 11.
  phone.now = +day(1405, 10, 9);
  const preferences = loadKeyValueStore({ length: 0, setItem() {} } as unknown as Storage);
  // The app store has to be started before the session is set, because appStore() reads the one
  // that was started last.
  startAppStore([override(kvStoreProvider, preferences)]);
  const user = { userId: 'me', firstName: 'Me', lastName: null, mobile: '', hasPassword: false };
  appStore().set(sessionControllerProvider, SignedIn(user));
  storeIsOpen(memoryPort());
});

test('debits that are always a little short leave nothing late of a monthly purchase', async () => {
  const terms = { mablaghMahane: '3000000', ruzSarresid: 5, reminderDate: dayText(1405, 7, 5) };
  const fridge = { ...purchaseOf(30e6, terms), currencyId: tomanCurrencyId };
  await collections.aghsat.create(fridge);
  await vi.waitFor(() => expect(appStore().get(plansProvider)).toHaveLength(1));
  // Each debit is 15,000 short of the 3,000,000 due, 60,000 after four months. That shortage must
  // show up neither as overdue nor on top of the next installment.
  for (const month of [7, 8, 9, 10]) {
    const debit = { id: `${month}`, mablagh: '2985000', currencyId: tomanCurrencyId, tarikh: dayText(1405, month, 5) };
    // The same fridge from before the first debit goes in each time. All four payments are kept
    // nevertheless, so linking must build on the stored plan and not on the one it is given.
    await linkPayment(fridge, Transaction.read(debit));
  }
  const paid = (await collections.aghsat.find(fridge.id))!;
  expect([amountDueNow(paid, phone.now!), overdueAmountOf(paid, phone.now!)]).toEqual([3e6, 0]);
  expect(planPaid(paid)).toBe(4 * 2_985_000);
  // Other phones see by it that the debits are taken.
  expect(paid.items.map(({ transactions }) => transactions[0]!.transactionId)).toEqual(['7', '8', '9', '10']);
});

test('a payment that somebody else had recorded, too, is no failure', async () => {
  const fridge = purchaseOf(30e6);
  await collections.aghsat.create(fridge);
  await vi.waitFor(() => expect(appStore().get(plansProvider)).toHaveLength(1));
  await recordPayment(fridge.id, { amount: 3e6, paidAt: day(1405, 10, 9), transaction: null });
  // The test plays the server here: it takes the next request from the queue and refuses it as
  // recorded twice.
  const { opId } = (await askStore('nextRequest', [], false))!;
  await askStore('settleRequest', opId, { accepted: false, gone: false, present: {}, reason: 'twice' });
  // The refused request stays in the queue with its reason, yet the status below counts it neither
  // as pending nor as failed.
  await vi.waitFor(() =>
    expect(appStore().get(queueProvider)).toContainEqual(expect.objectContaining({ opId, lastError: 'twice' })),
  );
  // Only the fridge itself waits.
  expect(appStore().get(syncStatusProvider)).toMatchObject({ pending: 1, failed: 0 });
});

// The payment moves the due date on by one month. With the date untouched, month 11, day 5 becomes
// month 12, day 5; with month 10, day 20 typed into the form, the result is month 11, day 20.
test.each([
  ['the reminder', {}, [12, 5]],
  ['the due date', { reminderDate: day(1405, 10, 20) }, [11, 20]],
])('who edits %s of a purchase while somebody pays keeps the due date that the payment moved', async (_, part, due) => {
  const terms = { mablaghMahane: '3000000', ruzSarresid: 5, reminderDate: dayText(1405, 11, 5) };
  const fridge = purchaseOf(30e6, terms);
  await collections.aghsat.create(fridge);
  await vi.waitFor(() => expect(appStore().get(plansProvider)).toHaveLength(1));
  await recordPayment(fridge.id, { amount: 3e6, paidAt: day(1405, 10, 9), transaction: null });
  // The form and the plan beside it are both from before the payment, like a page that was open
  // meanwhile. The edit must turn the reminder on without undoing the payment or its new due date.
  await editPlan({ ...formOfPlan(fridge, day(1405, 10, 9)), remind: true, ...part }, fridge);
  const { aghsatShakhs, mablaghPardakhtShode } = (await collections.aghsat.find(fridge.id))!;
  const { month, day: dayOfMonth } = toJalali(aghsatShakhs!.reminderDate!);
  expect([[month, dayOfMonth], aghsatShakhs!.enableReminder, mablaghPardakhtShode]).toEqual([due, true, '3000000']);
});
