// The market view: favourites that stay, prices that move, and a unit of its own.
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { provideFamily } from '#server/demo/households.ts';
import { assets } from '#server/market/assets.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { findSetting } from '#server/store/settings.ts';
import { openWorld, type Phone, type World } from './world.ts';

let world: World;
let phone: Phone;
let page: Page;
let mobile: string;
const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).filter({ visible: true });
const group = (name: string) => page.getByRole('radio', { name, exact: true }).filter({ visible: true });
const tile = (name: string) => page.locator('main li', { has: button(name) });
const tiles = () => page.locator('main li > div > button').filter({ visible: true });
const names = () => tiles().evaluateAll((all) => all.map((open) => open.getAttribute('aria-label')));
/** Rials or tomans, as a number. */
const priceOf = async (name: string) =>
  Number(
    (await tile(name).locator('bdi').nth(1).innerText())
      .replace(/[^۰-۹]/g, '')
      .replace(/[۰-۹]/g, (digit) => String(digit.charCodeAt(0) & 0xf)),
  );

/** One that stands far down in the list of the server. */
const late = assets[24]!;

beforeAll(async () => {
  world = await openWorld();
  phone = await world.newPhone();
  page = phone.page;
  mobile = provideFamily(world.server.db);
  await phone.signIn(mobile, '/?link=/app/price-board');
  await button('دلار آمریکا').waitFor();
});
afterAll(() => world.close());

test('a favourite from far down the market stands first after the next start, also without a network', async () => {
  await group('همه').click();
  await button(/^جست‌وجوی دارایی/).click();
  await page.getByRole('searchbox').fill(late.symbol.toLowerCase());
  await tile(late.name).getByRole('button', { name: 'افزودن به علاقه‌مندی‌ها' }).click();
  await button('بستن').click();
  await group('علاقه‌مندی‌ها').click();
  await button('ترتیب').click();
  const handle = page.getByRole('button', { name: `جابه‌جایی ${late.name}` });
  for (let place = 7; place > 0; place--) await handle.press('ArrowUp');
  await button('تمام').click();
  await expect.poll(async () => (await names())[0]).toBe(late.name);

  await phone.goOffline();
  await page.reload();
  await expect.poll(async () => (await names())[0]).toBe(late.name);
  expect(await names()).toHaveLength(8);
  await tile('یورو').getByRole('button', { name: 'حذف از علاقه‌مندی‌ها' }).click();
  await expect.poll(names).toHaveLength(7);
  await phone.context.setOffline(false);

  // What was changed without a network reaches the server, for the other devices.
  const owner = findPersonByMobile(world.server.db, mobile)!.id;
  const kept = () => findSetting(world.server.db, owner, '/daraei/price-board/prefs')?.value as { pinnedIds: string[] };
  await expect.poll(() => kept().pinnedIds.length).toBe(7);
  expect(kept().pinnedIds[0]).toBe(late.id);
});

test('prices move by themselves, and rials are ten times the tomans', async () => {
  // One price may rest for a while; the market as a whole does not.
  const shown = async () => (await page.locator('main li').filter({ visible: true }).allInnerTexts()).join();
  const first = await shown();
  await expect.poll(shown).not.toBe(first);
  const tomans = await priceOf('دلار آمریکا');
  await button('بیشتر').first().click();
  await button('واحد نمایش قیمت').click();
  await button('ریال').click();
  await expect.poll(async () => Math.round((await priceOf('دلار آمریکا')) / tomans)).toBe(10);
});

test('a link opens an asset with its past and with what the household holds of it', async () => {
  await page.evaluate(() =>
    (window as unknown as { varnuPhone: { openLink(link: string): void } }).varnuPhone.openLink(
      'varnudex://price-board/gold_18k',
    ),
  );
  const sheet = page.getByRole('dialog', { name: 'طلای ۱۸ عیار' });
  await sheet.getByText('بیشترین').waitFor();
  await sheet.getByRole('button', { name: /^دارایی من/ }).click();
  await page.waitForURL('**/app/daraei');
  expect(phone.errors).toEqual([]);
});
