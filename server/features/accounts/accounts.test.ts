/*
 * Drives a started server through its sync and balance routes and checks which balance an account
 * ends up with. One world serves all tests, while beforeEach asks for a device under a new number
 * and gives it an account 'card' that opens with 1000, so each test counts from the same sum. The
 * helpers spend and adjust change the books, and card and balance pull the account back as a
 * device receives it. Two tests also write to the database directly, to set up stored values that
 * the server then has to keep or work out again.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { priceAt } from '#server/features/market/prices.ts';
import { dollarCurrencyId } from '#server/given/household.ts';
import { startServer } from '#server/testing.ts';
import { bookForgotten } from './rebooking.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

let device: Awaited<ReturnType<typeof world.device>>;
let mobile = 9121110080;
// The number is raised before use, so no two of these devices share one. As a number it can't hold
// its leading zero, which the template puts back.
beforeEach(async () => {
  device = await world.device(`0${++mobile}`);
  await device.push('create', 'hesab-banki', 'card', { name: 'Card', mojodiAvaliye: '1000' });
});

/**
 * Takes a single digit only, because the zero before it is fixed. Full UTC moments sort correctly
 * as texts, which is how the movements are compared with the date of a correction.
 */
const day = (number: number) => `2026-03-0${number}T12:00:00.000Z`;
const spend = (id: string, mablagh: string, tarikh: string) =>
  device.push('create', 'transaction', id, { mablagh, tarikh, hesabBankiId: 'card', transactionType: 'hazine' });
const adjust = (body: object, id = 'card') => device.send(`/hesab-banki/adjust-balance/${id}`, body);
const card = async () =>
  (await device.send('/sync/pull', { entity: 'hesab-banki' })).data.changes.find(({ id }: any) => id === 'card').data;
const balance = async () => (await card()).mojodi;

test('a corrected balance holds what was spent up to its day, and can be taken back', async () => {
  await spend('before', '100', day(1));
  await spend('after', '20', day(3));
  expect(await balance()).toBe('880');

  // 5000 is what lay there on day 2, so of the two expenses only the 20 of day 3 still comes off:
  // 4980. The 100 of day 1 counts as already contained.
  expect((await adjust({ targetBalance: 5000, tarikh: day(2) })).status).toBe(200);
  expect(await card()).toMatchObject({ mojodi: '4980', mojodiEslahTarikh: day(2) });
  // Day 1 lies before the correction, so the 7 changes nothing for now, while the 30 of day 4
  // does: 4980 - 30 = 4950.
  await spend('forgotten', '7', day(1));
  await spend('new', '30', day(4));
  expect(await balance()).toBe('4950');

  // The correction is the newer word on what the account holds.
  await device.push('update', 'hesab-banki', 'card', { mojodiAvaliye: '9000' });
  expect(await balance()).toBe('4950');
  await device.push('update', 'hesab-banki', 'card', { mojodiAvaliye: '1000' });

  // What happened in between stays.
  await adjust({ targetBalance: 880 });
  // Without a date the target of 880 is not used; the call only removes the correction. The
  // opening balance then counts again with all four expenses: 1000 - 100 - 20 - 7 - 30 = 843.
  expect(await balance()).toBe('843');
  expect(await card()).not.toHaveProperty('mojodiEslahTarikh');
});

test('two corrections to the same balance are taken back one by one', async () => {
  await adjust({ targetBalance: 5000, tarikh: day(2) });
  await adjust({ targetBalance: 5000, tarikh: day(2) });
  // Removes the second correction only, so the first still says 5000. Had both gone, 1000 would
  // show here already.
  await adjust({ targetBalance: 5000 });
  expect(await balance()).toBe('5000');
  await adjust({ targetBalance: 1000 });
  expect(await balance()).toBe('1000');
});

test('what was spent before the day of the opening balance is in it', async () => {
  await spend('before', '100', day(1));
  await spend('after', '20', day(3));
  // The opening 1000 now holds from day 2 on, so the 100 of day 1 is part of it and only the 20
  // comes off.
  await device.push('update', 'hesab-banki', 'card', { mojodiAvaliyeTarikh: day(2) });
  expect(await balance()).toBe('980');
});

test('dollars count at the rate of their own day, which stays whatever else is edited', async () => {
  const worth = (mablagh: number, tarikh: string) =>
    Math.round(mablagh * priceAt('usd_market', Date.parse(tarikh))!).toString();
  const spent = { mablagh: '12.50', currencyId: dollarCurrencyId, tarikh: day(1), hesabBankiId: 'card' };
  // The device claims a worth of 1 rial, which the server must replace with the one from the rate
  // of day 1.
  const { serverEntity } = await device.push('create', 'transaction', 'book', { ...spent, rialMablagh: '1' });
  expect(serverEntity.rialMablagh).toBe(worth(12.5, day(1)));
  expect(await balance()).toBe(String(1000 - serverEntity.rialMablagh));

  // Plants a worth of 300 in the stored record. Editing the description must keep it, and the new
  // booking then gives 1000 - 300 = 700.
  world.server.db.sql.run`UPDATE record SET doc = json_set(doc, '$.rialMablagh', '300') WHERE id = 'book'`;
  await device.push('update', 'transaction', 'book', { description: 'Book' });
  expect(await balance()).toBe('700');
  // Amount and day decide the worth, so changing them replaces the planted 300 with 20 dollars at
  // the rate of day 3.
  await device.push('update', 'transaction', 'book', { mablagh: '20', tarikh: day(3) });
  expect(await balance()).toBe(String(1000 - Number(worth(20, day(3)))));

  // With no rate for the currency the transaction moves nothing, and the opening balance is left.
  await device.push('update', 'transaction', 'book', { currencyId: 'shells' });
  expect(await balance()).toBe('1000');
});

test('a file whose movements were forgotten has them again at the next start', async () => {
  const { sql } = world.server.db;
  const { serverEntity } = await device.push('create', 'transaction', 'book', {
    mablagh: '2',
    currencyId: dollarCurrencyId,
    tarikh: day(1),
    hesabBankiId: 'card',
  });
  sql.run`UPDATE record SET doc = json_remove(doc, '$.rialMablagh') WHERE id = 'book'`;
  sql.run`UPDATE record SET doc = json_set(doc, '$.mojodi', '998') WHERE id = 'card'`;
  // The table has to be empty, since bookForgotten returns at once if it finds a single movement.
  // It then refreshes the transactions before the accounts, so the worth removed above is back
  // when the balance is summed.
  sql.run`DELETE FROM movement`;
  bookForgotten(world.server.db);
  expect(await balance()).toBe(String(1000 - serverEntity.rialMablagh));
});

test('refuses what is no balance, and accounts of others', async () => {
  expect((await adjust({ targetBalance: 'much' })).status).toBe(422);
  expect((await adjust({ targetBalance: 5, tarikh: 'yesterday' })).status).toBe(422);
  expect((await adjust({ targetBalance: 5 }, 'unknown')).status).toBe(404);
  const stranger = await world.device('09121110099');
  expect((await stranger.send('/hesab-banki/adjust-balance/card', { targetBalance: 5 })).status).toBe(404);
  // The refusals come before anything is written, so the opening balance is untouched.
  expect(await balance()).toBe('1000');
});

test('a balance that the bank reported moves nothing', async () => {
  const report = { accountId: 'card', balanceRial: 77, at: day(2), source: 'sms' };
  expect((await device.send('/hesab-banki/reported-balance', report)).status).toBe(200);
  expect(await balance()).toBe('1000');
});

test('an account stays as long as transactions move it, whichever device made them', async () => {
  await spend('elsewhere', '100', day(1));
  const remove = () => device.push('delete', 'hesab-banki', 'card');
  expect(await remove()).toMatchObject({ status: 'conflict', current: { name: 'Card', mojodi: '900' } });
  await device.push('delete', 'transaction', 'elsewhere');
  expect((await remove()).status).toBe('applied');
  // The account was deleted just before. Booking an expense on it brings it back with its opening
  // balance: 1000 - 30 = 970.
  expect((await spend('late', '30', day(2))).sideEffects['hesab-banki']).toMatchObject([{ id: 'card', mojodi: '970' }]);
});
