// What a start shows before the store has answered: the newest rows of the last run.
import { expect } from 'vitest';
import { provideFamily } from '#server/demo/households.ts';
import { test, world } from './road.ts';

/** Runs in the page: a store that never answers. */
function silenceStore() {
  // Requests to this worker stay unanswered, so rows that still appear must come from what the
  // last run kept in local storage.
  globalThis.Worker = class extends EventTarget {
    postMessage() {}
    terminate() {}
  } as never;
}

test('the next start shows the newest rows at once, with their amounts only when nobody hides them', async () => {
  const { page, signIn } = await world.newPhone();
  await signIn(provideFamily(world.server.db), '/?link=/app/transactions');
  const rows = page.locator('main [data-row]');
  await rows.first().waitFor();
  const shown = async () => (await rows.allInnerTexts()).slice(0, 3).join('\n');
  const lastRun = await shown();
  // Reloading before the rows are kept would leave the next start with nothing to show.
  await page.waitForFunction(() => localStorage['varnu.kvfirstSight.transaction']?.length > 1000);

  // An init script takes effect with the next load, before the page's own scripts; the open page
  // keeps its real worker.
  await page.addInitScript(silenceStore);
  await page.reload();
  await expect.poll(shown).toBe(lastRun);

  await page.evaluate(() => localStorage.setItem('varnu.kvhome.hideBalance', 'true'));
  await page.reload();
  await expect.poll(shown).toContain('•••');
  // Two digits in a row would betray an amount; a single one is tolerated.
  expect(await shown()).not.toMatch(/[۰-۹]{2}/);
});

test('home begins as it was left, but never with amounts that are hidden now', async () => {
  const { page, signIn } = await world.newPhone();
  await signIn(provideFamily(world.server.db));
  await page.waitForFunction(() => localStorage['varnu.kvhome.pictures']?.includes('موجودی کل'));
  await page.addInitScript(silenceStore);
  await page.reload();
  await page.locator('[inert]').getByText('موجودی کل حساب‌ها').waitFor();

  await page.evaluate(() => localStorage.setItem('varnu.kvhome.hideBalance', 'true'));
  await page.reload();
  await page.locator('[data-card]').first().waitFor();
  // The count does not wait, so a card is awaited first, or a page still blank would pass.
  expect(await page.locator('[inert]').getByText('موجودی کل حساب‌ها').count()).toBe(0);
});
