import { afterAll, beforeAll, expect, test } from 'vitest';
import { openWorld, type Phone, type World } from './world.ts';

let world: World;
beforeAll(async () => {
  world = await openWorld();
});
afterAll(() => world.close());

async function recordExpense({ page }: Phone, title: string, amount: string) {
  await page.getByRole('button', { name: 'تراکنش جدید' }).first().click();
  const form = page.getByRole('dialog', { name: 'تراکنش جدید' });
  await form.getByLabel('عنوان').fill(title);
  await form.getByLabel('مبلغ').fill(amount);
  await form.getByRole('button', { name: /^دسته/ }).click();
  await page.getByRole('option', { name: 'خوراک خانه › نان' }).click();
  await form.getByRole('button', { name: /^حساب بانکی/ }).click();
  const accounts = page.getByRole('dialog', { name: 'حساب بانکی' });
  await accounts.getByRole('button', { name: /^کیف پول نقدی/ }).click();
  await form.getByRole('button', { name: 'ذخیره' }).click();
  await form.waitFor({ state: 'detached' });
}

test('an expense is recorded at once, offline too, and reaches the server once', async () => {
  const phone = await world.newPhone();
  const { page, context } = phone;
  const waiting = page.getByText(/در انتظار همگام‌سازی|در حال ارسال/);
  const mobile = '09121234567';
  const kept = () => world.recordsOf(mobile, 'transaction').map(({ description }) => description);
  await phone.signIn(mobile);
  await page.getByText('هنوز تراکنشی نداری').waitFor();

  await recordExpense(phone, 'نان سنگک', '250000');
  await page.getByText('نان سنگک').waitFor();
  await waiting.waitFor({ state: 'detached' });
  expect(kept()).toEqual(['نان سنگک']);

  await context.setOffline(true);
  await recordExpense(phone, 'شیر', '90000');
  await page.reload();
  await page.getByText('شیر').waitFor();
  await waiting.waitFor();
  expect(kept()).toHaveLength(1);

  await context.setOffline(false);
  await waiting.waitFor({ state: 'detached' });
  expect(kept().sort()).toEqual(['شیر', 'نان سنگک']);
  await page.getByText('-۳۴۰٬۰۰۰ تومان').first().waitFor();
  expect(phone.errors).toEqual([]);
});
