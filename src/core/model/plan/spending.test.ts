/*
 * Covers two readings of past spending: `sumsOf` with `usualSums` for what a usual month costs in
 * needs and wants, and `yearlyCosts` for what returns once a year. The categories and transactions
 * are made up here, in tomans where they go through `spend`, so those results are ten times as
 * large in rials.
 */
import { expect, test } from 'vitest';
import type { Meaning } from '../advice/meaning.ts';
import { formatJalaliDate, jalaliToDate } from '../jalali.ts';
import { CurrencyRates, tomanCurrencyId } from '../money.ts';
import { Transaction } from '../records/transaction.ts';
import { TransactionCategory } from '../records/transaction-category.ts';
import { sumsOf, usualSums } from './spending.ts';
import { yearlyCosts } from './yearly-costs.ts';

const rates = new CurrencyRates();
const spend = (date: Date, toman: number, categoryId = 'bread') =>
  Transaction.read({
    id: `${+date} ${toman}`,
    tarikh: date.toISOString(),
    mablagh: String(toman),
    currencyId: tomanCurrencyId,
    categoryId,
  });

test('needs and wants are told apart, and what nobody judged is left out', () => {
  // The time stamp is what makes a plain `false` a judgement; without it, as for 'misc', the
  // category counts as not judged.
  const judged = { isNeedSetAt: '2026-01-01T00:00:00.000Z' };
  const categories = new Map(
    [
      { id: 'food', ...judged, isNeed: true },
      { id: 'bread', parentId: 'food' },
      { id: 'café', parentId: 'food', ...judged, isNeed: false },
      { id: 'misc' },
    ].map((category) => [category.id, TransactionCategory.read(category)]),
  );
  // Spending is negative in a movement, and `sumsOf` turns the sign back.
  const cost = (rials: number, categoryId: string, meaning: Meaning = 'consumption') => ({
    transactionId: categoryId,
    categoryId,
    meaning,
    rials: -rials,
    day: 0,
    month: 0,
  });
  // The last two must vanish: nobody judged 'misc', and a 'dueStream' is no everyday spending,
  // though its category is a need.
  const month = (bread: number, café: number) =>
    sumsOf([cost(bread, 'bread'), cost(café, 'café'), cost(9, 'misc'), cost(900, 'bread', 'dueStream')], categories);
  // Medians, not means: 100, 300 and 120 give 120, and 10, 0 and 30 give 10. Bread inherits its
  // need from 'food', while the café has a judgement of its own, so one main category appears
  // twice.
  const usual = usualSums([month(100, 10), month(300, 0), month(120, 30)]);
  expect(usual.map(({ category, isNeed, rials }) => [category.id, isNeed, rials])).toEqual([
    ['food', true, 120],
    ['food', false, 10],
  ]);
});

test('only what stood out in both past years will come again', () => {
  const today = jalaliToDate(1405, 10, 9);
  const expenses = [1403, 1404, 1405].flatMap((year) =>
    Array.from({ length: 12 }, (_, index) => index + 1).flatMap((month) => [
      spend(jalaliToDate(year, month, 3), 100, 'school'),
      ...(month === 6 ? [spend(jalaliToDate(year, month, 20), 9000, 'school')] : []),
      ...(month === 11 && year !== 1403 ? [spend(jalaliToDate(year, month, 1), 9000, 'dentist')] : []),
    ]),
  );
  // Drops the months still to come, which leaves the dentist with a single visit, in 1404.
  const before = expenses.filter(({ tarikh }) => new Date(tarikh!) < jalaliToDate(1405, 10));
  const costs = yearlyCosts(before, rates, today, 5000);
  // The dear sixth month cost 9000 and the usual 100 tomans, together 91,000 rials.
  expect(costs.map(({ categoryId, date, rials }) => [categoryId, formatJalaliDate(date, 'en'), rials])).toEqual([
    ['school', '1406/06/20', 91_000],
  ]);
});
