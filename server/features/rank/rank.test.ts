/*
 * Asks a running server for the rank and the report card, as a device would, after sending it
 * records. All tests share one server that is started before the first and closed after the last,
 * so each signs in with a mobile number of its own to keep its records apart. Times are counted
 * back from now, which lets the tests hold on whatever day they run.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { tomanCurrencyId } from '#core/model/money.ts';
import { notify } from '#server/api/notifications.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

const day = 86_400_000;
/**
 * Days before now; a negative number lies ahead, so `at(-20)` is in twenty days.
 */
const at = (ago: number) => new Date(Date.now() - ago * day).toISOString();

test('a household that has only come stands at the beginning, and is told how to go on', async () => {
  const device = await world.device('09121120001');
  // The order matters: the profile has no rank until `/rank` has been asked once, since that is
  // what works it out and keeps it. The same question at the end finds it.
  expect((await device.send('/profile')).data.rank).toBeUndefined();
  const { data } = await device.send('/rank');
  expect(data).toMatchObject({
    visible: true,
    rank: 'sarbaz',
    points: 0,
    nextRank: 'asb',
    pointsToNext: 60,
    why: { top: [] },
  });
  // There is no goal yet, so one has to be made before anything can be put into it.
  expect(data.plan.actions).toContainEqual(expect.objectContaining({ source: 'goal_deposit', kind: 'setup' }));
  expect(data).not.toHaveProperty('dropRisk');
  expect((await device.send('/profile')).data.rank).toEqual({ visible: true, key: 'sarbaz' });
});

test('the report card counts what happened in its time, and nothing else', async () => {
  const mobile = '09121120002';
  const device = await world.device(mobile);
  // The card from so many days ago until so many days ago.
  const card = async (from: number, to: number) =>
    (await device.send(`/telemetry/karnameh?from=${at(from)}&to=${at(to)}`)).data.value;
  expect(await card(10, 0)).toEqual({ lines: [], minutesSaved: 0, realisedSavingRial: 0, summary: '' });

  const money = { mablagh: '50000', currencyId: tomanCurrencyId, transactionType: 'hazine', includeInReport: true };
  const spend = (id: string, ago: number, more = {}) =>
    device.push('create', 'transaction', id, { ...money, tarikh: at(ago), ...more });
  // These three are the ones counted as recorded by themselves. The one by hand has no source, and
  // the one of twenty days ago lies before the ten days asked for.
  for (const id of ['a', 'b', 'c']) await spend(id, 2, { source: 'sms' });
  await spend('by hand', 2);
  await spend('earlier', 20, { source: 'sms' });
  const rent = {
    title: 'rent',
    interval: 'mahane',
    intervalCount: 1,
    startDate: at(40),
    nextRunAt: at(-20),
    active: true,
  };
  await device.push('create', 'recurring-transaction', 'rent', { ...money, ...rent });
  // Paid on the day it was due, which is still in time; the next was due two days before it was
  // paid.
  await spend('in time', 3, { recurringTransactionId: 'rent', recurringDueAt: at(3) });
  await spend('late', 3, { recurringTransactionId: 'rent', recurringDueAt: at(5) });
  const owner = findPersonByMobile(world.server.db, mobile)!.id;
  // Both reminders were sent two days ago. One due date is tomorrow, the other was already past by
  // then, so only one counts as early.
  for (const dueDate of [at(-1), at(4)]) {
    const news = { event: 'aghsat.due', title: 'Loan', message: '', payload: { dueDate } } as const;
    notify(world.server, owner, news, { at: new Date(Date.now() - 2 * day) });
  }

  // One installment, paid in three parts.
  const terms = { teadadAghsat: 1, mablahgEachAghsat: '900', tarikhAvalinSarresid: at(1) };
  const loan = { title: 'loan', aghsatType: 'banki', mablaghKol: '900', aghsatBanki: terms };
  await device.push('create', 'aghsat', 'loan', { ...loan, currencyId: tomanCurrencyId });
  // The parts add up to the whole loan. The first lies outside the ten days, but the last, three
  // days ago, settles the installment before it was due yesterday. That gives one due in time,
  // next to the recurring one, and one loan paid off.
  for (const ago of [12, 4, 3])
    await device.send('/aghsat/pardakht/loan', { itemId: `${ago}`, mablagh: '300', tarikhPardakht: at(ago) });

  const { lines, minutesSaved, summary } = await card(10, 0);
  expect(lines.map(({ code, count }: Record<string, unknown>) => [code, count])).toEqual([
    ['auto_recorded', 3],
    ['early_alert', 1],
    ['due_on_time', 2],
    ['loan_paid_off', 1],
  ]);
  expect([minutesSaved, summary]).toEqual([2, '3 transactions recorded from bank SMS, 1 due date reminded early']);
  // Bounds that are no dates are refused, not answered with an empty card.
  expect((await device.send('/telemetry/karnameh?from=x&to=y')).status).toBe(422);
});

test('an account that holds what the bank says gives points; one that does not can still earn them', async () => {
  const device = await world.device('09121120009');
  // Reports a balance, then gives the number of sources that brought points and what the step of
  // reconciling would bring, if it is offered.
  const sources = async (balanceRial: number) => {
    const report = { accountId: 'card', balanceRial: String(balanceRial), at: at(0), source: 'sms' };
    await device.send('/hesab-banki/reported-balance', report);
    const { why, plan } = (await device.send('/rank')).data;
    const steps: { source: string; points: number }[] = plan.actions;
    return [why.top.length, steps.find(({ source }) => source === 'clean_reconciliation')?.points];
  };
  await device.push('create', 'hesab-banki', 'card', { name: 'Card', mojodiAvaliye: '50000000' });
  // The account starts with just this sum, so the report agrees: one source has points, and there
  // is no step left to take.
  expect(await sources(50_000_000)).toEqual([1, undefined]);
  // The new report differs by ten million. The points of the earlier one are gone, and the step
  // now offers the five points of one account.
  expect(await sources(40_000_000)).toEqual([0, 5]);
});
