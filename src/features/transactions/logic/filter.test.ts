/*
 * Puts five small transactions through `filterTransactions`, by filter, by search text and by the
 * query of a link, and compares the ids that are left. The result keeps the order of the input, so
 * the expected ids do too.
 */
import { expect, test } from 'vitest';
import { expenseMiscCategoryId } from '#core/model/misc-category.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import {
  everyTransaction,
  filterInLink,
  filterTransactions,
  isFilterActive,
  type TransactionFilter,
} from './filter.ts';

const categories = new Map(
  [
    { id: 'food', name: 'خورد و خوراک' },
    { id: 'misc', name: 'متفرقه', templateId: expenseMiscCategoryId },
    { id: 'salary', name: 'حقوق', type: 'daramad' },
  ].map((doc) => [doc.id, TransactionCategory.read(doc)]),
);

/**
 * The index gives each its day, from 1 to 4 May at noon; a date in the entry itself would win.
 */
const transactions = [
  { id: 'bread', categoryId: 'food', hesabBankiId: 'card', mablagh: '1200000', description: 'نان بربری' },
  {
    id: 'gift',
    categoryId: 'misc',
    hesabBankiId: 'cash',
    mablagh: '50',
    includeInReport: false,
    description: 'کد ۱۲۰',
  },
  {
    id: 'pay',
    categoryId: 'salary',
    hesabBankiId: 'card',
    mablagh: '900',
    transactionType: 'daramad',
    currencyId: tomanCurrencyId,
  },
  { id: 'move', hesabBankiId: 'card', mablagh: '7', transactionType: 'enteghal', description: 'كتاب‌خانه' },
].map((doc, index) => Transaction.read({ tarikh: `2025-05-0${index + 1}T12:00`, ...doc }));
/**
 * Having no date, it passes filters of other kinds but drops out as soon as either end of a window
 * is set.
 */
const undated = Transaction.read({ id: 'undated', categoryId: 'food', hesabBankiId: 'wallet' });

const found = (filter: Partial<TransactionFilter>, search = '') =>
  filterTransactions([...transactions, undated], categories, { ...everyTransaction, ...filter }, search)
    .map(({ id }) => id)
    .join(' ');

// The related ids match in three ways: pay by itself, gift by its category, undated by its
// account. The window starts and ends exactly on the moments of gift and pay, which shows that
// both ends count.
test.each<[Partial<TransactionFilter>, string]>([
  [{ type: 'expense' }, 'bread gift undated'],
  [{ type: 'transfer' }, 'move'],
  [{ report: 'included' }, 'bread pay undated'],
  [{ report: 'excluded', type: 'expense' }, 'gift'],
  [{ categoryIds: new Set(['food', 'salary']) }, 'bread pay undated'],
  [{ accountIds: new Set(['cash']) }, 'gift'],
  [{ uncategorizedOnly: true }, 'gift move'],
  [{ relatedIds: new Set(['pay', 'misc', 'wallet']) }, 'gift pay undated'],
  [{ from: new Date('2025-05-02T12:00'), to: new Date('2025-05-03T12:00') }, 'gift pay'],
])('the filter %o finds %s', (filter, ids) => {
  expect(isFilterActive({ ...everyTransaction, ...filter })).toBe(true);
  expect(found(filter)).toBe(ids);
});

// The digits 120 are found in the amount of bread and in the description of gift. Pay holds 900
// tomans, searched as 9000.
test.each([
  ['  ', 'bread gift pay move undated'],
  ['۱۲۰', 'bread gift'],
  ['۱٬۲۰۰٬۰۰۰', 'bread'],
  ['خوراک', 'bread undated'],
  ['کتاب خانه', 'move'],
  ['كتابخانه', 'move'],
  ['خو\u200cراک', 'bread undated'],
  ['9000', 'pay'],
  ['٪', 'bread gift pay move undated'],
])('the search for "%s" finds %s', (search, ids) => {
  expect(found({}, search)).toBe(ids);
});

test('A link brings its filter along', () => {
  const ofLink = (query: string) => found(filterInLink(new URLSearchParams(query)));
  expect(ofLink('flow=expense&category=food&category=misc&to=2025-05-01T23:59:59.999Z')).toEqual(
    ofLink('related=bread'),
  );
  // An unknown id still narrows the list, here to nothing, whereas an unreadable date sets no
  // bound.
  expect(ofLink('category=gone')).toBe('');
  expect(ofLink('from=soon')).toEqual(found({}));
});
