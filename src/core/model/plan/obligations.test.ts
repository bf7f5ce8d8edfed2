/*
 * Builds a small household of one rent and three cheques and asks `obligationsIn` for the month's
 * cycle, 1405/10/01 to 10/30. Names, sums and paid parts are compared in order, so the sorting is
 * tested too.
 */
import { expect, test } from 'vitest';
import { jalaliToDate } from '../jalali.ts';
import { CurrencyRates, tomanCurrencyId } from '../money.ts';
import { Chek } from '../records/chek.ts';
import { RecurringTransaction } from '../records/recurring-transaction.ts';
import { Transaction } from '../records/transaction.ts';
import { cycleAt } from './cycle.ts';
import { obligationsIn } from './obligations.ts';

const inTomans = { currencyId: tomanCurrencyId };
const on = (month: number, day: number) => jalaliToDate(1405, month, day).toISOString();
const today = jalaliToDate(1405, 10, 9);

test('a rent is the same obligation before and after it was paid; what is late still has to be paid', () => {
  const rentFrom = (nextRunAt: string) =>
    RecurringTransaction.read({
      id: 'rent',
      title: 'Rent',
      mablagh: '20',
      startDate: on(1, 5),
      nextRunAt,
      ...inTomans,
    });
  const payment = Transaction.read({
    id: 'paid',
    mablagh: '21',
    tarikh: on(10, 6),
    recurringTransactionId: 'rent',
    ...inTomans,
  });
  // Due on the 20th of the given month; `more` overrides fields, as for the received cheque, which
  // is money coming in.
  const cheque = (id: string, month: number, more: object = {}) =>
    Chek.read({ id, tarafHesabName: id, mablagh: '7', tarikhSarRasid: on(month, 20), ...inTomans, ...more });
  const household = {
    plans: [],
    cheques: [cheque('late', 9), cheque('next month', 11), cheque('received', 10, { chekType: 'daryafti' })],
    rates: new CurrencyRates(),
  };
  const obligations = (rent: RecurringTransaction, payments: Transaction[]) =>
    obligationsIn(cycleAt(today, null), { ...household, rules: [rent], payments }, today).map(
      ({ name, rials, paid }) => [name, rials, paid],
    );
  // 20 tomans are 200 rials. The cheque of month 9 is late and counts; that of month 11 lies
  // beyond the cycle.
  expect(obligations(rentFrom(on(10, 5)), [])).toEqual([
    ['Rent', 200, 0],
    ['late', 70, 0],
  ]);
  // The next run has moved to month 11, so nothing is open and the payment of 21 tomans makes up
  // the whole sum.
  expect(obligations(rentFrom(on(11, 5)), [payment])[0]).toEqual(['Rent', 210, 210]);
});
