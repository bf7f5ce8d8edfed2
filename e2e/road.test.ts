import { afterAll, beforeAll, expect, test } from 'vitest';
import { openWorld, type World } from './world.ts';

let world: World;
beforeAll(async () => {
  world = await openWorld();
});
afterAll(() => world.close());

test('sign in', async () => {
  const phone = await world.newPhone();
  const { page } = phone;
  await phone.signIn('09121234567');
  await page.getByRole('button', { name: 'تراکنش جدید' }).first().click();
  await page.waitForTimeout(3000);
  await phone.page.screenshot({ path: '/tmp/s/form.png' });
  console.log(await page.locator('[role=dialog]').ariaSnapshot());
  expect(phone.errors).toEqual([]);
});
