// A small household with two months of records, counted in tomans: what reports and stories say of it is worked out.
import { type Books, unknownBooks } from '#core/model/advice/books.ts';
import { cameOn, oldestFirst } from '#core/model/advice/came.ts';
import { Facts } from '#core/model/advice/facts.ts';
import { adviceOf } from '#core/model/advice/figures.ts';
import { jalaliToDate, type When } from '#core/model/jalali.ts';
import { CurrencyRates, rialsOf, tomanCurrencyId } from '#core/model/money.ts';
import { sortNewestFirst } from '#core/model/newest-first.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import type { Wording } from '#core/model/wording.ts';
import { judgedFiguresOf } from './judged-figures.ts';
import type { PeriodFigures } from './period-figures.ts';

const year = 1405;
/**
 * Shared by every call in this module, so ids stay unique across lists that a test joins. An id
 * depends on how many records were made before it, so no expectation should name one.
 */
let count = 0;

/** An amount below 0 is an expense. */
export const on = (month: number, day: number, categoryId: string | null, toman: number, more: object = {}) =>
  Transaction.read({
    id: `t${count++}`,
    tarikh: jalaliToDate(year, month, day).toISOString(),
    mablagh: `${Math.abs(toman)}`,
    currencyId: tomanCurrencyId,
    transactionType: toman < 0 ? 'hazine' : 'daramad',
    categoryId,
    ...more,
  });

/**
 * Azar spends 20 + 3 + 9 = 32M tomans and earns 70M; Dey spends 26.1M without the entry kept out
 * of reports, and has no income. The first date, 5 Azar, is the day from which the household
 * counts as present. Tests that extend the list keep it newest first: older records go to the end,
 * newer ones to the front.
 */
export const records = sortNewestFirst([
  on(9, 5, 'اجاره', -20e6),
  on(9, 8, 'سوپرمارکت', -3e6),
  on(9, 20, 'سوپرمارکت', -9e6),
  on(9, 28, 'حقوق', 70e6),
  on(10, 2, 'سینما و سرگرمی', -1.5e6),
  on(10, 5, 'اجاره', -20e6),
  on(10, 6, 'سوپرمارکت', -4e6),
  on(10, 7, 'نان', -600e3),
  on(10, 8, 'سوپرمارکت', -2e6, { includeInReport: false }),
]);

/** Noon of 9 Dey. */
export const today = +jalaliToDate(year, 10, 9) + 43_200_000;

/**
 * A transaction without a value in rials adds 0 to a sum instead of turning it into null.
 */
export const amountOf = (transaction: Transaction) => rialsOf(transaction) ?? 0;

export const wording: Wording = {
  language: 'en',
  // Ten rials make a toman, so 3,000,000 tomans arrive as 30,000,000 rials and read 3M.
  amount: (rials) => `${rials / 1e7}M`,
  categoryName: (categoryId) => categoryId ?? 'No category',
};

/** What may be said in a household of which nothing else is known. */
export function factsOf(list: readonly Transaction[], at: When = today): Facts {
  // Records with a null category contribute no name, and repeated names collapse into one. Each
  // name then serves as the id of its own category, typed as an expense even for salary.
  const names = new Set(list.flatMap(({ categoryId }) => categoryId ?? []));
  const rates = new CurrencyRates();
  const books: Books = {
    ...unknownBooks,
    accounts: [],
    transactions: list,
    came: cameOn(oldestFirst(list), [], at),
    categories: new Map([...names].map((name) => [name, TransactionCategory.read({ id: name, name, type: 'hazine' })])),
    rules: [],
    plans: [],
    cheques: [],
    debts: [],
    repayments: [],
    goals: [],
    deposits: [],
    deals: [],
    assets: 0,
    rates,
    priceOf: () => null,
  };
  // Comes after the spread, so isInOrder is true whatever adviceOf concluded from so few records.
  const advice = { ...adviceOf(books, at), isInOrder: true };
  return new Facts({ books, advice, today: at });
}

/** As the app judges them. */
export const judged = (figures: PeriodFigures, list: readonly Transaction[], at: When = today) =>
  judgedFiguresOf(figures, factsOf(list, at));
