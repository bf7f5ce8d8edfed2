/*
 * These tests pin the report builder and the two period helpers through fixed sources, without any
 * store. The sources count in rials and write in Toman, so ten rials of input read as one Toman in
 * the expected texts. The first two tests build whole reports from small transactions made by one
 * factory; the last checks which transactions a period keeps and how it is worded.
 */
import { expect, test } from 'vitest';
import { CurrencyFormatter } from '#core/model/currency-format.ts';
import { CurrencyRates, rialCurrencyId, rialsOf, tomanCurrencyId } from '#core/model/money.ts';
import { moneyWriter } from '#core/model/money-writer.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import {
  buildTransactionsReport,
  exportPeriodText,
  type ReportSources,
  transactionsInPeriod,
} from './transactions-report.ts';

const sources: ReportSources = {
  language: 'en',
  categoriesById: new Map([['food', TransactionCategory.read({ id: 'food', name: 'Food', iconColor: '#112233' })]]),
  accountNames: new Map([['card', 'Card']]),
  money: moneyWriter(new CurrencyFormatter(tomanCurrencyId, [], 'en'), new CurrencyRates(tomanCurrencyId)),
  // An amount that cannot be told in rials counts as 0, so the sums stay numbers.
  amountInRials: (transaction) => rialsOf(transaction) ?? 0,
  now: Date.parse('2025-05-10T12:00'),
};
/**
 * The amount doubles as the id. Unless overridden by the second argument, the result is a rial
 * expense of 1 May 2025 at 09:05.
 */
const of = (mablagh: string, more = {}) =>
  Transaction.read({ id: mablagh, mablagh, currencyId: rialCurrencyId, tarikh: '2025-05-01T09:05', ...more });
const transfer = of('900', { transactionType: 'enteghal' });

test('totals and chart count what was earned and spent, in the display currency', () => {
  const transactions = [
    of('300', { categoryId: 'food', hesabBankiId: 'card', description: 'Bread' }),
    of('10', { currencyId: tomanCurrencyId, tarikh: null, description: ' ' }),
    of('100', { transactionType: 'daramad', tarikh: '2025-05-02T10:00' }),
    of('5000', { includeInReport: false }),
    transfer,
  ];
  // Expenses are 300 rials and 10 Toman, together 400 rials or 40 Toman; income is 100 rials. The
  // net of -300 reads as 30 Toman with a deficit. The 5000 kept out of reports and the transfer
  // add to no sum, yet the count is 5.
  const report = buildTransactionsReport(transactions, { includeCharts: true }, sources);
  expect(report.summary.map(({ value, hint }) => [value, hint])).toEqual([
    ['10 Toman', undefined],
    ['40 Toman', undefined],
    ['30 Toman', 'Deficit'],
    ['5', undefined],
  ]);
  // 300 of 400 rials is 0.75, the other 100 is 0.25. Without a category the slice takes the
  // fallback colour.
  expect(report.chart?.slices).toEqual([
    { label: 'Food', valueText: '30 Toman', share: 0.75, colorHex: '#112233' },
    { label: 'No category', valueText: '10 Toman', share: 0.25, colorHex: '#98A2B3' },
  ]);
  // Newest first, the undated last.
  expect([report.rows[0], report.rows[1], report.rows[3], report.rows[4]]).toEqual([
    ['1', '1404/2/12 10:00', 'No category', 'No description', '-', 'Income', '\u2066+10\u2069 Toman'],
    ['2', '1404/2/11 09:05', 'Food', 'Bread', 'Card', 'Expense', '\u2066-30\u2069 Toman'],
    ['4', '1404/2/11 09:05', 'No category', 'No description', '-', 'Transfer', '90 Toman'],
    ['5', '-', 'No category', 'No description', '-', 'Expense', '\u2066-10\u2069 Toman'],
  ]);
  // The third tone belongs to the 5000: left out of the totals, it still has its row.
  expect(report.rowTones).toEqual(['income', 'expense', 'expense', null, 'expense']);
});

test('a report without expenses has no chart and a surplus', () => {
  // With a transfer alone both sums are 0, and a net of 0 is told as a surplus.
  const report = buildTransactionsReport([transfer], { includeCharts: true }, sources);
  expect(report.chart).toBeUndefined();
  expect(report.summary[2]?.hint).toBe('Surplus');
});

test('a period keeps what lies between its limits and is told by them', () => {
  const dated = (tarikh: string | null) => of('1', { tarikh });
  const [early, late, undated] = [dated('2025-05-01T00:00'), dated('2025-05-31T23:59'), dated(null)];
  const all = [undated, late, early];
  const from = new Date('2025-05-01T00:00');
  const to = new Date('2025-05-20T23:59');
  // Without limits the same array comes back, the undated transaction included; one limit is
  // enough to drop it.
  expect(transactionsInPeriod(all, {})).toBe(all);
  expect(transactionsInPeriod(all, { from })).toEqual([late, early]);
  expect(transactionsInPeriod(all, { from, to })).toEqual([early]);
  expect(exportPeriodText({ from, to }, [], 'en')).toBe('From 1404/02/11 to 1404/02/30');
  expect(exportPeriodText({}, all, 'fa')).toBe('از ۱۴۰۴/۰۲/۱۱ تا ۱۴۰۴/۰۳/۱۰');
  // No limit and no dated transaction leave nothing to tell.
  expect(exportPeriodText({}, [undated], 'fa')).toBeUndefined();
});
