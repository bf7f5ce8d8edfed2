import { expect, test } from 'vitest';
import { formatJalaliDate, jalaliToDate } from '../jalali.ts';
import { CurrencyRates, tomanCurrencyId } from '../money.ts';
import { sortNewestFirst } from '../newest-first.ts';
import { Transaction } from '../records/transaction.ts';
import { TransactionCategory } from '../records/transaction-category.ts';
import { sumsOf, usualSums } from './spending.ts';
import { weekSpending } from './week.ts';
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
  const judged = { isNeedSetAt: '2026-01-01T00:00:00.000Z' };
  const categories = new Map(
    [
      { id: 'food', ...judged, isNeed: true },
      { id: 'bread', parentId: 'food' },
      { id: 'café', parentId: 'food', ...judged, isNeed: false },
      { id: 'misc' },
    ].map((category) => [category.id, TransactionCategory.read(category)]),
  );
  const day = new Date(2026, 0, 1);
  const month = (bread: number, café: number) =>
    sumsOf([spend(day, bread), spend(day, café, 'café'), spend(day, 9, 'misc')], categories, rates);
  const usual = usualSums([month(100, 10), month(300, 0), month(120, 30)]);
  expect(usual.map(({ category, isNeed, rials }) => [category.id, isNeed, rials])).toEqual([
    ['food', true, 1200],
    ['food', false, 100],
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
  const before = expenses.filter(({ tarikh }) => new Date(tarikh!) < jalaliToDate(1405, 10));
  const costs = yearlyCosts(before, rates, today, 5000);
  expect(costs.map(({ categoryId, date, rials }) => [categoryId, formatJalaliDate(date, 'en'), rials])).toEqual([
    ['school', '1406/06/20', 91_000],
  ]);
});

test('a week is compared with the same part of the usual ones, once it has begun in earnest', () => {
  const saturday = new Date(2026, 11, 26);
  const dayOf = (week: number, day: number) => new Date(2026, 11, 26 - 7 * week + day, 12);
  const past = [1, 2, 3, 4].flatMap((week) => [spend(dayOf(week, 1), 100), spend(dayOf(week, 5), 500)]);
  const tellOn = (day: number, spent: number, expenses = past) =>
    weekSpending(sortNewestFirst([...expenses, spend(dayOf(0, 0), spent)]), rates, new Date(+saturday + day * 864e5));
  expect(tellOn(2, 150)).toEqual({ spent: 1500, usual: 6000, change: 50 });
  expect(tellOn(1, 150).change).toBeNull();
  expect(tellOn(2, 150, past.slice(0, 4))).toEqual({ spent: 1500, usual: 0, change: null });
});
