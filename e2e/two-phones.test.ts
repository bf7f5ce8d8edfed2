// One household, two phones: what one of them does, the other shows, and nothing comes back from the dead.
import { beforeAll, expect } from 'vitest';
import { ymOf } from '#core/model/budgets/year-month.ts';
import { yearMonthOf } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { test, world } from './road.ts';
import { handsOf, type Phone, recordExpense } from './world.ts';

const mobile = '09121110061';
let his: Phone;
let hers: Phone;
beforeAll(async () => {
  // The tests share these two phones and run on from each other: the expense recorded in the first
  // is fought over in the second and deleted in the last.
  [his, hers] = [await world.newPhone(), await world.newPhone()];
  for (const phone of [his, hers]) await phone.signIn(mobile);
});

/**
 * Takes a pattern as well, so that a row can be awaited by title and amount together.
 */
const expense = ({ page }: Phone, title: string | RegExp) => page.getByRole('button', { name: title }).first();

/**
 * Returns as soon as the message appears. The deletion can still be undone then and need not have
 * reached the server.
 */
async function deleteExpense(phone: Phone, title: string) {
  await expense(phone, title).click({ button: 'right' });
  await phone.page.getByRole('button', { name: 'حذف' }).click();
  await phone.page.getByText('تراکنش حذف شد').waitFor();
}

test('an open app shows within seconds what was recorded on another phone', async () => {
  await hers.page.goto('/app/transactions');
  await recordExpense(his, 'سنگک', '50000');
  // Her page is neither reloaded nor touched; the row has to arrive by itself.
  await expense(hers, 'سنگک').waitFor();
});

test('what the other one changed is not deleted unseen, and the sync centre says why', async () => {
  const { page } = his;
  await his.goOffline();
  await page.goto('/app/transactions');
  await deleteExpense(his, 'سنگک');
  // Once the message is gone the time for undoing is over, so his deletion is waiting in the queue
  // before she changes the expense.
  await page.getByText('تراکنش حذف شد').waitFor({ state: 'detached' });
  await expense(hers, 'سنگک').click();
  const form = hers.page.getByRole('dialog', { name: 'ویرایش تراکنش' });
  await form.getByLabel('مبلغ').fill('70000');
  await form.getByRole('button', { name: 'ذخیره' }).click();
  // Her 70,000 must be on the server before his phone returns. Otherwise his deletion could arrive
  // first and there would be no conflict to see.
  await expect.poll(() => world.recordsOf(mobile, 'transaction')).toMatchObject([{ mablagh: '70000' }]);

  await his.context.setOffline(false);
  // The expense he had deleted comes back on his phone, with her amount.
  await expense(his, /سنگک.*۷۰/).waitFor();
  await page.goto('/app/sync-center');
  await page.getByRole('button', { name: /تراکنش •/ }).click();
  await page.getByText('جای دیگری تغییر کرده بود و حذف نشد').waitFor();
  // This removes the refused deletion from the queue, not the expense: the last test still finds
  // it on both phones.
  await page.getByRole('dialog').getByRole('button', { name: 'حذف' }).click();
  await page.getByText('اطلاعات همگام است').waitFor();
});

test('what only the server keeps holds the changes of both, also of a form that was open and a phone without a network', async () => {
  const category = world.recordsOf(mobile, 'transaction-category').find(({ type }) => type === 'hazine')!;
  // A cap of 5,000,000 that applies from the present month of the Jalali calendar.
  const cap = { from: ymOf(yearMonthOf(Date.now())), amount: 5_000_000, isActive: true };
  const plan = { categoryId: category.id, currencyId: tomanCurrencyId, caps: [cap], until: null };
  const medicine = { title: 'دارو', timeOfDay: '08:00', active: true };
  world.write(
    mobile,
    { kind: 'transaction-budget', id: 'food', doc: plan },
    { kind: 'reminder_daily', id: 'medicine', doc: medicine },
  );
  const button = ({ page }: Phone, name: string | RegExp) =>
    page.getByRole('button', { name }).filter({ visible: true }).first();
  const formOf = async (phone: Phone) => {
    await phone.page.goto('/app/budgets?open=food');
    await button(phone, 'ویرایش بودجه').click();
    return phone.page.getByRole('dialog', { name: 'ویرایش بودجه' });
  };
  // Both forms are open before either is saved, so his still holds the old 5,000,000 when hers
  // stores 8,000,000.
  const [open, other] = [await formOf(his), await formOf(hers)];
  await other.getByLabel('مبلغ بودجه').fill('8000000');
  await other.getByRole('button', { name: 'ذخیره' }).click();
  await other.waitFor({ state: 'detached' });
  // He changes only whether the budget is temporary. Saving must send that alone; if it sent the
  // whole form, her amount would fall back to 5,000,000.
  await open.getByText('بودجه‌ی موقت').click();
  await open.getByRole('button', { name: 'ذخیره' }).click();
  await open.waitFor({ state: 'detached' });
  // One record with both changes: her amount, and his end, which is the same month the cap starts
  // in.
  expect(world.recordsOf(mobile, 'transaction-budget')).toMatchObject([
    { caps: [{ amount: 8_000_000 }], until: cap.from },
  ]);

  for (const phone of [his, hers]) await handsOf(phone).open('/app/reminders');
  await button(his, /^دارو/).waitFor();
  await his.goOffline();
  await button(his, /^دارو/).click();
  const rename = his.page.getByRole('dialog', { name: 'ویرایش یادآور' });
  await rename.getByLabel('عنوان').fill('داروی مادر');
  await rename.getByRole('button', { name: 'ذخیره' }).click();
  await button(his, 'الان نه').click();
  await button(his, /^داروی مادر/).waitFor();
  // Forcing the click skips Playwright's checks that the switch can be clicked, for instance that
  // nothing covers it.
  await hers.page.getByRole('switch', { name: 'دارو' }).click({ force: true });
  // The old title beside the new state shows that her change has arrived and his has not. Only
  // then may his phone go online.
  await expect
    .poll(() => world.recordsOf(mobile, 'reminder_daily'))
    .toContainEqual(expect.objectContaining({ title: 'دارو', active: false }));
  await his.context.setOffline(false);
  // The title comes from him, the state from her, and the time from neither; a merge by whole
  // records would lose one of the two changes.
  await expect
    .poll(() => world.recordsOf(mobile, 'reminder_daily'))
    .toContainEqual(expect.objectContaining({ title: 'داروی مادر', active: false, timeOfDay: '08:00' }));
});

test('a deletion that waited for its undo when the app was closed goes on, and can still be taken back', async () => {
  const { page, context } = his;
  for (const phone of [his, hers]) await handsOf(phone).open('/app/transactions');
  await expense(hers, 'سنگک').waitFor();
  await deleteExpense(his, 'سنگک');
  await page.close();
  // The app was closed while the undo was still on offer, so the server has not heard of the
  // deletion.
  expect(world.recordsOf(mobile, 'transaction')).toHaveLength(1);

  // A new page in the same context shares its storage, which is where the pending deletion must
  // have been kept.
  const reopened = await context.newPage();
  await reopened.goto('/app/transactions');
  await reopened.getByText('تراکنش حذف شد').waitFor();
  // The row stays hidden while the message offers the undo again.
  expect(await reopened.getByRole('button', { name: 'سنگک' }).count()).toBe(0);
  // Nobody takes it back this time, so the deletion goes on to the server and from there to her
  // phone.
  await expense(hers, 'سنگک').waitFor({ state: 'detached' });
  await expect.poll(() => world.recordsOf(mobile, 'transaction')).toEqual([]);
});
