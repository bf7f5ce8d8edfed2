/*
 * Exercises the analytics endpoints through a running test server, with an office device that
 * sends requests and checks the figures that come back. One world, started and settled before the
 * first test, is shared by all of them and closed at the end. The first test expects absolute
 * counts and so relies on the data as it was settled; the second adds records of its own and
 * therefore compares a reading before with one after. The last sends questions that the server has
 * to refuse.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { isoDateText } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { startServer } from '#server/testing.ts';
import { settleTen } from './testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
let staff: Awaited<ReturnType<typeof world.deviceAs>>;
beforeAll(async () => {
  world = await startServer();
  settleTen(world.server.db);
  staff = await world.deviceAs('09121110063', 'root');
});
afterAll(() => world.app.close());

const day = (ago: number) => isoDateText(Date.now() - ago * 86_400_000);
/**
 * Both ends are counted, so six days ago up to today makes the seven days expected below.
 */
const week = () => `from=${day(6)}&to=${day(0)}&grain=day`;
const report = async (name: string) => (await staff.send(`/analytics/${name}?${week()}`)).data;

test('the office reads what the server counted of everybody', async () => {
  const { window, totalUsers, newUsers, activeUsers, retention, activationRate } = await report('overview');
  // Rounded shares of few people: 67 is two of three who came early, 33 is one of the three new
  // users.
  expect([totalUsers, newUsers, activeUsers, retention, activationRate].map(({ value }) => Math.round(value))).toEqual([
    10, 3, 5, 67, 33,
  ]);
  expect(window).toMatchObject({ days: 7, sufficient: true, prevTo: day(7) });
  const { segments } = (await staff.send('/analytics/strategy')).data;
  expect(segments.map(({ key, users }: any) => [key, users])).toEqual([
    ['never_used', 2],
    ['no_aha', 8],
    ['churned', 0],
    ['dormant', 0],
    ['light', 0],
    ['healthy', 0],
  ]);
});

test('what somebody records counts at once and for good, and their money as in their own report', async () => {
  const home = await world.device('09121110061');
  const before = await report('activity');
  const buy = (id: string, mablagh: string, more = {}) =>
    home.push('create', 'transaction', id, {
      mablagh,
      currencyId: tomanCurrencyId,
      transactionType: 'hazine',
      tarikh: new Date().toISOString(),
      includeInReport: true,
      ...more,
    });
  await buy('bread', '45000');
  await buy('moved', '900000', { transactionType: 'enteghal' });
  await buy('taxi', '80000');
  await home.push('delete', 'transaction', 'taxi');
  await home.send('/dong', { title: 'Trip' });
  const after = await report('activity');
  // 45,000 toman are 450,000 rials; neither the transfer nor the deleted taxi adds to the
  // expenses.
  expect(after.expenseRial.value - before.expenseRial.value).toBe(450_000);
  // Here the transfer and the deleted taxi do count, beside the bread.
  expect(after.transactions.value - before.transactions.value).toBe(3);
  const { features } = await report('features');
  const usersOf = (area: string) => features.find(({ feature }: any) => feature === area).users.value;
  expect([usersOf('dong'), usersOf('category'), usersOf('bank_account')]).toEqual([1, 0, 0]);
});

test('a question without an answer is refused in words', async () => {
  const wrong = [
    `/analytics/overview?from=${day(0)}&to=${day(3)}&grain=day`,
    `/analytics/growth?from=${day(3)}&to=${day(0)}&grain=hour`,
    '/analytics/overview',
    '/analytics/retention?cohort=year',
    '/admin/analytics/north-star?days=0',
  ];
  for (const path of wrong) expect((await staff.send(path)).status, path).toBe(422);
});
