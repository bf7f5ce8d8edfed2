import { expect, test } from 'vitest';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { chooseRecurringQuestion, matchingTransactions, stillPayingKey } from './questions.ts';

const now = new Date('2025-05-10T12:00');
const rule = (more: object = {}) =>
  RecurringTransaction.read({
    id: 'rent',
    startDate: '2025-01-10T09:00',
    nextRunAt: '2025-05-08T09:00',
    mablagh: '1000000',
    hesabBankiId: 'card',
    confirmMode: 'manual',
    ...more,
  });
const paid = (id: string, more: object = {}) =>
  Transaction.read({ id, mablagh: '1000000', hesabBankiId: 'card', tarikh: '2025-05-09T10:00', ...more });
const idsOf = (found: readonly Transaction[]) => found.map(({ id }) => id);

test('what is close to the due day and the amount may have been the payment, the closest first', () => {
  const transactions = [
    paid('next day'),
    paid('nearly', { tarikh: '2025-05-08T10:00', mablagh: '1019000' }),
    paid('exact', { tarikh: '2025-05-08T20:00' }),
    paid('too much', { mablagh: '1020001' }),
    paid('too early', { tarikh: '2025-04-30' }),
    paid('tomorrow', { tarikh: '2025-05-11' }),
    paid('income', { transactionType: 'daramad' }),
    paid('other account', { hesabBankiId: 'cash' }),
    paid('other payment', { recurringTransactionId: 'loan' }),
    paid('dollars', { currencyId: 'usd' }),
  ];
  expect(idsOf(matchingTransactions(rule(), transactions, now))).toEqual(['exact', 'nearly', 'next day']);
});

test.each([
  { confirmMode: 'auto' },
  { amountMode: 'variable' },
  { transactionType: 'enteghal' },
  { nextRunAt: '2025-05-11' },
  { active: false },
  { mablagh: 'x' },
])('nothing is matched with %o', (more) => {
  expect(matchingTransactions(rule(more), [paid('a')], now)).toEqual([]);
});

test('two payments that passed raise the question whether there are any; its answer holds for that due date', () => {
  const twice = rule({ nextRunAt: '2025-04-09T09:00' });
  const ask = (asked: RecurringTransaction, hidden = '') =>
    chooseRecurringQuestion(asked, true, (question) => question === hidden, now);
  expect(ask(rule())).toBe('match');
  expect(ask(twice)).toBe('stillPaying');
  expect(ask(twice, stillPayingKey(twice))).toBe('match');
  expect(ask({ ...twice, nextRunAt: '2025-03-09T09:00' }, stillPayingKey(twice))).toBe('stillPaying');
  expect(chooseRecurringQuestion(rule(), false, () => false, now)).toBeUndefined();
});
