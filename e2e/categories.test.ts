/*
 * Takes one expense and a set of categories through a long stretch without a network, then
 * compares the server's records with what the phone showed. The phone makes a category with a
 * child, moves it up, deletes another in favour of the child, and undoes some of this on the way.
 * The server is read directly, so it has to know nothing of the new categories until the
 * connection is back.
 */
import { expect } from 'vitest';
import { test, world } from './road.ts';
import { recordExpense } from './world.ts';

test('without a network categories are made, ordered, merged and emptied, and the server says the same later', async ({
  phone,
  hands,
}) => {
  const { page, context } = phone;
  const mobile = '09121234568';
  const categories = () => world.recordsOf(mobile, 'transaction-category');
  const categoryOf = (name: string) => categories().find((category) => category.name === name);
  const { press } = hands;
  const sheet = page.getByRole('dialog');
  const create = async (name: string) => {
    await sheet.getByLabel('نام', { exact: true }).fill(name);
    await press('ذخیره');
    await sheet.waitFor({ state: 'detached' });
  };
  await phone.signIn(mobile);
  await recordExpense(phone, 'نان سنگک', '250000');
  await page.goto('/app/categories');
  await page.getByText('خوراک خانه').first().waitFor();

  await phone.goOffline();
  await press('ویرایش دسته‌ها');
  await press('دسته‌ی جدید');
  await create('باغچه');
  await press('زیردسته‌ی جدید در باغچه');
  await create('گل');
  await page.getByRole('button', { name: 'جابه‌جایی باغچه با کلیدهای بالا و پایین' }).press('ArrowUp');

  // Deletes the bread category and hands its expenses to the new child. It ends at the message
  // that offers the undo, so the caller can take it back at once.
  const replaceBread = async () => {
    await press('کارهای دیگر با نان');
    await press('حذف');
    await press(/^انتقال تراکنش‌ها به دسته‌ی دیگر/);
    await sheet.getByRole('button', { name: 'باغچه › گل' }).click();
    await press('انتقال و حذف دسته');
    await page.getByText('دسته «نان» حذف شد').waitFor();
  };
  await replaceBread();
  await press('بازگرداندن');
  // Bread has to be listed again before it can be deleted a second time.
  await page.getByRole('button', { name: 'کارهای دیگر با نان' }).waitFor();
  await replaceBread();
  // The app is closed before the time for an undo is over.
  await page.goto('/app/transactions');
  await page.getByText('باغچه › گل').waitFor();

  await page.goto('/app/categories');
  await press('ویرایش دسته‌ها');
  await press('کارهای دیگر با گل');
  await press('جابه‌جایی تراکنش‌ها');
  await sheet.getByRole('button', { name: 'پوشاک', exact: true }).click();
  await press('جابه‌جایی');
  await page.getByText('تراکنش‌ها جابه‌جا شدند').waitFor();
  // Taking back the move to clothing leaves the expense with the child category, which is what the
  // server is asked about at the end.
  await press('بازگرداندن');
  // Still offline, so nothing made on the phone may have reached the server.
  expect(categoryOf('باغچه')).toBeUndefined();

  await context.setOffline(false);
  await expect.poll(() => categoryOf('نان')).toBeUndefined();
  expect(categoryOf('گل')?.parentId).toBe(categoryOf('باغچه')?.id);
  expect(world.recordsOf(mobile, 'transaction')[0]?.categoryId).toBe(categoryOf('گل')?.id);
  // Top-level expense categories in their order. The new one must not be the last, because the
  // arrow key moved it up by a place.
  const last = categories()
    .filter(({ type, parentId }) => type === 'hazine' && !parentId)
    .sort((a, b) => (a.sortOrder as number) - (b.sortOrder as number))
    .at(-1);
  expect(last?.name).not.toBe('باغچه');
});
