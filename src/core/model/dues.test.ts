/*
 * Runs duesOf on a rent rule and a cheque that both have a recorded payment, once with those
 * payments waiting at the bank and once without.
 */
import { expect, test } from 'vitest';
import { duesOf } from './dues.ts';
import { CurrencyRates } from './money.ts';
import { Chek } from './records/chek.ts';
import { RecurringTransaction } from './records/recurring-transaction.ts';
import { Transaction } from './records/transaction.ts';

test('what was recorded as paid stays due until it has left the account by the bank’s balance', () => {
  const today = new Date('2026-12-22T12:00:00');
  const due = today.toISOString();
  // The next run lies past the `until` of today, so the rule itself adds nothing and rent can only
  // come from its recorded payment.
  const next = new Date('2027-01-21T12:00:00').toISOString();
  const paid = (id: string, bankState: string | null) =>
    Transaction.read({ id, mablagh: '9000000', tarikh: due, recurringDueAt: due, bankState });
  const rent = RecurringTransaction.read({ id: 'rent', mablagh: '9000000', startDate: due, nextRunAt: next });
  const cheque = Chek.read({ id: 'cheque', tarikhSarRasid: due, vaziat: 'vosul_shode', transactionId: 'cleared' });
  const open = (bankState: string | null) => {
    // The rent payment has to be in both lists: `transactions` tells that it waits, `payments`
    // ties it to the rule.
    const transactions = ['rent paid', 'cleared'].map((id) => paid(id, bankState));
    const none = { plans: [], debts: [], repayments: [], charges: [], rates: new CurrencyRates() };
    const payments = new Map([['rent', [transactions[0]!]]]);
    return duesOf({ ...none, rules: [rent], cheques: [cheque], payments, transactions }, today, today);
  };
  // Both fall on the same day, so the id decides the order.
  expect(open('waits').map(({ id }) => id)).toEqual(['cheque', 'rent']);
  expect(open(null)).toEqual([]);
});
