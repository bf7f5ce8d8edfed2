/*
 * Checks what a household's past says about a title and about accounts, on histories made by hand
 * with the newest item first. The table on titles runs suggestForTitle and lastAccountFor over one
 * shared history, so category and account may come from different items of the same title. The
 * other tests give busiestAccounts and purseForNewThings short lists of their own, where the order
 * of the items decides the result.
 */
import { expect, test } from 'vitest';
import { Transaction } from '../records/transaction.ts';
import { TransactionCategory } from '../records/transaction-category.ts';
import { busiestAccounts } from './busiest-accounts.ts';
import { purseForNewThings } from './cash-habit.ts';
import { emptyEngine, historyItemOf } from './history.ts';
import { lastAccountFor } from './last-choices.ts';
import { suggestForTitle } from './suggest-for-title.ts';

/**
 * Items carry no date, so their age is 0 and only their place in the list makes one newer.
 */
const item = (description: string, categoryId: string | null, hesabBankiId: string, more: object = {}) =>
  historyItemOf(Transaction.read({ id: 'x', description, categoryId, hesabBankiId, mablagh: '5', ...more }));
// The newest first.
const history = [
  item('داروخانه', null, 'cash'),
  item('داروخانه', 'gone', 'card'),
  item('داروخانه', 'health', 'card'),
  ...['a', 'b', 'c'].map(() => item('داروخانه', 'food', 'card')),
  item('شیر', 'food', 'card'),
  item('', 'food', 'card'),
];
const categories = ['food', 'health'].map((id) => TransactionCategory.read({ id, name: id }));
const engine = { ...emptyEngine, history, categories };

// For the first title the newest item names the account "cash" but no category, and "gone" is not
// among the categories, so "health" wins although "food" was used three times. The second title
// lacks one letter and still finds the same items.
test.each([
  ['داروخانه', 'hazine', 'health', 'cash'],
  ['دارخانه', 'hazine', 'health', 'cash'],
  ['داروخانه', 'daramad', undefined, undefined],
  // The past knows "milk" as food; that the title names "health" says more.
  ['شیر health', 'hazine', 'health', undefined],
  // Too short to tell a slip from another word.
  ['سیر', 'hazine', undefined, undefined],
])('for "%s" as %s the last choice is %s from %s', (title, kind, category, account) => {
  const { confidence, rankedCategoryIds } = suggestForTitle(engine, {
    kind,
    title,
    tags: [],
    amount: 0,
    accountId: null,
    weekday: 0,
  });
  expect(confidence === 'high' ? rankedCategoryIds[0] : undefined).toBe(category);
  expect(lastAccountFor(engine, title, kind)).toBe(account);
});

// Only 30 items of the type are counted: five recent ones and 25 of "closed", which therefore wins
// in the second check.
test('the busiest account is the one that pays for most, not the very last one', () => {
  const old = Array.from({ length: 40 }, () => item('', null, 'closed'));
  const lately = ['fuel', 'card', 'card', 'fuel', 'card'].map((id) => item('', null, id));
  const income = item('', null, 'salary', { transactionType: 'daramad' });
  expect(busiestAccounts([income, ...lately], 'hazine')).toEqual(['card', 'fuel']);
  expect(busiestAccounts([...lately, ...old], 'hazine')[0]).toBe('closed');
  expect(busiestAccounts([income, ...lately], 'daramad')).toEqual(['salary']);
});

// Each text is a title and an account; " purse" has an empty title, which counts as new. Of a
// repeated title only the oldest item counts, so bread gives one purchase, not three.
test.each([
  ['one parking fee', ['parking purse', 'shoes card', 'lamp purse', 'glue purse'], undefined],
  ['all new things', ['parking purse', 'shoes purse', ' purse', 'lamp card'], 'purse'],
  ['bread, day after day', ['bread purse', 'bread purse', 'bread purse', 'lamp card'], undefined],
  [
    'what is new beside well-known bills',
    ['rent card', 'parking purse', 'glue purse', 'lamp purse', 'rent card'],
    'purse',
  ],
])('the purse paid for %s', (_name, past, expected) => {
  const items = past.map((text) => {
    const [title, account] = text.split(' ');
    return item(title!, null, account!);
  });
  expect(purseForNewThings(items, 'hazine', new Set(['purse']))).toBe(expected);
});
