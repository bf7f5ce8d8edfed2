/*
 * Asks the server for the fee of a card transfer in tomans, rials and dollars, and compares the
 * answers after bringing them to one currency. The rate for dollars is taken from the server's own
 * database, so the test needs no fixed rate.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { everybody, listRecords } from '#server/store/records.ts';
import { startServer } from '#server/testing.ts';
import { ratesAt } from './rates.ts';

let world: Awaited<ReturnType<typeof startServer>>;
let device: Awaited<ReturnType<typeof world.device>>;
beforeAll(async () => {
  world = await startServer();
  device = await world.device('09121110081');
});
afterAll(() => world.app.close());

// 3,000,000 tomans are 30,000,000 rials, and the fee of 1,540 tomans is 15,400 rials: amount and
// fee both grow tenfold.
test('a transfer costs the same in whichever currency it is asked about', async () => {
  const { db } = world.server;
  const dollar = listRecords(db, everybody, 'currency').find(({ doc }) => doc.name === 'دلار آمریکا')!.id;
  const feeOf = async (amount: number, currencyId: string) =>
    (await device.send(`/transaction/karmozd?mablagh=${amount}&ravesh=card&currencyId=${currencyId}`)).data.karmozd;
  expect(await feeOf(3_000_000, tomanCurrencyId)).toBe(1540);
  expect(await feeOf(30_000_000, rialCurrencyId)).toBe(15_400);
  // The dollar amount is turned into rials, its fee is asked in rials, and 1000 / rials brings
  // that fee back to dollars. A currency nobody knows gives null instead of a fee.
  const fee = await feeOf(1000, dollar);
  const rials = ratesAt(db, Date.now()).inRials(1000, dollar)!;
  expect(fee).toBeCloseTo((1000 * (await feeOf(rials, rialCurrencyId))) / rials, 1);
  expect(await feeOf(1000, 'unknown')).toBeNull();
});
