// The market view: favourites that stay, prices that move, and a unit of its own.
import { expect } from 'vitest';
import { provideFamily } from '#server/demo/households.ts';
import { assets } from '#server/features/market/assets.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { findSetting } from '#server/store/settings.ts';
import { test, world } from './road.ts';
import { handsOf } from './world.ts';

/**
 * The three tests share this family and phone. The unit stays in rials after the second test,
 * which the third does not depend on.
 */
const mobile = provideFamily(world.server.db);
const phone = await world.phoneOf(mobile, '/app/price-board');
const { page } = phone;
const { button, press, sheet, open } = handsOf(phone);
/**
 * Only visible controls count, as the page may hold hidden ones of the same name.
 */
const group = (name: string) => page.getByRole('radio', { name, exact: true }).filter({ visible: true });
const tile = (name: string) => page.locator('main li', { has: button(name) });
const tiles = () => page.locator('main li > div > button').filter({ visible: true });
/**
 * Names in the order of the page. It does not wait and gives an empty list when no tile is there,
 * so callers poll while something is changing.
 */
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

test('a favourite from far down the market stands first after the next start, also without a network', async () => {
  await group('همه').click();
  await press(/^جست‌وجوی دارایی/);
  // Typed in lower case, so the search has to find the symbol whatever its own case is.
  await page.getByRole('searchbox').fill(late.symbol.toLowerCase());
  await tile(late.name).getByRole('button', { name: 'افزودن به علاقه‌مندی‌ها' }).click();
  await press('بستن');
  await group('علاقه‌مندی‌ها').click();
  await press('ترتیب');
  const handle = page.getByRole('button', { name: `جابه‌جایی ${late.name}` });
  // A new favourite joins at the end. With eight in the list, seven steps up bring it from the
  // last place to the first.
  for (let place = 7; place > 0; place--) await handle.press('ArrowUp');
  await press('تمام');
  await expect.poll(async () => (await names())[0]).toBe(late.name);

  await phone.goOffline();
  // With the network gone, the order after this reload can only come from what the phone kept.
  await page.reload();
  await expect.poll(async () => (await names())[0]).toBe(late.name);
  expect(await names()).toHaveLength(8);
  // A second change, made offline this time, leaves seven and later shows whether such changes are
  // sent.
  await tile('یورو').getByRole('button', { name: 'حذف از علاقه‌مندی‌ها' }).click();
  await expect.poll(names).toHaveLength(7);
  await phone.context.setOffline(false);

  // What was changed without a network reaches the server, for the other devices.
  const owner = findPersonByMobile(world.server.db, mobile)!.id;
  // Looks straight into the server's store, past the phone, at the ids in their saved order.
  const kept = () => findSetting(world.server.db, owner, '/daraei/price-board/prefs')?.value as { pinnedIds: string[] };
  // Length seven is reached only after the offline removal has arrived. Looking at the first id
  // earlier could judge the older list of eight.
  await expect.poll(() => kept().pinnedIds.length).toBe(7);
  expect(kept().pinnedIds[0]).toBe(late.id);
});

test('prices move by themselves, and rials are ten times the tomans', async () => {
  // One price may rest for a while; the market as a whole does not.
  const shown = async () => (await page.locator('main li').filter({ visible: true }).allInnerTexts()).join();
  const first = await shown();
  // Compares the text of the visible tiles as a whole, so one changed price is enough.
  await expect.poll(shown).not.toBe(first);
  const tomans = await priceOf('دلار آمریکا');
  await press('بیشتر');
  await press('واحد نمایش قیمت');
  await press('ریال');
  // The price may move between the two readings, so the ratio is rounded: anything from 9.5 up to
  // 10.5 counts as ten.
  await expect.poll(async () => Math.round((await priceOf('دلار آمریکا')) / tomans)).toBe(10);
});

test('a link opens an asset with its past and with what the household holds of it', async () => {
  // Opens the asset by a link in the app's own scheme, not by the path of a page.
  await open('varnudex://price-board/gold_18k');
  const gold = sheet('طلای ۱۸ عیار');
  await gold.getByText('بیشترین').waitFor();
  // From the sheet of the asset the way leads on to the household's holdings.
  await gold.getByRole('button', { name: /^دارایی من/ }).click();
  await page.waitForURL('**/app/daraei');
});
