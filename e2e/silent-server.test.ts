import { test, world } from './road.ts';

test('a server that has fallen silent keeps nobody out of an app that is on the phone', async () => {
  const { page, signIn, keepApp } = await world.newPhone();
  await signIn('09125000001');
  await keepApp();
  // The questions of the first page hold every connection that the browser allows.
  world.server.faults.plan({ path: '', delayMs: 25_000 });
  for (const path of ['/app/home', '/app/transactions', '/app/home']) {
    await page.goto(path, { waitUntil: 'commit', timeout: 20_000 });
    await page.getByRole('heading').first().waitFor();
    // Its questions are on their way.
    await page.waitForTimeout(1000);
  }
});
