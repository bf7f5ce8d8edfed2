import { expect } from 'vitest';
import { test, world } from './road.ts';
import { recordExpense } from './world.ts';

test('accounts are set up, corrected and deleted, and every balance is right on the phone and on the server', async ({
  phone,
  hands,
}) => {
  const { page, context } = phone;
  const { button, press, shows, sheet } = hands;
  const mobile = '09121234570';
  const balances = () =>
    Object.fromEntries(world.recordsOf(mobile, 'hesab-banki').map(({ name, mojodi }) => [name, mojodi]));

  async function addAccount(name: string, cardNumber: string, balance: string) {
    await press('حساب جدید');
    const form = sheet('حساب جدید');
    await form.getByLabel('نام حساب').fill(name);
    await form.getByLabel('شماره کارت').fill(cardNumber);
    await form.getByLabel('موجودیِ امروز').fill(balance);
    await form.getByRole('button', { name: 'ذخیره' }).click();
    await form.waitFor({ state: 'detached' });
  }

  await phone.signIn(mobile);
  // The first steps come last and push the accounts down.
  await shows('راه‌اندازی وارنو');
  await addAccount('خرج خانه', '۶۱۰۴۳۳۷۸۱۲۳۴۵۶۷۴', '12500000');
  await shows('۱۲٬۵۰۰٬۰۰۰ تومان');
  await expect.poll(balances).toMatchObject({ 'خرج خانه': '125000000' });
  await phone.goOffline();
  await addAccount('قلک', '', '70000');
  // The button for it comes back with the top of the page.
  await page.locator('main:visible').evaluate((main) => main.scrollTo(0, 0));
  await recordExpense(phone, 'نان', '20000');
  await shows('۱۲٬۵۵۰٬۰۰۰ تومان');
  await context.setOffline(false);
  await expect.poll(balances).toEqual({ 'کیف پول نقدی': '-200000', 'خرج خانه': '125000000', قلک: '700000' });

  // The newest account stands first, in sight, and the expense of another one moves none until tomorrow.
  const newest = async () => (await button('قلک').first().boundingBox())?.x;
  await expect.poll(newest).toBe(412 - 16 - 224);

  await press('خرج خانه');
  // The card on the page before says so, too.
  await page.getByText('بانک ملت').last().waitFor();
  await press('اصلاح موجودی حساب');
  await page.getByLabel('موجودی صحیح').fill('12000000');
  await press('ذخیره');
  await shows('موجودی حساب به‌روزرسانی شد');
  await shows('۱۲٬۰۰۰٬۰۰۰ تومان');
  expect(balances()['خرج خانه']).toBe('120000000');
  await press('بازگرداندن');
  await expect.poll(() => balances()['خرج خانه']).toBe('125000000');
  await press('بازگشت');

  // An account with a transaction stays, an empty one goes.
  await press('کیف پول نقدی');
  await press('حذف');
  await page.getByRole('alertdialog').getByRole('button', { name: 'حذف' }).click();
  await shows('۱ تراکنش');
  await page.getByRole('dialog').getByText('بستن').click();
  await press('بازگشت');
  await press('قلک');
  await press('حذف');
  await page.getByRole('alertdialog').getByRole('button', { name: 'حذف' }).click();
  await shows('حساب حذف شد');
  await shows('۱۲٬۴۸۰٬۰۰۰ تومان');
  await expect.poll(balances).toEqual({ 'کیف پول نقدی': '-200000', 'خرج خانه': '125000000' });
});
