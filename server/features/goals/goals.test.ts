/*
 * Drives a running server through devices that push records, then checks what comes back. The
 * first test asks what a purchase does to the goals; the second edits the unit and the anchor of
 * one goal and reads the stored prices from each reply. The steps build on each other, so their
 * order matters within a test. The server is shared, but each test has a device of its own.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { assets } from '#server/features/market/assets.ts';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

test('a purchase puts off what is saved for by the days it takes to save as much', async () => {
  const device = await world.device('09121110061');
  // The date is fixed and the amount defaults to 30,000,000 rials, so the calls differ only in
  // what each check is about.
  const ask = async (categoryId: string, amountRial = 30_000_000) =>
    (await device.send('/hadaf/impact', { amountRial, categoryId, date: '2026-01-01' })).data;
  // Asked before any goal or category exists, so there is nothing to put off.
  expect(await ask('fun')).toMatchObject({ large: false, items: [] });

  const toman = { vahedType: 'toman', vaziat: 'faal' };
  await device.push('create', 'hadaf', 'trip', {
    ...toman,
    onvan: 'Trip',
    meghdar: '9000000',
    mahaneBarname: '9000000',
  });
  // Has no monthly plan, so no delay can be worked out for it and it is missing from the items
  // expected below.
  await device.push('create', 'hadaf', 'ring', { ...toman, onvan: 'Ring', meghdar: '9000000' });
  const judged = { type: 'hazine', isNeedSetAt: '2026-01-01T00:00:00Z' };
  await device.push('create', 'transaction-category', 'fun', { ...judged, name: 'Fun', isNeed: false });
  await device.push('create', 'transaction-category', 'bread', { ...judged, name: 'Bread', isNeed: true });
  // The purchase is 3,000,000 tomans, and 9,000,000 a month is 300,000 a day over 30 days, hence
  // 10 days.
  const items = [{ hadafId: 'trip', onvan: 'Trip', delayDays: 10, text: '' }];
  expect(await ask('fun')).toEqual({ large: true, discretionary: true, items });
  expect(await ask('bread')).toMatchObject({ discretionary: false });
  // A fifth of the first amount gives a fifth of the delay, 2 days, which no longer counts as
  // large.
  expect(await ask('fun', 6_000_000)).toMatchObject({ large: false, items: [{ delayDays: 2 }] });
});

test('a goal that changes its unit begins anew, with what was saved', async () => {
  const device = await world.device('09121110062');
  const gold = assets.find(({ code }) => code === 'gold_18k')!.id;
  await device.push('create', 'hadaf', 'ring', { onvan: 'Ring', vahedType: 'toman', meghdar: '90000000' });
  const deposit = { hadafId: 'ring', tarikh: new Date().toISOString(), vahedType: 'toman', meghdar: '9000000' };
  await device.push('create', 'hadaf-variz', 'first', deposit);

  const edit = { vahedType: 'daraei', vahedId: gold, meghdar: '8' };
  const { serverEntity } = await device.push('update', 'hadaf', 'ring', edit);
  const price = Number(serverEntity.vahedGheymat);
  expect(price).toBeGreaterThan(1e7);
  // The first price equals the current one, as for a new goal, and the deposit of 9,000,000 tomans
  // is kept as 90,000,000 rials.
  expect(serverEntity).toMatchObject({ vahedGheymatAvalie: serverEntity.vahedGheymat, pasAndaz: '90000000' });

  // Only a new unit does: the price of the beginning stays whatever else is edited.
  const back = await device.push('update', 'hadaf', 'ring', { vahedType: 'toman', langarDaraeiTypeId: gold });
  // Back in tomans the first price is 10, the rials in one toman. The anchor set in the same edit
  // gets a price of its own, of at least eight digits.
  expect(back.serverEntity).toMatchObject({
    vahedGheymatAvalie: '10',
    langarGheymatAvalie: expect.stringMatching(/^\d{8,}$/),
  });
  // Taking the anchor away clears both of its prices to zero instead of leaving the old ones.
  const unanchored = await device.push('update', 'hadaf', 'ring', { langarDaraeiTypeId: null });
  expect(unanchored.serverEntity).toMatchObject({ langarGheymat: '0', langarGheymatAvalie: '0' });
});
