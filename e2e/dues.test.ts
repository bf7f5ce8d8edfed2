/*
 * Works through one family household on one phone, which is signed in while the module loads and
 * shared by both tests. The first takes cheques through cashing, taking back, correcting and
 * bouncing, and measures the account on the server after the steps that move money. The second
 * pays part of a debt, deletes that payment and pays the whole. The phone's changes arrive at the
 * server with a delay, so they are polled for there.
 */
import { expect } from 'vitest';
import { provideFamily } from '#server/demo/households.ts';
import { test, world } from './road.ts';
import { handsOf } from './world.ts';

const mobile = provideFamily(world.server.db);
const phone = await world.phoneOf(mobile, '/app/chek');
const { page } = phone;
const { button, press, shows, sheet, open } = handsOf(phone);
// Three years come to this phone first.
await shows('۵۶٬۰۰۰٬۰۰۰ تومان');

/**
 * Returns the first record whose fields strictly equal those of the part. Despite the assertion it
 * yields undefined when none matches, and the second test relies on that to see a transaction
 * vanish.
 */
const recordOf = (kind: string, part: object) =>
  world.recordsOf(mobile, kind).find((record) => Object.entries(part).every(([key, value]) => record[key] === value))!;

test('a cheque of 24 million toman costs 24 million toman, once; one that bounced stays in sight', async () => {
  const account = () => recordOf('hesab-banki', { name: 'خرج خانه' });
  await press('چک جدید');
  const form = sheet('چک جدید');
  await form.getByLabel('مبلغ چک').fill('24000000');
  await form.getByLabel('طرف حساب', { exact: true }).fill('دبستان');
  await form.getByRole('button', { name: 'ذخیره' }).click();
  await form.waitFor({ state: 'detached' });
  await shows('۸۰٬۰۰۰٬۰۰۰ تومان');

  const before = Number(account().mojodi);
  // Measures from the balance before the first cashing, so the sums below do not depend on what
  // the family already had.
  const moved = () => Number(account().mojodi) - before;
  const cash = async () => {
    await press('وصول شد');
    await sheet('وصول چک').getByRole('button', { name: 'وصول شد' }).click();
    await shows('وصول‌شده');
  };
  await press('دبستان');
  await cash();
  // Taken back, it can be cashed again.
  await press('بازگرداندن');
  await cash();
  // The form takes tomans and the account counts rials, ten to a toman: 24,000,000 becomes
  // 240,000,000. Two cashings with one taking back between them must leave a single booking.
  await expect.poll(moved).toBe(-240_000_000);

  // What was mistyped is put right in both.
  const correct = async (amount: string) => {
    await press('ویرایش چک');
    await sheet('ویرایش چک').getByLabel('مبلغ چک').fill(amount);
    await sheet('ویرایش چک').getByRole('button', { name: 'ذخیره' }).click();
    await sheet('ویرایش چک').waitFor({ state: 'detached' });
  };
  await correct('25000000');
  // The correction replaces the booking: 250,000,000 in all, not 240,000,000 and another
  // 250,000,000.
  await expect.poll(moved).toBe(-250_000_000);
  // A slip that was noticed late is taken back to the rial.
  await press('تغییر وضعیت چک');
  await sheet('تغییر وضعیت چک').getByRole('button', { name: 'سپردن به بانک' }).click();
  await press('پس گرفتن');
  // Had the first amount been given back instead of the corrected one, 10,000,000 rials would
  // still be missing here.
  await expect.poll(moved).toBe(0);
  await shows('در جریان وصول');
  await correct('24000000');
  await cash();
  await expect.poll(moved).toBe(-240_000_000);

  // Its money is not offered to another cheque.
  await press('بازگشت');
  const other = recordOf('chek', { tarafHesabName: 'مبل فروشی' });
  await open(`/app/chek/${other.id}`);
  await shows('۳۲٬۰۰۰٬۰۰۰ تومان');
  // The count does not wait, so the amount above must be on the page first; on an empty page zero
  // would prove nothing.
  expect(await page.locator('#chek-q-cleared').count()).toBe(0);
  // One that was voided by a slip comes back.
  for (const [status, seenAs] of [
    ['باطل شد', 'باطل‌شده'],
    ['سپردن به بانک', 'در جریان وصول'],
  ] as const) {
    await press('تغییر وضعیت چک');
    await sheet('تغییر وضعیت چک').getByRole('button', { name: status }).click();
    await shows(seenAs);
  }

  // Looked up by name because the name stays while the status changes.
  const late = { tarafHesabName: 'رضا کاظمی' };
  await open(`/app/chek/${recordOf('chek', late).id}`);
  await press('بله، همینه');
  await expect.poll(() => recordOf('chek', late).vaziat).toBe('vosul_shode');
  await press('بازگرداندن');
  await press('قدم‌به‌قدم');
  await page.locator('#gf-chek-bounced').click();
  await page.getByText('سررسیدِ جدید دارد').click();
  await press(/^تاریخ سررسید/);
  await page.getByRole('listbox', { name: 'سال' }).press('ArrowDown');
  await press('تأیید');
  await press('ثبتِ برگشت');
  await press('باشه');
  await shows('روز مانده');
  await expect.poll(() => recordOf('chek', late)).toMatchObject({ vaziat: 'dar_entezar' });
  // The cashing that was taken back must leave no link to its transaction on the cheque.
  expect(recordOf('chek', late).transactionId).toBeUndefined();
});

test('a debt takes no more than what is left of it, and counts a deleted payment out at once', async () => {
  const pay = async (amount: string) => {
    await press('دریافت');
    await sheet('ثبت دریافت').getByLabel('مبلغ').fill(amount);
    await sheet('ثبت دریافت').getByRole('button', { name: 'ثبت دریافت' }).click();
    await sheet('ثبت دریافت').waitFor({ state: 'detached' });
  };
  await open('/app/talab');
  await shows('۱۰٬۰۰۰٬۰۰۰ تومان');
  await shows('۹٬۵۰۰٬۰۰۰ تومان');
  await press('رضا کاظمی');
  const recorded = () => recordOf('transaction', { mablagh: '4000001' });
  // No payment of the family's own life comes to this.
  await pay('4000001');
  // 10,000,000 less 4,000,001 leaves 5,999,999.
  await shows('۵٬۹۹۹٬۹۹۹ تومان');
  await expect.poll(recorded).toBeDefined();
  await button('کارهای بیشتر').first().focus();
  await page.keyboard.press('Enter');
  await sheet('گزینه‌ها').getByRole('button', { name: 'حذف' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'حذف' }).click();
  // With the deleted payment counted out the full 10,000,000 is open again, and this settles it
  // exactly.
  await pay('10000000');
  await shows('تسویه شده');
  // What was recorded with the deleted payment went with it.
  await expect.poll(recorded).toBeUndefined();
});
