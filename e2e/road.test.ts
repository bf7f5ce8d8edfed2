/*
 * Follows one phone through an expense written online and one written offline, with the server's
 * own records as proof of what arrived. Both go into one world, opened before the test and closed
 * after it.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openWorld, recordExpense, type World } from './world.ts';

let world: World;
beforeAll(async () => {
  world = await openWorld();
});
afterAll(() => world.close());

test('an expense is recorded at once, offline too, and reaches the server once', async () => {
  const phone = await world.newPhone();
  const { page, context } = phone;
  const waiting = page.getByText('در انتظار همگام‌سازی');
  const mobile = '09121234567';
  const kept = () => world.recordsOf(mobile, 'transaction').map(({ description }) => description);
  await phone.signIn(mobile);
  await page.getByText('راه‌اندازی وارنو').waitFor();

  await recordExpense(phone, 'نان سنگک', '250000');
  await page.getByText('نان سنگک').waitFor();
  await expect.poll(kept).toEqual(['نان سنگک']);

  await phone.goOffline();
  await recordExpense(phone, 'شیر', '90000');
  await page.reload();
  await page.getByText('شیر').waitFor();
  await waiting.waitFor();
  // The second expense is on the phone only, even after a reload.
  expect(kept()).toHaveLength(1);

  await context.setOffline(false);
  await waiting.waitFor({ state: 'detached' });
  await expect.poll(() => kept().sort()).toEqual(['شیر', 'نان سنگک']);
  // 250,000 and 90,000 make 340,000; an expense counted twice would show here.
  await page.getByText('-۳۴۰٬۰۰۰').first().waitFor();
  expect(phone.errors).toEqual([]);
});
