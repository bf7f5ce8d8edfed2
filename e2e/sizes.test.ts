// The same pages for somebody who owns nothing yet and for a household of many years.
import { expect } from 'vitest';
import { provideCrowd } from '#server/demo/households.ts';
import { test, world } from './road.ts';

test('before the first transaction pages lead to it instead of counting nothing', async () => {
  const { page, signIn } = await world.newPhone();
  await signIn('09121234581', '/?link=/app/reports/recap');
  await page.getByRole('button', { name: 'ثبت اولین تراکنش' }).waitFor();
  // Only amounts in sight count, whatever else the document holds.
  expect(await page.getByText('۰ تومان').filter({ visible: true }).count()).toBe(0);
});

test('an account draws only the transactions near the screen, and older ones as somebody scrolls', async () => {
  const { page, signIn } = await world.newPhone();
  const mobile = provideCrowd(world.server.db, 3000);
  const account = world.recordsOf(mobile, 'hesab-banki').find(({ name }) => name === 'خرج خانه')!;
  await signIn(mobile, `/?link=/app/accounts/${account.id}`);
  const rows = page.locator('main [data-row]').filter({ visible: true });
  await rows.first().waitFor();
  // The heading of the last day tells how far back the list has been drawn.
  const dayOfLast = () => page.locator('main section h2').last().innerText();
  const first = await dayOfLast();
  // The wheel turns what lies under the mouse, so the mouse has to be over the list first.
  await page.mouse.move(200, 600);
  await expect
    .poll(async () => {
      // Every try scrolls further, until an older day has come.
      await page.mouse.wheel(0, 3000);
      return dayOfLast();
    })
    .not.toBe(first);
  // Scrolling may not let the rows pile up: fewer than 150 are drawn, though the household was
  // made with 3,000 transactions.
  expect(await rows.count()).toBeLessThan(150);
});
