/*
 * Checks the page where unsent changes wait, with a phone whose queue has to be settled row by
 * row. Before each test a new person signs in, three expenses are put straight into the server's
 * store, and the phone edits them offline, so both tests start with three changes in the queue.
 * The tests then press the buttons offered for a row and compare the page with the amounts the
 * server keeps. The helpers find the person through `mobile`, so it has to be raised before they
 * are called.
 */
import { beforeEach, expect } from 'vitest';
import { newId } from '#core/model/ids.ts';
import { textsIn } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { findRecord, listRecords } from '#server/store/records.ts';
import { push } from '#server/store/sync.ts';
import { test, world } from './road.ts';
import type { Phone } from './world.ts';

let phone: Phone;
/**
 * Kept as a number so that it can be counted up; the leading zero is added where it is used. The
 * first test signs in as 09121110001.
 */
let mobile = 9121110000;

const owner = () => findPersonByMobile(world.server.db, `0${mobile}`)!.id;
/**
 * Maps record ids to amounts. A deleted record has no entry, which is how the first test sees that
 * melon is gone.
 */
const kept = () =>
  Object.fromEntries(listRecords(world.server.db, owner(), 'transaction').map(({ id, doc }) => [id, doc.mablagh]));

/** Another device of the same person. */
function changeElsewhere(kind: 'create' | 'update' | 'delete', entityId: string, payload: Doc = {}) {
  // Stands in for a signed-in member who may do everything. Push is called inside the server, so
  // this works while the phone has no network.
  const member = { id: owner(), may: () => true };
  const ops = [{ opId: newId(), entity: 'transaction', entityId, kind, payload }];
  // The list must match in length too: exactly one result, and it was applied. A refused setup
  // step fails here and not later in a puzzling place.
  expect(push(world.server.db, member, ops, textsIn.fa)).toMatchObject([{ status: 'applied' }]);
}

/**
 * The keys become the record ids on the server, the values are the titles by which the page is
 * searched.
 */
const titles = { taxi: 'کرایه', bread: 'سنگک', melon: 'طالبی' };

/** Three transactions of 50,000 that this phone changes to 70,000 without a network. */
beforeEach(async () => {
  // A new number for each test keeps the records and the queue of the previous one out of `kept`.
  mobile++;
  phone = await world.newPhone();
  const { page } = phone;
  await phone.signIn(`0${mobile}`);
  const [account] = listRecords(world.server.db, owner(), 'hesab-banki');
  const category = listRecords(world.server.db, owner(), 'transaction-category').find(
    ({ doc }) => doc.type === 'hazine',
  );
  const common = { transactionType: 'hazine', hesabBankiId: account!.id, categoryId: category!.id };
  for (const [id, description] of Object.entries(titles)) {
    changeElsewhere('create', id, { ...common, description, mablagh: '50000', tarikh: new Date().toISOString() });
  }
  await page.goto('/app/transactions');
  // The rows have to be on the phone before the network goes, or there would be nothing to edit.
  for (const title of Object.values(titles)) await page.getByText(title).waitFor();
  await phone.goOffline();
  // The history position before any form was opened; the wait below compares with it to know that
  // the browser has finished stepping back.
  const steps = await page.evaluate(() => history.state?.index);
  for (const title of Object.values(titles)) {
    await page.getByRole('button', { name: title }).click();
    const form = page.getByRole('dialog', { name: 'ویرایش تراکنش' });
    await form.getByLabel('مبلغ').fill('70000');
    await form.getByRole('button', { name: 'ذخیره' }).click();
    await form.waitFor({ state: 'detached' });
  }
  // The browser still steps back over the last form, which would break off the opening of another address.
  await page.waitForFunction((before) => history.state?.index <= before, steps);
  await page.goto('/app/sync-center');
  await page.getByRole('heading', { name: 'آفلاین' }).waitFor();
  await page.getByText('۳', { exact: true }).waitFor();
});

/**
 * A function because `phone` is replaced before each test. It covers both roles, as a question may
 * open as a dialog or as an alert dialog.
 */
const sheet = () => phone.page.locator('[role=dialog], [role=alertdialog]');

async function repair(reason: string, button: string) {
  // Waiting for the reason first makes sure that the button belongs to the expected sheet and not
  // to one that is just closing.
  await sheet().getByText(reason).waitFor();
  await sheet().getByRole('button', { name: button }).click();
}

test('what the server refuses is listed with its reason and can be put right', async () => {
  const { page, context } = phone;
  const rows = page.getByRole('button', { name: /تراکنش •/ });
  // Each queued change now has its own fate: taxi is untouched on the server, bread was changed
  // there as well, and melon no longer exists.
  changeElsewhere('update', 'bread', { description: 'بربری', mablagh: '60000' });
  changeElsewhere('delete', 'melon');
  // The whole batch is refused, then the first change by itself.
  world.server.faults.plan({ path: '/sync/push', status: 422, times: 2 });
  await context.setOffline(false);
  await page.getByRole('heading', { name: 'در صف (۳)' }).waitFor();
  // None of the phone's 70,000 has arrived yet; the server shows just what was done elsewhere.
  expect(kept()).toEqual({ taxi: '50000', bread: '60000' });

  await page.getByRole('button', { name: /خطای آزمایشی/ }).click();
  await repair('خطای آزمایشی', 'ویرایش و ارسال دوباره');
  const form = page.getByRole('dialog', { name: 'ویرایش تراکنش' });
  // Saving the form as it stands is enough: it already holds 70,000, and the planned refusals are
  // used up by now.
  await form.getByRole('button', { name: 'ذخیره' }).click();
  await page.getByRole('heading', { name: 'در صف (۲)' }).waitFor();

  // With taxi sent, bread is the first row left, and after it melon.
  await rows.first().click();
  await repair('جای دیگری هم تغییر کرده', 'تلاش دوباره');
  await page.getByRole('heading', { name: 'در صف (۱)' }).waitFor();
  await rows.first().click();
  await repair('این ردیف روی سرور نیست', 'ساخت روی سرور');
  await page.getByText('اطلاعات همگام است').waitFor();
  expect(kept()).toEqual({ taxi: '70000', bread: '70000', melon: '70000' });
  // The title that was given elsewhere stays beside the amount that was changed here.
  expect(findRecord(world.server.db, owner(), 'transaction', 'bread')?.doc.description).toBe('بربری');
});

test('a change that is given up gives way to the server, and a reset loses nothing without a server', async () => {
  const { page, context } = phone;
  await page
    .getByRole('button', { name: /تراکنش •/ })
    .first()
    .click();
  await repair('کرایه', 'حذف');
  await page.getByRole('button', { name: 'بازنشانی کش' }).click();
  // The two changes left are bread and melon. The reset is confirmed although it would drop them,
  // but without a network it stops with a message.
  await repair('شما ۲ تغییرِ همگام‌نشده دارید', 'حذف بدون ارسال و بازنشانی');
  await page.getByText('اتصال اینترنت برقرار نیست').waitFor();

  await context.setOffline(false);
  await page.getByText('اطلاعات همگام است').waitFor();
  // Both changes arrive after all, so the stopped reset kept the queue. Taxi stays at 50,000
  // because its change was given up.
  expect(kept()).toEqual({ taxi: '50000', bread: '70000', melon: '70000' });
  await page.getByRole('button', { name: 'بازنشانی کش' }).click();
  await repair('کلِ کشِ محلی پاک می‌شود', 'بازنشانی و دریافت مجدد');
  await page.getByText('کش بازنشانی شد').waitFor();
  await page.goto('/app/transactions');
  // After the real reset the list is filled from the server again, and taxi shows the amount
  // starting with 5.
  await page.getByRole('button', { name: /کرایه.*۵/ }).waitFor();
});
