/*
 * Runs checkTransactionSanity on small invented pasts and compares the flags it returns. The
 * tables go through flagsOf, which lays a few changes over one plain expense of 120 and joins the
 * kinds into a string, so an unexpected extra flag fails a case as surely as a missing one. The
 * last test calls the check itself, since it also needs the category that a mismatch carries.
 */
import { expect, test } from 'vitest';
import { emptyEngine, historyItemOf } from '#core/model/filing/history.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { checkTransactionSanity, type SanityInput } from './sanity.ts';

const today = 20_000;
/**
 * By default 40 days old, so an equal amount is no duplicate unless a case moves the date to
 * within a day of the input's.
 */
const past = (id: string, mablagh: number, more: object = {}) =>
  historyItemOf(
    Transaction.read({
      id,
      mablagh: `${mablagh}`,
      categoryId: 'food',
      description: 'نان',
      tarikh: new Date((today - 40) * 86_400_000).toISOString(),
      ...more,
    }),
  );
const yesterday = { tarikh: new Date((today - 1) * 86_400_000).toISOString() };

/**
 * Bank lines together with the account that the input names lead isDuplicateOf to its branch for
 * what the bank told.
 */
const told = { ...yesterday, hesabBankiId: 'a', bankLines: ['line'] };

const input: SanityInput = {
  kind: 'hazine',
  title: '',
  tags: [],
  amount: 120,
  accountId: null,
  weekday: 0,
  categoryId: 'food',
  source: 'manual',
  daysAgo: 0,
};
const flagsOf = (history: readonly ReturnType<typeof past>[], more: Partial<SanityInput>, ownId?: string) =>
  checkTransactionSanity(
    { ...emptyEngine, today, history },
    { ...input, ...more },
    ['کارت من', '6104337712345678', '5678'],
    ownId,
  )
    .map(({ kind }) => kind)
    .join(' ');

const loaves = [100, 120, 130].map((amount) => past('old', amount));

// The typical amount is the middle one of 100, 120 and 130. Ten times it, 1200, up to twenty
// times, 2400, reads as an extra zero; 12 is a tenth of it and an outlier, while 13 is not.
test.each([
  [1199, ''],
  [1200, 'extra_zero'],
  [2400, 'extra_zero'],
  [2401, 'amount_outlier'],
  [13, ''],
  [12, 'amount_outlier'],
])('with 120 as the usual amount of a title, %d gives "%s"', (amount, expected) => {
  expect(flagsOf(loaves, { title: 'نان', amount })).toBe(expected);
  // Two amounts are too few to call anything typical.
  expect(flagsOf(loaves.slice(1), { title: 'نان', amount })).toBe('');
  // What else lies in the category may cost anything, and so may a title that did.
  expect(flagsOf(loaves, { title: 'کیک تولد', amount })).toBe('');
  // 1000 is ten times the smallest amount, 100, so this title may cost anything.
  expect(flagsOf([...loaves, past('feast', 1000)], { title: 'نان', amount })).toBe('');
});

test.each<[string, Partial<SanityInput>]>([
  ['type_mismatch', { title: 'حقوق و یارانه' }],
  ['type_mismatch', { title: 'قسط وام', kind: 'daramad' }],
  ['', { title: 'برگشت خرید کفش', kind: 'daramad' }],
  ['own_transfer', { title: 'انتقال به کارت ****۵۶۷۸' }],
  ['', { title: '5678', kind: 'daramad' }],
  ['date_future', { daysAgo: -1 }],
  ['', { daysAgo: 365 }],
  ['date_far_past', { daysAgo: 366 }],
])('"%s" for %o', (expected, more) => {
  expect(flagsOf([], more)).toBe(expected);
});

test.each<[string, string, Partial<SanityInput>, object]>([
  ['the same amount and a shared word', 'duplicate', { title: 'نان سنگک' }, yesterday],
  ['the same amount alone', '', { title: 'تاکسی' }, yesterday],
  ['what the bank reported too', 'duplicate', { title: 'تاکسی' }, { ...yesterday, source: 'sms' }],
  ['what the bank told of this account, and nobody named', '', { accountId: 'a' }, { ...told, source: 'sms' }],
  ['what somebody named already', 'duplicate', { accountId: 'a', title: 'شام' }, { ...told, source: 'manual' }],
  ['the same as long ago', '', { title: 'نان' }, {}],
  ['the same in tomans', 'duplicate', { title: 'نان' }, { ...yesterday, mablagh: '12', currencyId: tomanCurrencyId }],
])('a duplicate: %s', (_name, expected, more, held) => {
  const history = [past('held', 120, held)];
  expect(flagsOf(history, more)).toBe(expected);
  // Under its own id the held item leaves the past, as when it is being edited.
  expect(flagsOf(history, more, 'held')).toBe('');
});

test('a category other than the usual one is pointed out with the usual one', () => {
  const history = ['a', 'b', 'c'].map((id) => past(id, 500, yesterday));
  // Named like the title tried last: the check hands on no categories when it looks for the usual
  // one, so a name alone must not cause a mismatch.
  const categories = [TransactionCategory.read({ id: 'ride', name: 'تاکسی' })];
  const engine = { ...emptyEngine, today, history, categories };
  const flags = (categoryId: string | null, title = 'نان') =>
    checkTransactionSanity(engine, { ...input, title, amount: 900, categoryId }, []);
  expect(flags('toys')).toEqual([{ kind: 'mismatch', categoryId: 'food' }]);
  expect(flags('food')).toEqual([]);
  // Who filed it there the last time, too, means it.
  const toy = past('toy', 500, { categoryId: 'toys' });
  // The category toys has to be listed here, as the last choice counts only if its category is
  // still offered.
  const since = { ...engine, history: [toy, ...history], categories: [TransactionCategory.read({ id: 'toys' })] };
  expect(checkTransactionSanity(since, { ...input, title: 'نان', amount: 900, categoryId: 'toys' }, [])).toEqual([]);
  expect(flags(null)).toEqual([]);
  // Nothing was ever filed there.
  expect(flags('toys', 'تاکسی')).toEqual([]);
});
