/*
 * Plays households that own assets of types they made themselves, and checks prices, replacement
 * of types and the reports through the server's own calls. The tests share one server but use
 * different mobile numbers, so their holdings stay apart. Time is moved by faking the clock before
 * a step, which dates the prices, purchases and sales that follow. Types are priced in rials while
 * purchases and sales are in tomans, so sums of money count ten times as much in the reports.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { jalaliToDate } from '#core/model/jalali.ts';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
// Without this, a test that does not set the clock would run at the last day of the one before.
afterEach(() => vi.useRealTimers());
afterAll(() => world.app.close());

/**
 * Only Date is faked: timers keep running, so the server's own waiting does not hang.
 */
const at = (time: Date) => vi.useFakeTimers({ toFake: ['Date'], now: time });
/** So many days after 1 Azar, at noon. */
const day = (number: number) => new Date(+jalaliToDate(1405, 9, 1) + (number * 24 + 12) * 3_600_000);

/**
 * Gives a device with shortcuts for one household. A price of null is sent as null, not as text,
 * and takes the stated price away.
 */
async function household(mobile: string) {
  const device = await world.device(mobile);
  const share = (price: number | null): Doc => ({
    name: 'سهم کارگاه',
    category: 'digar',
    unit: 'ریال',
    meghdarPrecision: 0,
    currentPrice: price && String(price),
  });
  return {
    ...device,
    addType: async (price: number | null) => (await device.send('/daraei/type', share(price))).data.id as string,
    setPrice: (id: string, price: number | null) => device.send(`/daraei/type/edit/${id}`, share(price)),
    board: async () => (await device.send('/daraei/price-board?light=1')).data,
    // The default date is worked out at each call and so follows the faked clock. A null
    // mablaghKharid makes a gift, with no price paid.
    buy: (id: string, daraeiTypeId: string, meghdar: string, mablaghKharid: string | null, on = new Date()) =>
      device.push('create', 'daraei', id, {
        daraeiTypeId,
        meghdar,
        mablaghKharid,
        kharidCurrencyId: tomanCurrencyId,
        tarikhKharid: on.toISOString(),
      }),
    sell: (id: string, daraeiTypeId: string, meghdar: string, mablaghForoush: string) =>
      device.push('create', 'daraei-foroush', id, {
        daraeiTypeId,
        meghdar,
        mablaghForoush,
        foroushCurrencyId: tomanCurrencyId,
        tarikhForoush: new Date().toISOString(),
      }),
    // Deleted purchases come along in this pull, which lets a test see that they are gone.
    held: async () => (await device.send('/sync/pull', { entity: 'daraei' })).data.changes,
  };
}

test('a type of one’s own has the prices that were stated, and nobody else sees it', async () => {
  const home = await household('09121110071');
  at(day(0));
  const id = await home.addType(2_000_000);
  at(day(3));
  await home.setPrice(id, 2_200_000);
  const { myTypes } = await home.board();
  expect(myTypes).toEqual([
    expect.objectContaining({
      id,
      name: 'سهم کارگاه',
      isPublic: false,
      currentPriceCurrencyId: rialCurrencyId,
      currentPrice: 2_200_000,
      prevPrice24h: 2_000_000,
      change24hPct: 10,
      lastFetchedAt: day(3).toISOString(),
    }),
  ]);
  // Thirty days are asked for, but the past starts with the first price: days 0 to 2 repeat
  // 2,000,000 and day 3 has the new one.
  const { data: past } = await home.send(`/daraei/price-board/history/${id}?days=30`);
  expect(past.map(({ price }: { price: number }) => price)).toEqual([2e6, 2e6, 2e6, 2.2e6]);

  // Taking the price away on day 9 leaves the time of the last real price, day 3.
  at(day(9));
  await home.setPrice(id, null);
  const [unpriced] = (await home.board()).myTypes;
  expect(unpriced.currentPrice).toBeUndefined();
  expect(unpriced.lastFetchedAt).toBe(day(3).toISOString());

  const stranger = await household('09121110072');
  expect((await stranger.board()).myTypes).toEqual([]);
  expect((await stranger.setPrice(id, 1)).status).toBe(404);
  expect((await stranger.send('/daraei/type', { name: 'Car', unit: '1', category: 'ship' })).status).toBe(422);
});

test('what is owned of a deleted type moves to the one that replaces it, also when it comes late', async () => {
  const home = await household('09121110073');
  const [old, other] = [await home.addType(100), await home.addType(200)];
  await home.buy('first', old, '1', '10');
  // A type cannot replace itself; the refusal changes nothing, so the next call still finds the
  // type.
  expect((await home.send(`/daraei/type/delete-with-replace/${old}`, { replacementTypeId: old })).status).toBe(404);
  await home.send(`/daraei/type/delete-with-replace/${old}`, { replacementTypeId: other });
  // This purchase still names the deleted type, as from a device that was offline, and is stored
  // under the replacement.
  const { serverEntity } = await home.buy('second', old, '1', '10');
  expect(serverEntity).toMatchObject({ daraeiTypeId: other, daraeiType: { currentPrice: 200, name: 'سهم کارگاه' } });
  expect((await home.held()).map(({ data }: { data: Doc }) => data.daraeiTypeId)).toEqual([other, other]);

  await home.sell('sale', other, '1', '20');
  // Without a replacement, the purchases of the type are deleted with it, including what was
  // partly sold.
  await home.send(`/daraei/type/delete-with-replace/${other}`, { replacementTypeId: null });
  expect((await home.held()).map(({ data, deletedAt }: Doc) => Boolean(deletedAt ?? !data))).toEqual([true, true]);
  expect((await home.board()).myTypes).toEqual([]);
});

test('the reports tell what was held then at the prices of then', async () => {
  const home = await household('09121110074');
  at(day(-40));
  const id = await home.addType(100);
  await home.buy('old', id, '10', '90');
  at(day(1));
  await home.setPrice(id, 102);
  await home.buy('new', id, '5', '50');
  await home.buy('gift', id, '1', null);
  at(day(2));
  await home.setPrice(id, 150);
  await home.sell('sale', id, '8', '100');

  // The three points are days 0, 1 and 2. On day 0 there are 10 pieces at 100, bought for 90
  // tomans, which is 900 rials. On day 2 the cost is half of 900 and of 500, plus half a gift at
  // the new price of 150: 450 + 250 + 75 = 775.
  const { data: trend } = await home.send('/daraei/report/portfolio-trend?granularity=day&range=3');
  expect(trend).toEqual([
    expect.objectContaining({
      totalValue: 1000,
      totalCost: 900,
      unpaidValue: 0,
      periodChange: 0,
      currencyId: rialCurrencyId,
    }),
    // 16 × 102, of which the gift cost its 102; 500 and the gift were put in.
    expect.objectContaining({ totalValue: 1632, totalCost: 1502, unpaidValue: 102, periodChange: 30 }),
    // Half is left, of the gift too; 1,000 were taken out.
    expect.objectContaining({ totalValue: 1200, totalCost: 775, unpaidValue: 75, periodChange: 568 }),
  ]);
  // Day -40 falls in month 7, where the history starts. Nothing happened in month 8, so it carries
  // the same worth on.
  const { data: months } = await home.send('/daraei/report/portfolio-history');
  expect(months).toMatchObject([
    { shamsiYear: 1405, shamsiMonth: 7, totalValue: 1000 },
    { shamsiYear: 1405, shamsiMonth: 8, totalValue: 1000, totalCost: 900 },
    { shamsiYear: 1405, shamsiMonth: 9, totalValue: 1200, totalCost: 775 },
  ]);
  // With no range given, weeks default to 12, which reach back beyond the first purchase. The
  // changes must therefore add up to the whole gain, 698, however the weeks divide it.
  const { data: weeks } = await home.send('/daraei/report/portfolio-trend?granularity=week');
  expect(weeks).toHaveLength(12);
  expect(weeks.reduce((sum: number, { periodChange }: { periodChange: number }) => sum + periodChange, 0)).toBe(
    // What is there and came in, less what went out and the worth of the gift.
    1200 + 1000 - 900 - 500 - 102,
  );
});
