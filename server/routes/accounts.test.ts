/*
 * Runs a real server once for all tests and checks how an account's balance follows from its
 * opening amount, its transactions and manual corrections. Each test starts with a new person who
 * owns the account 'card' with 1000. Changes go in through the device's sync pushes or the adjust
 * route, and the balance is read back by a sync pull, as a device would see it.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { startServer } from '../testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

let device: Awaited<ReturnType<typeof world.device>>;
/**
 * Kept without its leading zero, which the template adds: the first test signs in as 09121110081.
 * Counting up keeps one test's records away from the next, since all share one server.
 */
let mobile = 9121110080;
beforeEach(async () => {
  device = await world.device(`0${++mobile}`);
  await device.push('create', 'hesab-banki', 'card', { name: 'Card', mojodiAvaliye: '1000' });
});

/**
 * The zero is part of the template, so this holds for days 1 to 9.
 */
const day = (number: number) => `2026-03-0${number}T12:00:00.000Z`;
const spend = (id: string, mablagh: string, tarikh: string) =>
  device.push('create', 'transaction', id, { mablagh, tarikh, hesabBankiId: 'card', transactionType: 'hazine' });
const adjust = (body: object, id = 'card') => device.send(`/hesab-banki/adjust-balance/${id}`, body);
const balance = async () =>
  (await device.send('/sync/pull', { entity: 'hesab-banki' })).data.changes.find(({ id }: any) => id === 'card').data
    .mojodi;

test('a corrected balance holds what was spent up to its day, and can be taken back', async () => {
  await spend('before', '100', day(1));
  await spend('after', '20', day(3));
  expect(await balance()).toBe('880');

  // The correction fixes the end of day 2 at 5000. Only the 20 spent on day 3 still counts: 4980.
  // The 7 added later for day 1 is already covered, while the 30 of day 4 leads to 4950.
  expect((await adjust({ targetBalance: 5000, tarikh: day(2) })).status).toBe(200);
  expect(await balance()).toBe('4980');
  await spend('forgotten', '7', day(1));
  await spend('new', '30', day(4));
  expect(await balance()).toBe('4950');

  // The correction is the newer word on what the account holds.
  await device.push('update', 'hesab-banki', 'card', { mojodiAvaliye: '9000' });
  expect(await balance()).toBe('4950');
  await device.push('update', 'hesab-banki', 'card', { mojodiAvaliye: '1000' });

  // What happened in between stays.
  await adjust({ targetBalance: 880 });
  // 880 was the balance before the correction, so this takes it back: 1000 less 100, 20, 7 and 30
  // is 843.
  expect(await balance()).toBe('843');
});

test('refuses what is no balance, and accounts of others', async () => {
  expect((await adjust({ targetBalance: 'much' })).status).toBe(422);
  expect((await adjust({ targetBalance: 5, tarikh: 'yesterday' })).status).toBe(422);
  expect((await adjust({ targetBalance: 5 }, 'unknown')).status).toBe(404);
  const stranger = await world.device('09121110099');
  expect((await stranger.send('/hesab-banki/adjust-balance/card', { targetBalance: 5 })).status).toBe(404);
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
  // The deleted account still comes back as a side effect, with 1000 - 30 = 970.
  expect((await spend('late', '30', day(2))).sideEffects['hesab-banki']).toMatchObject([{ id: 'card', mojodi: '970' }]);
});
