/*
 * Checks how many dues a rule yields for the year ahead and what each tells. All cases vary one
 * monthly rent paid by hand, with a fixed today, so the counts do not depend on the clock.
 */
import { expect, test } from 'vitest';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { duesOfRule } from './dues.ts';

const today = '2025-05-10T00:00';
const rule = (more: object = {}) =>
  RecurringTransaction.read({
    id: 'rent',
    title: ' Rent ',
    startDate: '2025-01-10T09:00',
    nextRunAt: '2025-05-10T09:00',
    mablagh: '5000000',
    currencyId: tomanCurrencyId,
    confirmMode: 'manual',
    ...more,
  });

// Today's payment and the twelve after it make 13; a late one makes 14, unless the rule records
// itself, whose late due is dropped. The daily rule stops at 60 although the window spans a year.
test.each([
  ['a monthly payment that is due today', {}, 13],
  ['one that is late as well', { nextRunAt: '2025-04-10T09:00' }, 14],
  ['one that was to record itself last month', { nextRunAt: '2025-04-10T09:00', confirmMode: 'auto' }, 13],
  ['a daily one', { interval: 'roozane' }, 60],
  ['one with two months to go', { endDate: '2025-07-01' }, 2],
  ['a paused one', { active: false }, 0],
])('%s', (_case, more, count) => {
  expect(duesOfRule(rule(more), [], today, '/app/recurring')).toHaveLength(count);
});

test('a due tells what it costs, whether that is sure, and where the money goes', () => {
  const [rent] = duesOfRule(rule(), [], today, '/app/recurring');
  expect(rent).toMatchObject({ title: 'Rent', amount: 5_000_000, currencyId: tomanCurrencyId, flow: 'out' });
  // With a variable amount, the last payment stands in for the rule's own: 900,000 in rials, not
  // 5,000,000 in tomans, and marked as an estimate.
  const bill = Transaction.read({ id: 'bill', mablagh: '900000', currencyId: rialCurrencyId, tarikh: '2025-04-10' });
  const [power] = duesOfRule(rule({ amountMode: 'variable' }), [bill], today, '/app/recurring');
  expect(power).toMatchObject({ amount: 900_000, currencyId: rialCurrencyId, isEstimate: true });
  expect(duesOfRule(rule({ transactionType: 'daramad' }), [], today, '')[0]!.flow).toBe('in');
});
