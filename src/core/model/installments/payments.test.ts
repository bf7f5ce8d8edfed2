/*
 * Runs payments through real plans and checks what they leave behind: the items, the paid count
 * and sum, the next due date, and the plan once a payment is taken back. The plans come from
 * builders, and a small helper folds a list of amounts into one after the other, so each payment
 * meets the plan as the one before left it. Both share one fixed moment, 1405/10/09, and a row of
 * ready ids, which keeps due dates and lateness the same on whatever day the tests run.
 */
import { expect, test } from 'vitest';
import { formatJalaliDate } from '../jalali.ts';
import { Aghsat } from '../records/aghsat.ts';
import { nextDueDate } from './due-dates.ts';
import { withPaidBefore } from './paid-before.ts';
import { withPayment } from './payments.ts';
import { asPaid, exceedsRemaining, isSettled, planRemaining } from './plan.ts';
import { buildInstallmentSchedule } from './schedule.ts';
import { amountDueNow } from './status.ts';
import { latestPaymentOf, withoutPayment } from './taking-back.ts';
import { day, dayText, loanOf, purchaseOf } from './testing.ts';

const now = day(1405, 10, 9);
/**
 * One id for each payment in order, so a later assertion can name the second payment as the second
 * id. There are four, so a helper call can make four payments at most.
 */
const ids = ['a', 'b', 'c', 'd'].map((letter) => `0b2c1d3e-2222-4222-8222-0000000000${letter}0`);

/** Amounts that end in "!" settle one installment. */
const paid = (plan: Aghsat, ...amounts: readonly (number | string)[]) =>
  amounts.reduce<Aghsat>((held, amount, index) => {
    const settles = String(amount).endsWith('!');
    const payment = { id: ids[index]!, amount: Number.parseFloat(String(amount)), tarikhPardakht: now.toISOString() };
    // Each payment is written down a millisecond after the one before, so that no two in a row
    // have the same moment.
    return withPayment(held, { ...payment, settles }, +now + index);
  }, plan);
const itemsOf = ({ items }: Aghsat) => items.map(({ mablagh, status }) => `${mablagh} ${status}`);

/**
 * Ten installments of 1,000,000 from 1405/09/05 on. At the fixed moment the first is overdue, so
 * the penalty rule can apply to payments on it.
 */
const ten = loanOf(10e6, 0, 10, day(1405, 9, 5));

// Columns: name, plan, amounts paid, items expected, installments counted as paid. In the first
// row 2,500,000 fills two installments of 1,000,000 and leaves 500,000 as a pending third, hence a
// count of 2.
test.each([
  ['whole ones and a part', ten, [2.5e6], ['1000000 paid', '1000000 paid', '500000 pending'], 2],
  ['a begun one first', ten, [5e5, 7e5], ['1000000 paid', '200000 pending'], 1],
  ['a part on a part', ten, [5e5, 3e5], ['800000 pending'], 0],
  ['the bank took a little more', ten, ['1000150!'], ['1000150 paid'], 1],
  ['or a little less', ten, ['999900!', 1e6], ['999900 paid', '1000000 paid'], 2],
  ['more than there is to pay', loanOf(2e6, 0, 2, null), [1e6, 1.3e6], ['1000000 paid', '1300000 paid'], 2],
  [
    'the smaller last one',
    loanOf(100, 0, 3, null, { mablaghKol: '95' }),
    [33, 33, 29],
    ['33 paid', '33 paid', '29 paid'],
    3,
  ],
  [
    'a part of the larger last one',
    loanOf(2e6, 0, 2, null, { mablaghKol: '5000000' }),
    [1e6, 2e6],
    ['1000000 paid', '2000000 pending'],
    1,
  ],
  [
    'cents',
    loanOf(100, 0, 8, null, { aghsatBanki: { teadadAghsat: 8, mablahgEachAghsat: '12.5' } }),
    [12.5, 5.2],
    ['12.5 paid', '5.2 pending'],
    1,
  ],
  ['a purchase takes any amount', purchaseOf(30e6), [2e6, 1e6], ['2000000 paid', '1000000 paid'], 2],
])('%s', (_, plan, amounts, items, count) => {
  const result = paid(plan, ...amounts);
  expect(itemsOf(result)).toEqual(items);
  expect(result.tedadAghsatPardakhtShode).toBe(count);
  const sum = amounts.reduce<number>((total, amount) => total + Number.parseFloat(String(amount)), 0);
  // Holds because no row sets off the penalty rule: an amount over by 150 lies within the slack of
  // 1%, and one over by 1,500,000 is beyond the quarter that may be a penalty.
  expect(Number(result.mablaghPardakhtShode)).toBe(sum);
});

// 40,000 besides 1,000,000 lies between the slack of 10,000 and the most a penalty may be,
// 250,000. It is dropped from the paid sum as well, not only from the items.
test('a penalty for being late pays nothing of the next installment', () => {
  const late = paid(ten, 1.04e6);
  expect([itemsOf(late), late.mablaghPardakhtShode]).toEqual([['1000000 paid'], '1000000']);
  // On time it is a part of the next one.
  expect(itemsOf(paid(loanOf(10e6, 0, 10, day(1405, 10, 20)), 1.04e6))).toEqual(['1000000 paid', '40000 pending']);
});

// 200 is left, more than rounding explains, so only the count of two paid installments out of two
// can settle this loan.
test('the last payment settles a loan for which the bank took a little less', () => {
  const loan = paid(loanOf(2e6, 0, 2, day(1405, 9, 5)), '999900!', '999900!');
  expect(planRemaining(loan)).toBe(200);
  expect(isSettled(loan)).toBe(true);
  expect(nextDueDate(loan)).toBeNull();
});

const nextOf = (plan: Aghsat) => formatJalaliDate(nextDueDate(plan)!, 'en');

// Whole months count, not payments: 4,500,000 at 3,000,000 a month is one month and a half, so the
// date stays until another 1,500,000 completes the second. 2,999,000 still passes for a whole
// month, as it is short by less than 1%.
test('what is due of a monthly purchase moves on with what was paid, and back', () => {
  const fridge = purchaseOf(30e6, { mablaghMahane: '3000000', ruzSarresid: 5, reminderDate: dayText(1405, 11, 5) });
  const stands = (plan: Aghsat) => [amountDueNow(plan, now), nextOf(plan)];
  expect(stands(fridge)).toEqual([3e6, '1405/11/05']);
  expect(stands(paid(fridge, 3e6))).toEqual([3e6, '1405/12/05']);
  expect(stands(paid(fridge, 3e6, 15e5))).toEqual([15e5, '1405/12/05']);
  const thrice = paid(fridge, 3e6, 15e5, 15e5);
  expect(stands(thrice)).toEqual([3e6, '1406/01/05']);
  expect(stands(withoutPayment(thrice, ids[2]!))).toEqual([15e5, '1405/12/05']);
  expect(stands(paid(fridge, 2_999_000))).toEqual([3e6, '1405/12/05']);
  // Whoever typed 1 for the month would be paying for a million years.
  expect(stands(paid(purchaseOf(30e6, { ...fridge.aghsatShakhs, mablaghMahane: '1' }), 12e6))).toEqual([
    1,
    '1405/11/05',
  ]);
});

// 100.1 less 66.7 is not exactly 33.4 in binary fractions; without a tolerance the exact rest
// could be refused.
test('what is left may be paid to the cent', () => {
  const left = paid(purchaseOf(100.1), 66.7);
  expect([33.4, 33.5].map((amount) => exceedsRemaining(left, amount))).toEqual([false, true]);
});

// The second payment completes the begun installment with 700,000 and pays two more, so it has a
// hand in three items. Taking it back must shrink the first to 300,000 again and remove the other
// two.
test('a payment is taken back whole and leaves the others', () => {
  const first = paid(ten, 3e5);
  const second = paid(ten, 3e5, 27e5);
  expect(itemsOf(second)).toEqual(['1000000 paid', '1000000 paid', '1000000 paid']);
  expect(latestPaymentOf(second)).toEqual({ id: ids[1], itemIds: second.items.map(({ id }) => id) });
  expect(new Set(second.items.map(({ id }) => id)).size).toBe(3);
  expect(withoutPayment(second, ids[1]!)).toEqual(first);
  // Its place among the items names it too.
  expect(withoutPayment(second, second.items[1]!.id)).toEqual(first);
  expect(nextOf(first)).toBe('1405/09/05');
  // The very same object, not an equal copy, when no payment goes by that id.
  expect(withoutPayment(second, 'unknown')).toBe(second);
});

test('the earlier of two payments on one installment can go too', () => {
  const other = withoutPayment(paid(ten, 3e5, 7e5, 1e6), ids[0]!);
  expect(itemsOf(other)).toEqual(['700000 pending', '1000000 paid']);
  expect(other.tedadAghsatPardakhtShode).toBe(1);
});

// The helper dates all payments alike, so this one builds its own. The first part keeps its day on
// the item and the second on its link; the schedule takes the later day, when the installment
// became whole.
test('an installment that was paid in two parts counts on the day of each', () => {
  const days = [dayText(1405, 12, 28), dayText(1406, 1, 5)];
  const loan = [6e5, 4e5].reduce<Aghsat>(
    (held, amount, index) => withPayment(held, { id: ids[index]!, amount, tarikhPardakht: days[index]! }, now),
    ten,
  );
  const [earlier, later] = [`600000 ${days[0]}`, `400000 ${days[1]}`];
  const partsOf = ({ items }: Aghsat) =>
    asPaid(items).map(({ mablagh, tarikhPardakht }) => `${mablagh} ${tarikhPardakht}`);
  expect(partsOf(loan)).toEqual([earlier, later]);
  expect(buildInstallmentSchedule(loan, now)[0]).toMatchObject({ amount: 1e6, paidAt: days[1] });
  expect(partsOf(withoutPayment(loan, ids[0]!))).toEqual([later]);
});

// The last two links were made a day apart, so only their shared transaction joins them, and
// naming either item takes back both.
test('links without ids belong together by their moment or their transaction', () => {
  const item = (id: string, link: object) => ({ id, mablagh: '1000000', status: 'paid', transactions: [link] });
  const link = (more: object) => ({ mablagh: '1000000', ...more });
  const plan = loanOf(10e6, 0, 10, null, {
    items: [
      item('old', link({ createdAt: dayText(1405, 8, 1) })),
      item('one', link({ transactionId: 't', createdAt: dayText(1405, 9, 1) })),
      item('two', link({ transactionId: 't', createdAt: dayText(1405, 9, 2) })),
    ],
  });
  expect(latestPaymentOf(plan)?.itemIds).toEqual(['one', 'two']);
  expect(withoutPayment(plan, 'two').items.map(({ id }) => id)).toEqual(['old']);
});

// 24% on 12,000,000 over 12 months adds 1,560,000, which makes 1,130,000 a month. Three of them
// leave 13,560,000 - 3,390,000 = 10,170,000. Having no links, these items are not joined into one
// payment.
test('installments paid before the loan was entered lie on their due dates and go one by one', () => {
  const loan = withPaidBefore(loanOf(12e6, 24, 12, day(1405, 7, 14)), 3, now);
  expect(loan.items.map(({ tarikhPardakht }) => formatJalaliDate(tarikhPardakht!, 'en'))).toEqual([
    '1405/07/14',
    '1405/08/14',
    '1405/09/14',
  ]);
  expect([planRemaining(loan), loan.tedadAghsatPardakhtShode, nextOf(loan)]).toEqual([10_170_000, 3, '1405/10/14']);
  const latest = latestPaymentOf(loan)!;
  expect(latest.itemIds).toEqual([loan.items[2]!.id]);
  expect(withoutPayment(loan, latest.id).tedadAghsatPardakhtShode).toBe(2);
});

// Four installments are paid by now, but the count sent is 3: the fourth has a payment of its own
// behind it.
test('an edit of a loan tells the server what no payment tells it', () => {
  const loan = paid(withPaidBefore(loanOf(12e6, 24, 12, day(1405, 7, 14)), 3, now), 1_130_000);
  const terms = { mablaghVam: '12000000', soodDarsad: '24', paidInstallmentsCount: 3 };
  expect(Aghsat.body(loan)).toMatchObject({ aghsatBanki: terms });
});
