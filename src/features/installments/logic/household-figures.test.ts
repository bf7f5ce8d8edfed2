/*
 * Runs the figures of a whole household, from dues by month to yearly reports, on small plans
 * around one fixed day. Plans are built in their own currency while most expectations are in
 * rials, and the shared converter makes ten rials of each unit. Payments are added through the
 * model's own functions, so that schedules and sums follow from them as they would for real
 * records. Each test builds its own lists; only the day, the builders and two ready plans are
 * shared.
 */
import { expect, test } from 'vitest';
import { accountShortfallsOf, shortfallSignature } from '#core/model/installments/account-shortfalls.ts';
import { debtFreeDayOf } from '#core/model/installments/debt-free-day.ts';
import { upcomingDuesByMonth } from '#core/model/installments/due-months.ts';
import { withPaidBefore } from '#core/model/installments/paid-before.ts';
import { withPayment } from '#core/model/installments/payments.ts';
import { installmentPressureOf } from '#core/model/installments/pressure.ts';
import { remainingSummaryOf } from '#core/model/installments/remaining-summary.ts';
import {
  installmentSummaries,
  latestPaymentMonths,
  paymentTotalsByMonth,
  planProgressPercent,
  summaryProgressPercent,
} from '#core/model/installments/report.ts';
import { day, dayText, inRials, loanOf, purchaseOf } from '#core/model/installments/testing.ts';
import { formatJalaliDate } from '#core/model/jalali.ts';
import { AghsatSummary } from '#core/model/records/aghsat-report.ts';
import { Chek } from '#core/model/records/chek.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { dueDaysOfMonth } from './calendar.ts';
import { heavyMonthOf } from './heavy-month.ts';
import { matchesInstallmentSearch, sortInstallments } from './plan-list.ts';
import { summarizeInstallmentYear, yearsWithPayments } from './year-summary.ts';

const now = day(1405, 10, 9);
/**
 * As many millions as installments, so each installment is 1e6, or 10e6 in rials, however long the
 * loan is.
 */
const loan = (count: number, first: Date, more = {}) => loanOf(count * 1e6, 0, count, first, more);
/**
 * Money owed to the person, here to prove that the reports leave it out.
 */
const lent = purchaseOf(5e6, { reminderDate: dayText(1405, 10, 20) }, { jahat: 'talab' });

test('dues lie in their months, late ones in this month, and those after a year are only counted', () => {
  // Due from 1405/08 to 1406/11. The two late ones join the present month, which makes 3 there, 11
  // in the months after it, and 2 beyond the twelve.
  const dues = upcomingDuesByMonth([loan(16, day(1405, 8, 9))], inRials, now);
  expect(dues.months).toHaveLength(12);
  expect(dues.months[0]).toMatchObject({ year: 1405, month: 10, total: 30e6 });
  // The third is due today, and that is not late yet.
  expect(dues.months[0]!.dues.map(({ item }) => item.state)).toEqual(['overdue', 'overdue', 'upcoming']);
  expect(dues.months.at(-1)).toMatchObject({ year: 1406, month: 9, total: 10e6 });
  expect(dues).toMatchObject({ laterCount: 2, laterTotal: 20e6 });

  expect(upcomingDuesByMonth([loan(1, day(1407, 1, 9))], inRials, now)).toMatchObject({ laterCount: 1 });
  // Without dues there are no months at all, rather than twelve empty ones.
  expect(upcomingDuesByMonth([], inRials, now)).toEqual({ months: [], laterCount: 0, laterTotal: 0 });
});

test('the calendar shows what is open, darkest where the most falls due', () => {
  // Pays 4e5 of the first 1e6, so 6e5 stays open, which is the 6e6 rials expected below.
  const begun = withPayment(loan(12, now), { id: 'p', amount: 4e5, tarikhPardakht: dayText(1405, 10, 1) }, now);
  const days = dueDaysOfMonth(
    [begun, loan(2, now), loan(3, day(1405, 9, 20))],
    { year: 1405, month: 10 },
    inRials,
    now,
  );
  // Day 9 carries 16e6 and sets the full intensity. The third loan's installment of 1405/09/20 is
  // late but does not move into this month, unlike in the dues by month.
  expect([...days].map(([date, { dues, intensity }]) => [date, dues.map(({ rials }) => rials), intensity])).toEqual([
    [9, [6e6, 10e6], 1],
    [20, [10e6], 0.675],
  ]);
});

/**
 * The amount is in rials already and goes in as text, to be parsed by the record's reader.
 */
const cheque = (rial: number, tarikhSarRasid: string, more = {}) =>
  Chek.read({ id: 'c', mablagh: String(rial), tarikhSarRasid, hesabBankiId: 'card', ...more });

test('a month that costs clearly more than the others is told', () => {
  // Twelve equal months of 10e6 with one cheque of 50e6 average about 14.2e6. The month of the
  // cheque costs 60e6, well above 1.3 times that, and lies two months ahead, within the three that
  // are looked at.
  const dues = upcomingDuesByMonth([loan(12, now)], inRials, now);
  const big = cheque(50e6, dayText(1405, 12, 3));
  expect(heavyMonthOf(dues, [big], inRials, now)).toMatchObject({
    year: 1405,
    month: 12,
    installmentsTotal: 10e6,
    chequesTotal: 50e6,
    paymentCount: 2,
  });
  // This cheque no longer counts as open, so all months cost 10e6 and none reaches the 13e6
  // needed.
  expect(heavyMonthOf(dues, [{ ...big, vaziat: 'batel' }], inRials, now)).toBeNull();
  // Two months with dues are too few to say what is usual.
  expect(heavyMonthOf(upcomingDuesByMonth([loan(2, now)], inRials, now), [], inRials, now)).toBeNull();
  // Three loans, of which one goes on for long: each month until then costs the same.
  const loans = upcomingDuesByMonth([loan(4, now), loan(4, now), loan(12, now)], inRials, now);
  // The first four months cost 30e6 and the other eight 10e6, on average 16.7e6. That alone would
  // make 30e6 heavy, but each of the three months looked at has a neighbour of 30e6 and would need
  // 39e6.
  expect(heavyMonthOf(loans, [], inRials, now)).toBeNull();
});

test('an account that will not hold enough within a week is named with what it has to pay', () => {
  const plans = [loan(12, day(1405, 10, 12), { hesabBankiId: 'card' })];
  const short = (card: number, cheques: Chek[] = [], rules: RecurringTransaction[] = []) =>
    accountShortfallsOf({ plans, cheques, rules, balances: new Map([['card', card]]) }, inRials, now);
  // A balance that equals what is due is enough.
  expect(short(10e6)).toEqual([]);
  expect(short(4e6)).toMatchObject([{ accountId: 'card', balance: 4e6, missing: 6e6, dues: [{ kind: 'aghsat' }] }]);
  // The cheque of the 20th lies beyond the week, so 5e6 and 10e6 stand against 10e6. Dues come in
  // order of their days: the cheque on the 10th, the installment on the 12th.
  const [shortfall] = short(10e6, [cheque(5e6, dayText(1405, 10, 10)), cheque(5e6, dayText(1405, 10, 20))]);
  expect(shortfall).toMatchObject({ missing: 5e6, dues: [{ kind: 'chek' }, { kind: 'aghsat' }] });
  // Shortfalls with other dues and amounts must not share a signature.
  expect(shortfallSignature(shortfall!)).not.toBe(shortfallSignature(short(4e6)[0]!));

  // Starts and next runs on the same day, so the rule has its first run ahead of it.
  const monthly = (transactionType: string, date: number, rials: number) => {
    const startDate = dayText(1405, 10, date);
    const held = { id: `${date}`, transactionType, mablagh: `${rials}`, startDate, nextRunAt: startDate };
    return RecurringTransaction.read({ ...held, hesabBankiId: 'card' });
  };
  // A salary comes to this account before the installment, or after it; and the rent is taken from it, too.
  expect(short(4e6, [], [monthly('daramad', 11, 20e6)])).toEqual([]);
  // Income of the 13th is too late for the installment of the 12th, while that of the 11th lifted
  // 4e6 to 24e6 in time.
  expect(short(4e6, [], [monthly('daramad', 13, 20e6)])).toMatchObject([{ missing: 6e6 }]);
  expect(short(11e6, [], [monthly('hazine', 10, 3e6)])).toMatchObject([{ missing: 2e6, total: 13e6 }]);
});

test('pressure, the last due date and the rest of all debts', () => {
  const fridge = purchaseOf(30e6);
  const debts = [loan(4, now), loan(12, now), fridge];
  // Two loans of 10e6 a month each; the purchase has no monthly amount and is only counted.
  expect(installmentPressureOf(debts, 400e6, inRials)).toEqual({
    monthlyInstallments: 20e6,
    income: 400e6,
    plansWithoutTerms: 1,
  });
  expect(installmentPressureOf([], 300e6, inRials)).toBeNull();
  // The longer loan decides: twelve installments from 1405/10/09 end eleven months later.
  const end = debtFreeDayOf(debts, now)!;
  expect([formatJalaliDate(end.lastDueDate, 'en'), end.monthsLeft]).toEqual(['1406/09/09', 11]);
  expect(debtFreeDayOf([fridge], now)).toBeNull();

  const foreign = purchaseOf(100, {}, { currencyId: 'nobody knows' });
  // A debt whose currency has no rate keeps its row with null, at the end, and marks the sum as
  // partial: 300e6, 120e6 and 40e6 make 460e6 without it.
  const rest = remainingSummaryOf([...debts, foreign], inRials);
  expect(rest).toMatchObject({ totalRemaining: 460e6, paidRatio: 0, isPartial: true });
  expect(rest.rows.map(({ remaining }) => remaining)).toEqual([300e6, 120e6, 40e6, null]);
});

test('the list of plans is ordered by urgency and found by what is written in it', () => {
  const plans = [purchaseOf(9e6), loan(5, day(1405, 10, 12)), loan(4, day(1405, 9, 1))];
  const order = (by: Parameters<typeof sortInstallments>[1]) =>
    sortInstallments(plans, by, inRials, now).map((plan) => plans.indexOf(plan));
  // Late since 1405/09/01 comes first, then what is due in three days, and last the purchase
  // without terms.
  expect(order('urgency')).toEqual([2, 1, 0]);
  expect(order('amount')).toEqual([0, 1, 2]);
  const plan = purchaseOf(120_000, {}, { title: 'وام می‌خرم', description: 'Car' });
  // An empty query matches; spaces around it, upper case, the joiner inside a Persian word and
  // Persian digits make no difference.
  for (const query of ['', 'می خرم', ' car ', '۱۲۰']) expect(matchesInstallmentSearch(plan, query)).toBe(true);
  for (const query of ['house', '۹۹']) expect(matchesInstallmentSearch(plan, query)).toBe(false);
});

/**
 * Its four installments fall in the last two months of 1404 and the first two of 1405.
 */
const paidLoan = withPaidBefore(loan(4, day(1404, 11, 5)), 4, now);

test('a year of payments', () => {
  const year = summarizeInstallmentYear([paidLoan, loan(3, now)], 1405, inRials);
  // The average is over the two months with payments, not over twelve, and of two equally heavy
  // months the first is named.
  expect(year).toMatchObject({ paymentCount: 2, total: 20e6, monthlyAverage: 10e6, heaviestMonth: 1 });
  expect(year.loans).toMatchObject([{ paymentCount: 2, amount: 20e6, settledThisYear: true }]);
  // Two payments fall in 1404, but the loan was not finished until 1405.
  expect(summarizeInstallmentYear([paidLoan], 1404, inRials).settledLoanCount).toBe(0);
  expect(summarizeInstallmentYear([paidLoan], 1403, inRials)).toMatchObject({ heaviestMonth: null, monthlyAverage: 0 });
  expect(yearsWithPayments([paidLoan], now)).toEqual([1405, 1404]);
});

test('the reports tell of debts only, in whole percents that reach 100 at the end', () => {
  const almost = purchaseOf(1000, {}, { mablaghPardakhtShode: '996' });
  const rows = installmentSummaries([paidLoan, almost, lent]);
  // 996 of 1000 would round to 100, which is kept for plans that are really paid off.
  expect(rows.map(summaryProgressPercent)).toEqual([100, 99]);
  expect([paidLoan, almost].map(planProgressPercent)).toEqual([100, 99]);
  expect(rows[0]).toMatchObject({ teadadKol: 4, teadadMandeh: 0, mablaghMandeh: 0, tarikhNextAghsat: null });
  // Rows must survive being written as JSON and read again without a change.
  expect(JSON.parse(JSON.stringify(rows)).map(AghsatSummary.read)).toEqual(rows);
  expect(installmentSummaries([paidLoan, almost], 'shakhs')).toHaveLength(1);
  expect(AghsatSummary.read({ teadadKol: 'x', mablaghKol: '5' })).toMatchObject({ teadadKol: null, mablaghKol: 5 });
});

test('months without a payment keep their places among the last twelve', () => {
  const one = (date: string) => withPayment(purchaseOf(9e6), { id: date, amount: 1e6, tarikhPardakht: date }, now);
  const totals = paymentTotalsByMonth([one(dayText(1404, 12, 29)), one(dayText(1405, 2, 1))], inRials);
  // The month between the two payments is filled in with zeros.
  expect(latestPaymentMonths(totals)).toEqual([
    { shamsiYear: 1404, shamsiMonth: 12, totalAmount: 10e6, itemCount: 1 },
    { shamsiYear: 1405, shamsiMonth: 1, totalAmount: 0, itemCount: 0 },
    { shamsiYear: 1405, shamsiMonth: 2, totalAmount: 10e6, itemCount: 1 },
  ]);
  const long = paymentTotalsByMonth([one(dayText(1399, 1, 1)), one(dayText(1405, 2, 1))], inRials);
  // The two payments span 74 months, of which the latest twelve stay.
  expect(latestPaymentMonths(long)).toHaveLength(12);
  expect(latestPaymentMonths([])).toEqual([]);
});
