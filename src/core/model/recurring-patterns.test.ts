import { expect, test } from 'vitest';
import { tomanCurrencyId } from './money.ts';
import { RecurringTransaction } from './records/recurring-transaction.ts';
import { Transaction } from './records/transaction.ts';
import { amountBucket, recurringPatterns, withoutRules } from './recurring-patterns.ts';

type Payment = readonly [day: string, mablagh: number, more?: object];

const paid = (...payments: readonly Payment[]) =>
  payments.map(([day, mablagh, more], index) =>
    Transaction.read({
      id: `${index}`,
      categoryId: 'sport',
      description: 'Gym',
      mablagh: `${mablagh}`,
      tarikh: `2025-${day}T10:00`,
      ...more,
    }),
  );
function patternsIn(transactions: readonly Transaction[]) {
  const patterns = recurringPatterns();
  transactions.forEach(patterns.add);
  return patterns.found();
}
const monthly = paid(
  ['05-03', 1_990_000, { description: ' gYm ' }],
  ['03-03', 1_990_000],
  ['04-03', 1_990_000, { description: 'GYM' }],
);

test('a payment a month is found however its title was typed, with the day on which it is due again', () => {
  expect(patternsIn(monthly)).toEqual([
    {
      key: 'sport|mahane|2000000',
      period: 'mahane',
      categoryId: 'sport',
      currencyId: null,
      title: 'gYm',
      typicalAmount: 1_990_000,
      lastDate: new Date('2025-05-03T10:00'),
      nextDate: new Date('2025-06-03T10:00'),
      count: 3,
    },
  ]);
});

test.each([
  ['only two of them', paid(['03-03', 5], ['04-03', 5])],
  ['amounts too far apart', paid(['03-03', 1_000_000], ['04-03', 1_100_000], ['05-03', 1_250_000])],
  ['days too far apart', paid(['03-01', 5], ['03-08', 5], ['03-15', 5], ['03-27', 5])],
  ['a rule makes them already', monthly.map((paid) => ({ ...paid, recurringTransactionId: 'rule' }))],
  ['no category', monthly.map((paid) => ({ ...paid, categoryId: null }))],
])('%s: nothing repeats', (_name, transactions) => {
  expect(patternsIn(transactions)).toEqual([]);
});

test('a rule covers the pattern of its category, interval and rough amount', () => {
  const rule = (categoryId: string | null, mablagh: string) =>
    RecurringTransaction.read({ id: 'r', startDate: '2025-01-01', nextRunAt: '2025-01-01', categoryId, mablagh });
  const rents = new Set<string>();
  const found = (...rules: readonly RecurringTransaction[]) => withoutRules(patternsIn(monthly), rules, rents).length;
  expect(found(rule('sport', '2010000'))).toBe(0);
  expect(found({ ...rule('sport', '199000'), currencyId: tomanCurrencyId })).toBe(0);
  expect(found(rule('sport', '2500000'), rule(null, '1990000'))).toBe(1);
  // A rent goes up.
  rents.add('sport');
  expect(found(rule('sport', '2500000'))).toBe(0);
  // The rent of a flat that they have left.
  expect(found({ ...rule('sport', '2500000'), active: false })).toBe(1);
});

test('the most frequent pattern comes first', () => {
  const weekly = paid(['03-01', 7], ['03-08', 7], ['03-15', 7], ['03-22', 7]).map((paid) => ({
    ...paid,
    categoryId: 'food',
  }));
  const patterns = patternsIn([...monthly, ...weekly]);
  expect(patterns.map(({ categoryId, period }) => [categoryId, period])).toEqual([
    ['food', 'haftegi'],
    ['sport', 'mahane'],
  ]);
});

test.each([
  [1_234_567, '1200000'],
  [1_250_000, '1300000'],
  [99_600, '100000'],
  [7.4, '7'],
  [-250, '250'],
])('%d belongs to the bucket %s', (amount, bucket) => {
  expect(amountBucket(amount)).toBe(bucket);
});
