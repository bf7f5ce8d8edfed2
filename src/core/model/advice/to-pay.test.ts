/*
 * Checks that a debt known from two records is counted once, and that a repaid debt keeps its
 * recorded worth. The table puts a recurring rule next to a row's building charges and reads both
 * the sum to pay this month and how many charges the rule already tells of. The last test marks a
 * repaid debt as one in dollars and looks for the rial amount of its transaction.
 */
import { expect, test } from 'vitest';
import { chargesToldByRules } from '../dues.ts';
import { jalaliToDate } from '../jalali.ts';
import { OwnCharge, type ShareStatus } from '../records/building.ts';
import { adviceOf, readBooks } from './figures.ts';
import { Household } from './testing.ts';
import { keptDues } from './to-pay.ts';

const dey = (day: number) => jalaliToDate(1405, 10, day);

/**
 * Shared by all rows, so that two charges alike in amount and day still have different ids and
 * stay two records.
 */
let lastId = 0;

/** Of a building, in thousands of tomans, due at the end of the month. */
const charge = (amount: number, status: ShareStatus = 'pending', date = dey(30)) =>
  OwnCharge.read({
    id: `${lastId++}`,
    mablagh: amount * 10_000,
    status,
    dueDate: date.toISOString(),
    unit: { unitNumber: 3, building: { id: 'yas', name: '' } },
  });

// A household that has a recurring transaction of 450 on the 8th for what its building charges.
test.each([
  ['the same charge is one debt', false, [charge(450)], 450, 1],
  ['recorded, and the manager not told yet', true, [charge(450)], 0, 1],
  ['told the manager, and not recorded yet', false, [charge(450, 'waiting_confirmation')], 450, 1],
  ['another amount is another debt', false, [charge(450), charge(900)], 1350, 1],
  ['two flats with one amount are two debts', false, [charge(450), charge(450)], 900, 1],
  ['the other flat is still to be paid', true, [charge(450), charge(450, 'paid')], 450, 1],
  ['another month is another debt', false, [charge(450, 'pending', jalaliToDate(1405, 9, 30))], 900, 0],
])('%s', (_what, isRecorded, charges, toPay, toldOnce) => {
  const home = new Household();
  home.at = dey(8);
  home.account('card', 6000, { noe: 'card' });
  home.rule('charge', 'hazine', 450, dey(8));
  if (isRecorded) home.payRule('charge');
  home.at = dey(10);
  const books = { ...home.books(), charges };
  // Back from rials: 450 and 900 are 13,500,000 rials, which reads 1350 here.
  expect(adviceOf(books, home.at).toPayThisMonth / 10_000).toBe(toPay);
  // In the row with 1350 the rule stands for the charge of 450 alone, hence one. A charge of the
  // month before matches no rule, so both count: 450 + 450 = 900.
  expect(chargesToldByRules(readBooks(books), home.at).size).toBe(toldOnce);
});

test('dollars that were paid back keep the rate of the day on which they were recorded', () => {
  const home = new Household();
  home.at = dey(5);
  home.debt('reza', 'bedehi', 300, dey(6));
  home.repay('reza', 300);
  const books = home.books();
  const [debt, paid] = [books.debts[0]!, books.repayments[0]!];
  // Amount and currency must both equal those of the repayment and its debt, or `keptDues` falls
  // back to the current rate and 447,000,000 is not found.
  const transactions = books.transactions.map((transaction) =>
    transaction.id === paid.transactionId
      ? { ...transaction, mablagh: paid.mablagh, currencyId: 'dollar', rialMablagh: '447000000' }
      : transaction,
  );
  const inDollars = { ...books, debts: [{ ...debt, currencyId: 'dollar' }], transactions };
  expect(keptDues(readBooks(inDollars)).find(({ kind }) => kind === 'talab')).toMatchObject({ rials: 447_000_000 });
});
