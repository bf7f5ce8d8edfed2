// Home as a person arranged it: theirs on every phone, whatever the network did meanwhile.
import { beforeAll, expect } from 'vitest';
import { test, world } from './road.ts';
import { type Phone, recordExpense } from './world.ts';

const mobile = '09123000041';

/**
 * One phone serves the first three tests, which run in order and build on each other: the sign-in,
 * the two expenses and the removed cards carry over. Run alone, a later test would find nobody
 * signed in.
 */
let his: Phone;
beforeAll(async () => {
  his = await world.newPhone();
});

/**
 * Playwright ignores `exact` when the name is a pattern. `first()` keeps strict mode from failing
 * when several buttons share a name.
 */
const button = ({ page }: Phone, name: string | RegExp) => page.getByRole('button', { name, exact: true }).first();
const heading = ({ page }: Phone, name: string) => page.getByRole('heading', { name, exact: true });
/**
 * A card is known by a heading with exactly this title, so a card that merely mentions the words
 * in its text does not match.
 */
const card = (phone: Phone, title: string) => phone.page.locator('[data-card]').filter({ has: heading(phone, title) });

async function choose(phone: Phone, title: string, option: string) {
  await card(phone, title)
    .getByRole('button', { name: /^گزینه‌های / })
    .click();
  await phone.page.getByRole('dialog').getByRole('button', { name: option }).click();
}

async function remove(phone: Phone, title: string) {
  await choose(phone, title, 'حذف');
  await phone.page.getByRole('alertdialog').getByRole('button', { name: 'حذف' }).click();
  // `count()` does not wait, so callers may count right after a removal only because this waits
  // until the card has left the page.
  await card(phone, title).waitFor({ state: 'detached' });
}

async function add(phone: Phone, title: string) {
  await button(phone, 'افزودن ویجت').click();
  await phone.page.getByRole('dialog').getByRole('button', { name: title }).click();
}

test('home arranged on a train is the home after the train, on both phones', async () => {
  const hers = await world.newPhone();
  // Both sign in with the same number, so they are two devices of one person.
  for (const phone of [his, hers]) await phone.signIn(mobile);
  await button(his, 'افزودن اولین حساب').waitFor();
  await recordExpense(his, 'نان', '20000');
  for (const phone of [his, hers]) await card(phone, 'تراکنش‌ها').waitFor();

  await his.goOffline();
  await remove(his, 'دسترسی سریع');
  // Removing a card without a network must raise no complaint.
  expect(await his.page.getByRole('alert').count()).toBe(0);
  // The reload happens while still offline, so the missing card below shows that the phone itself
  // kept the change.
  await his.page.reload();
  // Wait for a card that stays: on a page still empty, a count of zero would prove nothing.
  await card(his, 'تراکنش‌ها').waitFor();
  expect(await card(his, 'دسترسی سریع').count()).toBe(0);
  // The other phone still has the card, so the change has not travelled yet and its later
  // disappearance means something.
  expect(await card(hers, 'دسترسی سریع').count()).toBe(1);

  await his.context.setOffline(false);
  // This phone is never reloaded; the new arrangement has to reach it while it is open.
  await card(hers, 'دسترسی سریع').waitFor({ state: 'detached' });
  await hers.context.close();
});

test('an empty card that was just added is there, and hidden amounts can be shown without the balance card', async () => {
  // Matches a Persian digit, then perhaps the mark that closes a bidi isolate (U+2069), then the
  // currency word. The locator is evaluated anew at each use, so it follows hiding and showing.
  const amounts = his.page.locator('[data-card]').getByText(/[۰-۹]\u2069? تومان/);
  await amounts.first().waitFor();
  await add(his, 'چک‌های پیشِ‌رو');
  await his.page.getByText('چکی در هفته‌ی پیشِ‌رو نیست').waitFor();
  await button(his, 'پنهان کردن مبلغ').click();
  // The balance card goes while amounts are hidden, so the button that shows them again has to be
  // found somewhere else on the page.
  await remove(his, 'موجودی کل حساب‌ها');
  expect(await amounts.count()).toBe(0);
  await button(his, 'نمایش مبلغ').click();
  await amounts.first().waitFor();
});

test('cards follow an expense, and several transactions go and come back together', async () => {
  await add(his, 'جریان نقدی');
  // This card asks for its settings before it is placed, unlike the one added in the previous
  // test.
  await his.page.getByRole('dialog').getByRole('button', { name: 'ذخیره' }).click();
  const cashflow = card(his, 'جریان نقدی');
  await cashflow.getByText('۲۰٬۰۰۰ تومان').first().waitFor();
  await recordExpense(his, 'پنیر', '30000');
  // 20,000 from the first test plus 30,000 now makes 50,000; both cards must follow without a
  // reload.
  await cashflow.getByText('۵۰٬۰۰۰ تومان').first().waitFor();
  await card(his, 'نبض').getByText('۵۰٬۰۰۰ تومان').first().waitFor();

  const rows = his.page.locator('[data-card] [data-row]');
  // A right click starts the selection and a plain click then adds to it. The two expenses
  // recorded so far supply the two different rows.
  await rows.first().click({ button: 'right' });
  await rows.last().click();
  const bar = his.page.getByRole('toolbar', { name: 'انتخاب‌شده‌ها' });
  await bar.getByText('۲', { exact: true }).waitFor();
  await bar.getByRole('button', { name: 'حذف' }).click();
  // `first()` on an empty match counts as detached, so this passes once no row is left, not when a
  // single one goes.
  await rows.first().waitFor({ state: 'detached' });
  await button(his, 'بازگرداندن').click();
  // A second row proves that both came back from one undo.
  await rows.nth(1).waitFor();
});

test('a new phone that cannot learn the layout has a usable home and leaves the real one alone', async () => {
  const { faults } = world.server;
  // Both requests fail, so the new phone has to build its home without knowing the arrangement of
  // this account.
  faults.plan({ path: '/home-layout', status: 503 });
  faults.plan({ path: '/app/bootstrap', status: 503 });
  const phone = await world.newPhone();
  await phone.signIn(mobile);
  // The first test removed this card from the account, so seeing it here means the phone shows a
  // home of its own making.
  await card(phone, 'دسترسی سریع').waitFor();
  await button(phone, 'چیدمان کامل').click();
  const retry = button(phone, 'تلاش دوباره');
  await retry.waitFor();
  faults.clear();
  // It may have asked again by itself.
  await retry.click({ timeout: 3000 }).catch(() => {});
  await phone.page.getByText('تراکنش‌ها').last().waitFor();
  await button(phone, 'بازگشت').click();
  await card(phone, 'دسترسی سریع').waitFor({ state: 'detached' });
});
