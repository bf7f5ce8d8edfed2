import { afterAll, beforeAll, expect, test } from 'vitest';
import { provideFamily } from '#server/demo/households.ts';
import { openWorld, type Phone, type World } from './world.ts';

let world: World;
let mobile: string;
let phone: Phone;
beforeAll(async () => {
  world = await openWorld();
  mobile = provideFamily(world.server.db);
  phone = await world.newPhone();
  await phone.signIn(mobile, '/app/chek');
  // Three years come to this phone first.
  await phone.page.getByText('۵۶٬۰۰۰٬۰۰۰ تومان').waitFor({ timeout: 45_000 });
});
afterAll(() => world.close());

const recordOf = (kind: string, part: object) =>
  world.recordsOf(mobile, kind).find((record) => Object.entries(part).every(([key, value]) => record[key] === value))!;

const button = (name: string | RegExp) => phone.page.getByRole('button', { name, exact: true }).locator('visible=true');
const seen = (text: string) => phone.page.getByText(text).locator('visible=true').first().waitFor();
const sheet = (name: string) => phone.page.getByRole('dialog', { name, exact: true });
const open = (link: string) =>
  phone.page.evaluate(
    (to) => (window as unknown as { varnuPhone: { openLink(to: string): void } }).varnuPhone.openLink(to),
    link,
  );

test('a cheque of 24 million toman costs 24 million toman, once; one that bounced stays in sight', async () => {
  const { page } = phone;
  const account = () => recordOf('hesab-banki', { name: 'خرج خانه' });
  await button('چک جدید').click();
  const form = sheet('چک جدید');
  await form.getByLabel('مبلغ چک').fill('24000000');
  await form.getByLabel('طرف حساب', { exact: true }).fill('دبستان');
  await form.getByRole('button', { name: 'ذخیره' }).click();
  await form.waitFor({ state: 'detached' });
  await seen('۸۰٬۰۰۰٬۰۰۰ تومان');

  const before = Number(account().mojodi);
  const moved = () => Number(account().mojodi) - before;
  const cash = async () => {
    await button('وصول شد').click();
    await sheet('وصول چک').getByRole('button', { name: 'وصول شد' }).click();
    await seen('وصول‌شده');
  };
  await button('دبستان').click();
  await cash();
  // Taken back, it can be cashed again.
  await button('بازگرداندن').click();
  await cash();
  await expect.poll(moved).toBe(-240_000_000);

  // What was mistyped is put right in both.
  const correct = async (amount: string) => {
    await button('ویرایش چک').click();
    await sheet('ویرایش چک').getByLabel('مبلغ چک').fill(amount);
    await sheet('ویرایش چک').getByRole('button', { name: 'ذخیره' }).click();
    await sheet('ویرایش چک').waitFor({ state: 'detached' });
  };
  await correct('25000000');
  await expect.poll(moved).toBe(-250_000_000);
  // A slip that was noticed late is taken back to the rial.
  await button('تغییر وضعیت چک').click();
  await sheet('تغییر وضعیت چک').getByRole('button', { name: 'سپردن به بانک' }).click();
  await button('پس گرفتن').click();
  await expect.poll(moved).toBe(0);
  await seen('در جریان وصول');
  await correct('24000000');
  await cash();
  await expect.poll(moved).toBe(-240_000_000);

  // Its money is not offered to another cheque.
  await button('بازگشت').click();
  const other = recordOf('chek', { tarafHesabName: 'مبل فروشی' });
  await open(`/app/chek/${other.id}`);
  await seen('۳۲٬۰۰۰٬۰۰۰ تومان');
  expect(await page.locator('#chek-q-cleared').count()).toBe(0);
  // One that was voided by a slip comes back.
  for (const [status, seenAs] of [
    ['باطل شد', 'باطل‌شده'],
    ['سپردن به بانک', 'در جریان وصول'],
  ] as const) {
    await button('تغییر وضعیت چک').click();
    await sheet('تغییر وضعیت چک').getByRole('button', { name: status }).click();
    await seen(seenAs);
  }

  const late = { tarafHesabName: 'رضا کاظمی' };
  await open(`/app/chek/${recordOf('chek', late).id}`);
  await button('بله، همینه').click();
  await expect.poll(() => recordOf('chek', late).vaziat).toBe('vosul_shode');
  await button('بازگرداندن').click();
  await button('قدم‌به‌قدم').click();
  await page.locator('#gf-chek-bounced').click();
  await page.getByText('سررسیدِ جدید دارد').click();
  await button(/^تاریخ سررسید/).click();
  await page.getByRole('listbox', { name: 'سال' }).press('ArrowDown');
  await button('تأیید').click();
  await button('ثبتِ برگشت').click();
  await button('باشه').click();
  await seen('روز مانده');
  await expect.poll(() => recordOf('chek', late)).toMatchObject({ vaziat: 'dar_entezar' });
  expect(recordOf('chek', late).transactionId).toBeUndefined();
  expect(phone.errors).toEqual([]);
});

test('a debt takes no more than what is left of it, and counts a deleted payment out at once', async () => {
  const { page } = phone;
  const pay = async (amount: string) => {
    await button('پرداخت').click();
    await sheet('ثبت پرداخت').getByLabel('مبلغ').fill(amount);
    await sheet('ثبت پرداخت').getByRole('button', { name: 'ثبت پرداخت' }).click();
    await sheet('ثبت پرداخت').waitFor({ state: 'detached' });
  };
  await open('/app/talab');
  await seen('۱۰٬۰۰۰٬۰۰۰ تومان');
  await seen('۹٬۵۰۰٬۰۰۰ تومان');
  await button('رضا کاظمی').click();
  const recorded = () => recordOf('transaction', { mablagh: '4000001' });
  // No payment of the family's own life comes to this.
  await pay('4000001');
  await seen('۵٬۹۹۹٬۹۹۹ تومان');
  await expect.poll(recorded).toBeDefined();
  await button('کارهای بیشتر').first().focus();
  await page.keyboard.press('Enter');
  await sheet('گزینه‌ها').getByRole('button', { name: 'حذف' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'حذف' }).click();
  await pay('10000000');
  await seen('تسویه شده');
  // What was recorded with the deleted payment went with it.
  await expect.poll(recorded).toBeUndefined();
  expect(phone.errors).toEqual([]);
});
