// The office corrects a type of asset and its price, while a household that owns it has its phone open.
import { expect } from 'vitest';
import { formatNumber } from '#core/model/format.ts';
import { provideStaff } from '#server/demo/staff.ts';
import { assets } from '#server/features/market/assets.ts';
import { priceAt } from '#server/features/market/prices.ts';
import { test, world } from './road.ts';
import { handsOf } from './world.ts';

const [, root] = provideStaff(world.server.db);
const { faults } = world.server;
const owner = '09125000301';
const gold = assets.find(({ code }) => code === 'gold_18k')!;

test('a price that the office sets is the one that counts, and a corrected letter costs none', async ({
  phone,
  hands,
}) => {
  world.register(owner);
  const bought = { daraeiTypeId: gold.id, meghdar: '2', tarikhKharid: new Date().toISOString() };
  world.write(owner, { kind: 'daraei', id: 'ring', doc: bought });
  await phone.signIn(owner, '/app/daraei');
  // The ring has to be on the household's screen before the office touches its type, so that the
  // last step tests a change reaching an open page rather than a first load.
  await hands.shows('طلای ۱۸ عیار');

  const desk = await world.phoneOf(root!, '/app/admin/daraei-types');
  const { press, shows, sheet, button } = handsOf(desk);
  const openType = () =>
    button(/طلای ۱۸ عیار/)
      .first()
      .click();
  // The sources are on their way while it is saved.
  faults.plan({ path: '/fetcher-providers', delayMs: 20_000, times: 3 });
  await openType();
  await press('ویرایش نوع دارایی');
  const form = sheet('ویرایش نوع دارایی');
  await form.getByLabel('رقم‌های اعشار مقدار').fill('۱');
  await form.getByRole('button', { name: 'ذخیره' }).click();
  await shows('ذخیره شد');
  faults.clear();
  // The pattern fixes an order inside the stored JSON text: the slug comes before the interval.
  // Both must have survived a save made while the request for the sources was still held back.
  expect(world.server.db.sql.get`SELECT doc FROM record WHERE id = ${gold.id}`!.doc).toMatch(
    /"slug":"gold_18k".*"fetchIntervalMinutes":60/,
  );

  // About half the present price, rounded to whole millions of rials, so that it can't be mistaken
  // for the market's own. A price of 15,700,000 gives 7.85, rounded to 8, so 8,000,000; two grams
  // are then shown as 1,600,000 tomans.
  const rials = Math.round(priceAt(gold.code, Date.now())! / 2e6) * 1e6;
  await openType();
  await press('تعیین دستی قیمت');
  const price = sheet('تعیین دستی قیمت');
  await price.getByRole('textbox', { name: 'قیمت' }).fill(String(rials));
  await price.getByRole('button', { name: 'ذخیره' }).click();
  // Two grams, in tomans.
  await hands.shows(formatNumber((rials * 2) / 10, { language: 'fa' }));
});
