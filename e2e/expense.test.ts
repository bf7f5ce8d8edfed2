/*
 * Records one expense online and one offline, and compares what the phone shows with what the
 * server holds. The offline reload shows that the second is kept on the phone. The exact lists at
 * the server would reveal a duplicate.
 */
import { expect } from 'vitest';
import { test, world } from './road.ts';
import { recordExpense } from './world.ts';

test('an expense is recorded at once, offline too, and reaches the server once', async ({ phone, hands }) => {
  const { page, context } = phone;
  const waiting = page.getByText('در انتظار همگام‌سازی');
  const mobile = '09121234567';
  const kept = () => world.recordsOf(mobile, 'transaction').map(({ description }) => description);
  await phone.signIn(mobile);
  await hands.shows('راه‌اندازی وارنو');

  await recordExpense(phone, 'نان سنگک', '250000');
  await hands.shows('نان سنگک');
  await expect.poll(kept).toEqual(['نان سنگک']);

  await phone.goOffline();
  await recordExpense(phone, 'شیر', '90000');
  await page.reload();
  await hands.shows('شیر');
  await waiting.waitFor();
  expect(kept()).toHaveLength(1);

  await context.setOffline(false);
  await waiting.waitFor({ state: 'detached' });
  await expect.poll(() => kept().sort()).toEqual(['شیر', 'نان سنگک']);
  // 250,000 and 90,000 make 340,000 spent.
  await hands.shows('-۳۴۰٬۰۰۰');
});
