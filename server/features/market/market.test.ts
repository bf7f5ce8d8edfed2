/*
 * Asks for prices directly and through a running server, to see that the price board, the
 * portfolio report and the goals agree with them. One server is started for all tests, and each
 * test that sends requests signs in with a number of its own, so that pins, assets and goals of
 * one household don't turn up in another test. Gold prices are compared with what priceAt gives in
 * this same process instead of with fixed figures.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { startServer } from '#server/testing.ts';
import { assets } from './assets.ts';
import { historyOf, priceAt, weekOf } from './prices.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

// The moment is fixed, so the points can be compared exactly. 25 hourly points reach back 24
// hours, and two points that end 23 hours ago fall on the same hours as the first two of them.
test('a price has the same past whenever it is asked, and moves little in a minute', () => {
  const now = Date.parse('2026-04-01T12:00:00Z');
  const hour = 3_600_000;
  const gold = (at: number) => priceAt('gold_18k', at);
  const day = historyOf(gold, 25, hour, now);
  expect(historyOf(gold, 2, hour, now - 23 * hour).map(({ price }) => price)).toEqual([day[0]!.price, day[1]!.price]);
  const week = weekOf(gold, now);
  // The first of the 56 points lies exactly seven days back. The last 24 are the hourly ones of
  // `day`, which leaves 32 for the time before.
  expect(week).toHaveLength(56);
  expect(week.slice(-24)).toEqual(day.slice(-24));
  expect(week[0]!.fetchedAt).toBe('2026-03-25T12:00:00.000Z');
  // Two decimals allow a difference below 0.005, so no price may move by half a percent or more
  // within a minute.
  for (const { code } of assets) expect(priceAt(code, now)! / priceAt(code, now + 60_000)!).toBeCloseTo(1, 2);
});

test('the board is searched, sorted, paged and pinned', async () => {
  const device = await world.device('09121110051');
  const board = async (query: string) => (await device.send(`/daraei/price-board?light=1&${query}`)).data;
  const codes = (items: readonly { code: string }[]) => items.map(({ code }) => code);
  // The words are typed with the Arabic letter kaf, as some keyboards write it, and still have to
  // find this one coin.
  expect(codes((await board(`q=${encodeURIComponent('سكه امامی')}`)).items)).toEqual(['coin_emami']);
  // The cursor is the number of rows already given: 2 after a first page of two. The last row of
  // one page must not have gained less than the first row of the next, which shows that sorting
  // comes before paging.
  const first = await board('category=tala&limit=2&sort=gain');
  const second = await board(`category=tala&limit=2&sort=gain&cursor=${first.nextCursor}`);
  expect(first).toMatchObject({ total: 6, nextCursor: '2' });
  expect(first.items[1].change24hPct).toBeGreaterThanOrEqual(second.items[0].change24hPct);

  // Before anything is saved, the pinned board has seven items of its own. Once preferences are
  // saved they replace those: toMatchObject also compares the length of an array, so exactly one
  // item may be left.
  expect((await board('scope=pinned')).items).toHaveLength(7);
  const pinnedIds = [first.items[0].id];
  await device.send('/daraei/price-board/prefs', { pinnedIds, sortedIds: [], currencyDisplay: 'rial' });
  expect(await board('scope=pinned')).toMatchObject({ items: [{ id: pinnedIds[0] }], prefs: { hasPrefs: true } });
});

// The car was bought two years ago for 3.1 billion and is worth 4.7 billion now. The 1.6 billion
// between them must not show up as a gain of the current month, which is the last period.
test('what was long owned gains nothing on the day it is written down', async () => {
  const device = await world.device('09121110054');
  const type = { name: 'Car', unit: 'piece', category: 'khodro', currentPrice: '4700000000' };
  const daraeiTypeId = (await device.send('/daraei/type', type)).data.id;
  const bought = { mablaghKharid: '3100000000', kharidCurrencyId: rialCurrencyId };
  const tarikhKharid = new Date(Date.now() - 730 * 86_400_000).toISOString();
  await device.push('create', 'daraei', 'car', { daraeiTypeId, meghdar: '1', tarikhKharid, ...bought });
  const { data: periods } = await device.send('/daraei/report/portfolio-trend?granularity=month');
  expect(periods.at(-1)).toMatchObject({ totalValue: 4_700_000_000, periodChange: 0 });
});

// The price of a unit is kept in rials, so a toman counts as 10 and a rial as 1, whether the rial
// is named by its type or by its currency id.
test('a goal may be counted in either home currency, whichever way the unit names it', async () => {
  const device = await world.device('09121110053');
  for (const [unit, vahedGheymat] of [
    [{ vahedType: 'rial' }, '1'],
    [{ vahedType: 'currency', vahedId: rialCurrencyId }, '1'],
    [{ vahedType: 'currency', vahedId: tomanCurrencyId }, '10'],
  ] as const) {
    const created = await device.push('create', 'hadaf', 'trip', { meghdar: '5', ...unit });
    expect(created.serverEntity).toMatchObject({ vahedGheymat });
  }
});

// The goal is counted in units of gold. When it is created nothing is saved yet, and the first
// price of the unit is the present one.
test('a goal knows what its deposits are worth', async () => {
  const device = await world.device('09121110052');
  const gold = assets.find(({ code }) => code === 'gold_18k')!;
  const unit = { vahedType: 'daraei', vahedId: gold.id };
  const created = await device.push('create', 'hadaf', 'ring', { onvan: 'Ring', meghdar: '10', ...unit });
  const price = Number(created.serverEntity.vahedGheymat);
  expect(created.serverEntity).toMatchObject({ pasAndaz: '0', vahedGheymatAvalie: String(price) });

  const tarikh = '2024-03-20T00:00:00.000Z';
  // `noe` is also the id of the record, so this helper makes one deposit and one withdrawal, not
  // several of a kind.
  const deposit = (noe: string, meghdar: string) =>
    device.push('create', 'hadaf-variz', noe, { hadafId: 'ring', tarikh, noe, meghdar, ...unit });
  const { serverEntity, sideEffects } = await deposit('variz', '3');
  // The deposit keeps the price of its own day in 2024, while the savings of the goal are counted
  // at today's price: divided by that they give 3 again, and 2 after one unit is taken out. The
  // price may move while the test runs, so a difference below 0.05 is allowed.
  expect(serverEntity.gheymatDarZaman).toBe(String(priceAt('gold_18k', Date.parse(tarikh))));
  expect(Number(sideEffects.hadaf[0].pasAndaz) / price).toBeCloseTo(3, 1);
  expect(Number((await deposit('bardasht', '1')).sideEffects.hadaf[0].pasAndaz) / price).toBeCloseTo(2, 1);
});
