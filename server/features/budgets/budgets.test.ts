/*
 * Drives the budget endpoints over a running server that all the tests share. Before each test a
 * new device signs in under a number of its own and gets a Food category with Bread below it, so
 * budgets from one test don't show in another. The helpers build a month range, post a cap and
 * read back a month's budgets. Months are counted from the current one, so no test depends on a
 * fixed date.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { ymOf } from '#core/model/budgets/year-month.ts';
import { addMonths, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { startServer } from '#server/testing.ts';

const month = yearMonthOf(Date.now());
const next = addMonths(month, 1);

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

let device: Awaited<ReturnType<typeof world.device>>;
/**
 * A number can't hold the leading zero, so it is put in front when the string is built. The
 * increment comes before use and gives every test another number.
 */
let mobile = 9121110090;
beforeEach(async () => {
  device = await world.device(`0${++mobile}`);
  await device.push('create', 'transaction-category', 'food', { name: 'Food' });
  await device.push('create', 'transaction-category', 'bread', { name: 'Bread', parentId: 'food' });
});

/**
 * Without an end month the two end fields are left out altogether, which the server reads as a
 * budget with no end.
 */
const between = (from: YearMonth, to?: YearMonth) => ({
  effectiveFromYear: from.year,
  effectiveFromMonth: from.month,
  ...(to && { effectiveToYear: to.year, effectiveToMonth: to.month }),
});
/**
 * The category id doubles as opId and so becomes the budget's id, which is why later requests can
 * address /food. Fields in more are spread last and override the defaults.
 */
const cap = (categoryId: string, amount: string, more: object = {}) =>
  device.send('/transaction-budget', {
    categoryId,
    currencyId: tomanCurrencyId,
    amount,
    isActive: true,
    opId: categoryId,
    ...between(month),
    ...more,
  });
const budgetsOf = async (of = month) =>
  (await device.send(`/transaction-budget?shamsiYear=${of.year}&shamsiMonth=${of.month}&paging=false`)).data;

test('a form that is sent again makes no second budget, and subcategories count', async () => {
  await cap('food', '1000000');
  await cap('food', '2000000');
  const tarikh = new Date().toISOString();
  const spent = { transactionType: 'hazine', tarikh };
  await device.push('create', 'transaction', 'a', { ...spent, categoryId: 'bread', mablagh: '300000' });
  const inToman = { currencyId: tomanCurrencyId, mablagh: '2000000' };
  await device.push('create', 'transaction', 'b', { ...spent, categoryId: 'food', ...inToman });
  // The first expense names no currency and counts in rials: 300,000 rials are 30,000 tomans. With
  // the 2,000,000 tomans on Food itself that makes 2,030,000, which is 30,000 over the second cap.
  expect(await budgetsOf()).toMatchObject([
    { budget: { id: 'food', amount: 2_000_000 }, spentAmount: 2_030_000, exceededAmount: 30_000, isExceeded: true },
  ]);
  expect(await budgetsOf(addMonths(month, -1))).toEqual([]);
});

test('a change from a month on leaves the earlier ones alone', async () => {
  await cap('food', '1000000');
  const { year: fromYear, month: fromMonth } = next;
  const body = { amount: '1200000', fromYear, fromMonth, isActive: false };
  expect(await device.send('/transaction-budget/food/schedule', body)).toMatchObject({ status: 200 });
  // The range shown with a budget is that of the whole plan, so a new cap in the middle doesn't
  // move it.
  const whole = { effectiveFromYm: ymOf(month), effectiveToYm: null };
  expect(await budgetsOf()).toMatchObject([{ budget: { amount: 1_000_000, isActive: true, ...whole } }]);
  expect(await budgetsOf(next)).toMatchObject([{ budget: { amount: 1_200_000, isActive: false, ...whole } }]);
  expect((await device.send('/transaction-budget/food/history')).data).toMatchObject([
    { amount: 1_000_000, effectiveToYm: ymOf(month), isCurrent: true },
    { amount: 1_200_000, effectiveFromYm: ymOf(next), isCurrent: false },
  ]);
});

test('one category has one cap at a time, and one that ended can be brought along', async () => {
  await cap('food', '1000000', between(month, month));
  await cap('bread', '500000');
  // Rials and tomans count as the same money, so another currency doesn't get round the clash. It
  // needs an opId of its own, since a plan never clashes with its own id.
  const second = await cap('food', '30000000', { currencyId: rialCurrencyId, opId: 'second' });
  expect(second).toMatchObject({ status: 422, message: expect.stringContaining('already has a budget') });
  const copy = () =>
    device.send('/transaction-budget/copy', {
      fromYear: month.year,
      fromMonth: month.month,
      toYear: next.year,
      toMonth: next.month,
    });
  // Food ended this month and is copied; Bread has no end, covers the next month already and is
  // skipped. The second run finds the copy of Food there and skips both.
  expect((await copy()).data).toEqual({ copied: 1, skipped: 1 });
  expect((await copy()).data).toEqual({ copied: 0, skipped: 2 });
  expect(await budgetsOf(next)).toHaveLength(2);
  expect(await budgetsOf(addMonths(next, 1))).toMatchObject([{ budget: { id: 'bread' } }]);
});

test('a budget follows its category to what takes its place', async () => {
  await cap('bread', '500000');
  await device.push('delete', 'transaction-category', 'bread', { id: 'bread', replacementId: 'food' });
  // Only the category changes; the budget keeps the id under which it was made.
  expect(await budgetsOf()).toMatchObject([{ budget: { id: 'bread', categoryId: 'food' } }]);
  await device.push('delete', 'transaction-category', 'food');
  expect(await budgetsOf()).toEqual([]);
});

// Each row is laid over an otherwise valid Food budget, so the refusal comes from that one change.
test.each([
  ['no cap', { amount: '0' }],
  ['a category of incomes', { categoryId: 'pay' }],
  ['an end before its start', between(next, month)],
])('a budget with %s is refused', async (_what, more) => {
  await device.push('create', 'transaction-category', 'pay', { name: 'Pay', type: 'daramad' });
  expect(await cap('food', '1000000', more)).toMatchObject({ status: 422 });
  expect(await budgetsOf()).toEqual([]);
});
