import { afterAll, beforeAll, expect, test } from 'vitest';
import { openWorld, recordExpense, type World } from './world.ts';

/** Longer than a deletion waits for its undo. */

let world: World;
beforeAll(async () => {
  world = await openWorld();
});
afterAll(() => world.close());

test('accounts are set up, corrected and deleted, and every balance is right on the phone and on the server', async () => {
  const phone = await world.newPhone();
  const { page, context } = phone;
  const mobile = '09121234570';
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const seen = (text: string) => page.getByText(text).first().waitFor();
  const balances = () =>
    Object.fromEntries(world.recordsOf(mobile, 'hesab-banki').map(({ name, mojodi }) => [name, mojodi]));

  async function addAccount(name: string, cardNumber: string, balance: string) {
    await button('حساب جدید').click();
    const form = page.getByRole('dialog', { name: 'حساب جدید' });
    await form.getByLabel('نام حساب').fill(name);
    await form.getByLabel('شماره کارت').fill(cardNumber);
    await form.getByLabel('موجودیِ امروز').fill(balance);
    await form.getByRole('button', { name: 'ذخیره' }).click();
    await form.waitFor({ state: 'detached' });
  }

  await phone.signIn(mobile);
  await addAccount('خرج خانه', '۶۱۰۴۳۳۷۸۱۲۳۴۵۶۷۴', '12500000');
  await seen('۱۲٬۵۰۰٬۰۰۰ تومان');
  await expect.poll(balances).toMatchObject({ 'خرج خانه': '125000000' });
  await phone.goOffline();
  await addAccount('قلک', '', '70000');
  await recordExpense(phone, 'نان', '20000');
  await seen('۱۲٬۵۵۰٬۰۰۰ تومان');
  await context.setOffline(false);
  await expect.poll(balances).toEqual({ 'کیف پول نقدی': '-200000', 'خرج خانه': '125000000', قلک: '700000' });

  // The account that was used last stands first, in sight.
  const wallet = async () => (await button('کیف پول نقدی').boundingBox())?.x;
  await expect.poll(wallet).toBe(412 - 16 - 224);

  await button('خرج خانه').click();
  // The card on the page before says so, too.
  await page.getByText('بانک ملت').last().waitFor();
  await button('اصلاح موجودی حساب').click();
  await page.getByLabel('موجودی صحیح').fill('12000000');
  await button('ذخیره').click();
  await seen('موجودی حساب به‌روزرسانی شد');
  await seen('۱۲٬۰۰۰٬۰۰۰ تومان');
  expect(balances()['خرج خانه']).toBe('120000000');
  await button('بازگرداندن').click();
  await expect.poll(() => balances()['خرج خانه']).toBe('125000000');
  await button('بازگشت').click();

  // An account with a transaction stays, an empty one goes.
  await button('کیف پول نقدی').click();
  await button('حذف').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'حذف' }).click();
  await seen('۱ تراکنش');
  await page.getByRole('dialog').getByText('بستن').click();
  await button('بازگشت').click();
  await button('قلک').click();
  await button('حذف').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'حذف' }).click();
  await seen('حساب حذف شد');
  await seen('۱۲٬۴۸۰٬۰۰۰ تومان');
  await expect.poll(balances).toEqual({ 'کیف پول نقدی': '-200000', 'خرج خانه': '125000000' });
  expect(phone.errors).toEqual([]);
});
