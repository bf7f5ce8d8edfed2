/*
 * Checks how a planned purchase is weighed against the savings goals, first without any goal or
 * category and then with both. The steps share one device, so their order matters.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startServer } from '../testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

test('a purchase puts off what is saved for by the days it takes to save as much', async () => {
  const device = await world.device('09121110061');
  const ask = async (categoryId: string, amountRial = 30_000_000) =>
    (await device.send('/hadaf/impact', { amountRial, categoryId, date: '2026-01-01' })).data;
  expect(await ask('fun')).toMatchObject({ large: false, items: [] });

  const toman = { vahedType: 'toman', vaziat: 'faal' };
  await device.push('create', 'hadaf', 'trip', {
    ...toman,
    onvan: 'Trip',
    meghdar: '9000000',
    mahaneBarname: '9000000',
  });
  await device.push('create', 'hadaf', 'ring', { ...toman, onvan: 'Ring', meghdar: '9000000' });
  const judged = { type: 'hazine', isNeedSetAt: '2026-01-01T00:00:00Z' };
  await device.push('create', 'transaction-category', 'fun', { ...judged, name: 'Fun', isNeed: false });
  await device.push('create', 'transaction-category', 'bread', { ...judged, name: 'Bread', isNeed: true });
  // Trip saves 9,000,000 toman a month, which is 90,000,000 rials or 3,000,000 a day, so
  // 30,000,000 rials cost 10 days. Ring has no monthly plan and is left out.
  const items = [{ hadafId: 'trip', onvan: 'Trip', delayDays: 10, text: '' }];
  expect(await ask('fun')).toEqual({ large: true, discretionary: true, items });
  expect(await ask('bread')).toMatchObject({ discretionary: false });
  // A third of a day rounds to 0, so the purchase is not large.
  expect(await ask('fun', 1_000_000)).toMatchObject({ large: false });
});
