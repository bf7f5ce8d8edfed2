/*
 * Runs installment plans through a real test server: a device pushes records and sends payments,
 * and the tests read back the plan, its transactions and the account's balance. All tests share
 * one server, but each gets a new person with one account, so the fixed ids 'plan', 'card' and
 * 'p1' do not collide. Plans count in toman and the balance in rials, so 1,000,000 paid moves the
 * account by 10,000,000. Most tests send payments in a deliberate order, because repeats,
 * deletions and late arrivals are what they check.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { addJalaliMonths, toJalali } from '#core/model/jalali.ts';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { dollarCurrencyId } from '#server/given/household.ts';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

let device: Awaited<ReturnType<typeof world.device>>;
/**
 * Raised before each use, so no two tests share a person. It must stay below the fixed number of
 * the stranger in the last test.
 */
let mobile = 9121110170;
beforeEach(async () => {
  device = await world.device(`0${++mobile}`);
  // Every balance in these tests starts from these 50,000,000 rials.
  await device.push('create', 'hesab-banki', 'card', { name: 'Card', mojodiAvaliye: '50000000' });
});

const today = new Date().toISOString();
/**
 * A negative count reaches into the future: monthsAgo(-1) is one month from today.
 */
const monthsAgo = (months: number) => addJalaliMonths(today, -months).toISOString();
/**
 * Ten installments of 1,000,000 make up the loan's 10,000,000, and the first fell due a month ago.
 */
const terms = { teadadAghsat: 10, mablahgEachAghsat: '1000000', tarikhAvalinSarresid: monthsAgo(1) };
const loan = {
  title: 'Loan',
  aghsatType: 'banki',
  mablaghKol: '10000000',
  currencyId: tomanCurrencyId,
  hesabBankiId: 'card',
  aghsatBanki: terms,
};
/**
 * Names no account, so its payments move the balance only where a test adds one.
 */
const fridge = {
  title: 'Fridge',
  aghsatType: 'shakhs',
  mablaghKol: '30000000',
  currencyId: tomanCurrencyId,
  aghsatShakhs: { reminderDate: today, mablaghMahane: '3000000', ruzSarresid: toJalali(today).day },
};

/**
 * Answers with the result of the push, from which some tests take serverEntity.
 */
const add = (doc: object = loan) => device.push('create', 'aghsat', 'plan', doc);
/**
 * What stands in more comes last and so replaces the defaults, which is how the refused payments
 * get their bad amount or day.
 */
const pay = (itemId: string, toman: number, more: object = {}, headers = {}) =>
  device.send('/aghsat/pardakht/plan', { itemId, mablagh: String(toman), tarikhPardakht: today, ...more }, headers);
const takeBack = (id: string) => device.send(`/aghsat/items/delete/${id}`, {});
const plan = async () => (await device.send('/aghsat/plan?preloads=aghsatBanki,items')).data;
/**
 * Deleted records are pulled too, marked with deletedAt, which is why expenses filters them out.
 */
const changesOf = async (entity: string) => (await device.send('/sync/pull', { entity })).data.changes;
const expenses = async () => (await changesOf('transaction')).filter(({ deletedAt }: any) => !deletedAt);
const balance = async () => (await changesOf('hesab-banki')).find(({ id }: any) => id === 'card').data.mojodi;
const itemsOf = async () => (await plan()).items.map(({ mablagh, status }: any) => `${mablagh} ${status}`);

test('a recorded expense pays one installment, whichever phone says so, and stays when that is taken back', async () => {
  await add();
  await device.push('create', 'transaction', 'debit', { mablagh: '1000000', transactionType: 'hazine', tarikh: today });
  const known = { settles: true, sabtTarakonesh: false, transactionId: 'debit' };
  await pay('p1', 1_000_000, known);
  // Ignored without an error, because 'debit' already pays an installment through p1.
  await pay('p2', 1_000_000, known);
  expect(await plan()).toMatchObject({ items: [{ transactions: [{ id: 'p1', transactionId: 'debit' }] }] });
  expect(await itemsOf()).toEqual(['1000000 paid']);
  // The payment was only linked with the expense. No transaction has the id p1, so none is
  // deleted.
  await takeBack('p1');
  expect(await expenses()).toHaveLength(1);
  // Taking p1 back freed 'debit', so it can pay an installment again.
  await pay('p3', 1_000_000, known);
  expect(await itemsOf()).toEqual(['1000000 paid']);
  await device.push('delete', 'transaction', 'debit');
  expect(await itemsOf()).toEqual([]);
  // Another phone says so before it has heard of that.
  await pay('p4', 1_000_000, known);
  // The deleted expense is still stored as deleted, and a payment that leans on it changes
  // nothing.
  expect(await itemsOf()).toEqual([]);
});

test('payments go on while their plan is deleted, and it comes back with them', async () => {
  await add();
  for (const id of ['p1', 'p2']) await pay(id, 1_000_000, { sabtTarakonesh: true });
  await device.push('delete', 'aghsat', 'plan');
  // Payments are looked up in deleted plans as well, so this is no 404.
  expect((await takeBack('p2')).status).toBe(200);
  expect(await expenses()).toMatchObject([{ id: 'p1' }]);
  await pay('p3', 1_000_000, { sabtTarakonesh: true });
  // The same id revives the stored plan with p1 and p3, where a new plan would start empty.
  await add();
  expect(await itemsOf()).toEqual(['1000000 paid', '1000000 paid']);
  expect(await expenses()).toHaveLength(2);
});

test('a payment is booked once, whatever became of its answer, and taken back with its expense', async () => {
  await add();
  const opId = { 'x-op-id': 'op-1' };
  expect(await pay('p1', 1_000_000, { sabtTarakonesh: true }, opId)).toMatchObject({ status: 200, data: {} });
  await pay('p1', 1_000_000, { sabtTarakonesh: true }, opId);
  // Without the operation id, only the payment's own id shows that this is a repeat.
  await pay('p1', 1_000_000, { sabtTarakonesh: true });
  expect(await plan()).toMatchObject({ tedadAghsatPardakhtShode: 1, mablaghPardakhtShode: '1000000' });
  expect(await expenses()).toMatchObject([{ id: 'p1', data: { mablagh: '1000000', description: 'Loan' } }]);
  expect(await balance()).toBe('40000000');

  expect((await takeBack('p1')).status).toBe(200);
  expect((await takeBack('p1')).status).toBe(404);
  expect(await plan()).toMatchObject({ tedadAghsatPardakhtShode: 0, mablaghPardakhtShode: '0', items: [] });
  expect(await expenses()).toEqual([]);
  expect(await balance()).toBe('50000000');
});

test('of one installment that two phones paid without knowing of each other the second waits for a word', async () => {
  await add();
  // The second argument is how much the phone believed to be paid when the person wrote the
  // payment down.
  const paying = (id: string, seen: number, more?: object) =>
    pay(id, 1_000_000, { mablaghPardakhtShode: seen, ...more });
  await paying('hers', 0);
  // A phone without a network paid this one, too, and then the next.
  expect(await paying('his', 0)).toMatchObject({ status: 409, present: {} });
  // This phone counted its own first payment, so the 1,000,000 that it saw agrees with the server,
  // though that sum came from hers.
  expect((await paying('next', 1_000_000)).status).toBe(200);
  expect(await itemsOf()).toHaveLength(2);
  expect((await paying('his', 0, { insists: true })).status).toBe(200);
  expect(await itemsOf()).toHaveLength(3);
  // Another amount is another payment.
  expect((await pay('part', 300_000, { mablaghPardakhtShode: 0 })).status).toBe(200);
});

test('of two part payments, the second taken back leaves the first', async () => {
  await add();
  await pay('p1', 300_000);
  await pay('p2', 200_000);
  // Both parts fill the same installment: 300,000 + 200,000 of 1,000,000.
  expect(await itemsOf()).toEqual(['500000 pending']);
  await takeBack('p2');
  expect(await itemsOf()).toEqual(['300000 pending']);
  // 300,000 + 699,900 is 100 short of the installment; settles closes it all the same.
  await pay('p3', 699_900, { settles: true });
  expect(await itemsOf()).toEqual(['999900 paid']);
});

test('the plan says whether a payment is an expense, unless the payment does', async () => {
  await add({ ...loan, syncTransaction: true });
  // Null leaves the choice to the plan, which says yes; the false of the next payment overrules
  // it.
  await pay('p1', 5, { sabtTarakonesh: null, description: 'note' });
  await pay('p2', 5, { sabtTarakonesh: false });
  expect(await expenses()).toMatchObject([{ id: 'p1', data: { hesabBankiId: 'card', description: 'note' } }]);
});

test('what was paid before the loan was entered counts in reports and moves no account', async () => {
  // Two installments count as paid on entry. Their transactions name no account, so the balance
  // stays at 50,000,000.
  await add({ ...loan, syncTransaction: true, aghsatBanki: { ...terms, paidInstallmentsCount: 2 } });
  expect(await plan()).toMatchObject({ tedadAghsatPardakhtShode: 2, mablaghPardakhtShode: '2000000' });
  expect(await expenses()).toHaveLength(2);
  expect(await balance()).toBe('50000000');
  // An edit says nothing about them, and restores none that were taken back.
  const [first, second] = (await plan()).items;
  for (const { id } of [second, first]) await takeBack(id);
  // The count of 2 is sent again, but it makes payments only for a plan the server has not held
  // before. An empty list of items still marks this one as held.
  await device.push('update', 'aghsat', 'plan', { ...loan, aghsatBanki: { ...terms, paidInstallmentsCount: 2 } });
  expect((await plan()).items).toEqual([]);
  expect(await expenses()).toEqual([]);
});

test('principal and rate survive an edit, and the next due date follows the terms', async () => {
  await add({ ...loan, aghsatBanki: { ...terms, mablaghVam: '9000000', soodDarsad: '23' } });
  await pay('p1', 1_000_000);
  // The first due date moves from a month ago to today. With one installment paid, the next is due
  // a month from now.
  const later = { ...terms, tarikhAvalinSarresid: monthsAgo(0), mablaghVam: '9000000', soodDarsad: '23' };
  const edit = await device.push('update', 'aghsat', 'plan', { ...loan, title: 'Car', aghsatBanki: later });
  expect(edit.serverEntity.aghsatBanki).toMatchObject({ mablaghVam: '9000000', soodDarsad: '23' });
  expect(toJalali(edit.serverEntity.aghsatBanki.tarikhNextAghsat)).toEqual(toJalali(monthsAgo(-1)));
  expect((await device.push('update', 'aghsat', 'plan', fridge)).serverEntity).not.toHaveProperty('aghsatBanki');
});

test('a payment is no edit against which that of another phone would lose', async () => {
  const { serverEntity } = await add();
  await pay('p1', 1_000_000);
  // The version from before the payment. The edit would count as outdated if the payment had made
  // a new one.
  const more = { baseVersion: serverEntity.updatedAt };
  expect(await device.push('update', 'aghsat', 'plan', { title: 'Mine' }, more)).toMatchObject({ status: 'applied' });
  expect(await plan()).toMatchObject({ title: 'Mine', tedadAghsatPardakhtShode: 1 });
});

test('the due date of a purchase moves once, whether its edit or its payment arrives first', async () => {
  await add(fridge);
  const dueMonth = async () => toJalali((await plan()).aghsatShakhs.reminderDate);
  // The phone paid, which moved the date there, and then gave the purchase another name.
  const edited = { ...fridge.aghsatShakhs, reminderDate: monthsAgo(-1), mablaghPardakhtShode: '3000000' };
  // The phone's date already includes 3,000,000 paid, of which the server knows nothing yet, so
  // the server moves the date back by that one month.
  await device.push('update', 'aghsat', 'plan', { ...fridge, title: 'New fridge', aghsatShakhs: edited });
  expect(await dueMonth()).toEqual(toJalali(today));
  await pay('p1', 3_000_000);
  expect(await dueMonth()).toEqual(toJalali(monthsAgo(-1)));
  // Now both sides count 3,000,000 as paid, so the same edit leaves the date where it is.
  await device.push('update', 'aghsat', 'plan', { ...fridge, aghsatShakhs: edited });
  expect(await dueMonth()).toEqual(toJalali(monthsAgo(-1)));
  await takeBack('p1');
  expect(await dueMonth()).toEqual(toJalali(today));
});

test('a purchase that turns round or counts in another currency takes along the money that its payments made', async () => {
  await device.push('create', 'transaction', 'debit', { mablagh: '5', transactionType: 'hazine', tarikh: today });
  await add({ ...fridge, hesabBankiId: 'card' });
  await pay('p1', 3_000_000, { sabtTarakonesh: true });
  // Linked with an expense that was there before, unlike p1, which makes its own.
  await pay('p2', 5, { sabtTarakonesh: false, transactionId: 'debit' });
  expect(await balance()).toBe('20000000');
  // The expense of 30,000,000 rials becomes income of the same size: from 20,000,000 back to
  // 50,000,000 and on to 80,000,000.
  await device.push('update', 'aghsat', 'plan', { jahat: 'talab' });
  expect(await balance()).toBe('80000000');
  // The number 3,000,000 stays and now means rials, so the income adds only 3,000,000 to the
  // opening 50,000,000.
  await device.push('update', 'aghsat', 'plan', { currencyId: rialCurrencyId });
  expect(await balance()).toBe('53000000');
  expect((await expenses()).find(({ id }: any) => id === 'debit').data.transactionType).toBe('hazine');
});

test('a payment follows the transaction that it made: corrected, and deleted', async () => {
  await add();
  await pay('p1', 1_000_000, { sabtTarakonesh: true });
  await pay('p2', 1_000_000, { sabtTarakonesh: true });
  // The transaction that a payment makes carries the payment's id, so p1 names both.
  const correct = (mablagh: string) => device.push('update', 'transaction', 'p1', { mablagh });
  // 1,000 more is within the slack, so the installment stays paid at the new amount.
  await correct('1001000');
  // Sorted, because a correction takes the payment out and puts it in again, which may change the
  // order.
  expect((await itemsOf()).toSorted()).toEqual(['1000000 paid', '1001000 paid']);
  // Too far from the amount paid before to be the same installment in full, so it turns pending.
  await correct('400000');
  expect((await itemsOf()).toSorted()).toEqual(['1000000 paid', '400000 pending']);
  await device.push('delete', 'transaction', 'p2');
  expect(await itemsOf()).toEqual(['400000 pending']);
  // Only the corrected 400,000 toman are still spent, which is 4,000,000 rials.
  expect(await balance()).toBe('46000000');
});

test('money paid on a loan that was deleted meanwhile is spent all the same', async () => {
  await add();
  await device.push('delete', 'aghsat', 'plan');
  expect((await pay('p1', 1_000_000, { sabtTarakonesh: true })).status).toBe(200);
  // The account is charged although the plan is gone, since the money left it either way.
  expect(await balance()).toBe('40000000');
  expect((await device.send('/aghsat/plan')).status).toBe(404);
});

test('the reports count debts, in rials of the day', async () => {
  await add();
  await device.push('create', 'aghsat', 'owed', { ...fridge, jahat: 'talab' });
  await device.push('create', 'aghsat', 'abroad', { ...fridge, currencyId: dollarCurrencyId, mablaghKol: '100' });
  await pay('p1', 2_500_000);
  await device.send('/aghsat/pardakht/owed', { itemId: 'p2', mablagh: '7', tarikhPardakht: today });
  const [month] = (await device.send('/aghsat/report/monthly')).data;
  // The 2,500,000 toman spread over three installments, the last half paid. Spreading month into
  // the expectation leaves just these two fields to be checked; the payment on 'owed' is not
  // counted.
  expect(month).toEqual({ ...month, totalAmount: 25_000_000, itemCount: 3 });
  await device.send('/aghsat/pardakht/abroad', { itemId: 'p3', mablagh: '10', tarikhPardakht: today });
  // Only a lower bound, as the worth of ten dollars depends on the rate of the day.
  expect((await device.send('/aghsat/report/monthly')).data[0].totalAmount).toBeGreaterThan(25_000_000 + 100_000);

  const { data } = await device.send('/aghsat/report/summary');
  // The fridge here is 'abroad'; 'owed' has the same title but is money to receive.
  expect(data.map(({ title }: any) => title)).toEqual(['Loan', 'Fridge']);
  // A quarter of 10,000,000 is paid. Eight installments remain, not seven, because the third is
  // only half paid.
  expect(data[0]).toMatchObject({ mablaghMandeh: 7_500_000, darasadPishraft: 25, teadadKol: 10, teadadMandeh: 8 });
  expect((await device.send('/aghsat/report/summary?aghsatType=shakhs')).data).toHaveLength(1);
});

test.each([
  ['no amount', { mablagh: 'much' }, 422],
  ['nothing', { mablagh: '0' }, 422],
  ['more than all the money', { mablagh: '1e308' }, 422],
  ['no day', { tarikhPardakht: 'yesterday' }, 422],
])('refuses a payment of %s', async (_, more, status) => {
  await add();
  expect((await pay('p1', 5, more)).status).toBe(status);
  // The refusal must also leave no trace in the plan.
  expect((await plan()).items).toEqual([]);
});

test('plans of others are as if they were not there', async () => {
  await add();
  await pay('p1', 5);
  const stranger = await world.device('09121110199');
  const payment = { itemId: 'p2', mablagh: '5', tarikhPardakht: today };
  // Answered with 404, just like an id that does not exist, so a stranger cannot learn that the
  // plan is there.
  expect((await stranger.send('/aghsat/pardakht/plan', payment)).status).toBe(404);
  expect((await stranger.send('/aghsat/items/delete/p1', {})).status).toBe(404);
  expect((await stranger.send('/aghsat/plan')).status).toBe(404);
});
