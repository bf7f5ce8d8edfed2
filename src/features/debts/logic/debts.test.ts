/*
 * Pins down the rules of debts as plain calculations: what is left, which way money moves, how
 * form, payment and transaction turn into one another, and which question is asked. Nothing here
 * touches storage; records are built by read, and the current time is handed in as a fixed date,
 * so results do not depend on the clock. Most cases start from one debt of 1000 toman to the
 * contact "reza" and vary a field or two. Several cases cross rial and toman, where ten rials make
 * one toman.
 */
import { expect, test } from 'vitest';
import {
  exceedsRemaining,
  openingTransactionOf,
  paymentOfMovement,
  repaymentProgress,
  transactionOfPayment,
} from '#core/model/debts.ts';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { inStep } from '#core/model/recorded-with.ts';
import { Contract } from '#core/model/records/contract.ts';
import { Talab } from '#core/model/records/talab.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { overdueKey } from '#core/state/hidden-questions.ts';
import { debtOfForm, formOfDebt, newDebtForm, withDirection } from './debt-form.ts';
import { amountPaidBy, emptyPayment, paymentFormOf } from './payments.ts';
import { awaitedRepayment, chooseDebtQuestion, dueDateKey } from './questions.ts';

const today = new Date('2026-12-30T08:00:00Z');
const debt = (more: object = {}) =>
  Talab.read({ id: 'd', mablagh: '1000', currencyId: tomanCurrencyId, mokhatabId: 'reza', ...more });
/**
 * Payments reduced to their amount, which is all that repaymentProgress is given here.
 */
const paid = (...amounts: string[]) => amounts.map((mablagh) => ({ mablagh }));

// Paying 700 of 500 keeps 700 as paid but leaves 0, not -200. The sum 0.1 + 0.2 is slightly more
// than 0.3 in floating point and must still settle with exactly 0 left. An unreadable amount
// beside 999.9 does not settle 1000.
test.each([
  ['1000', ['400', '600'], { paid: 1000, remaining: 0, settled: true }],
  ['500', ['700'], { paid: 700, remaining: 0, settled: true }],
  ['0.3', ['0.1', '0.2'], { remaining: 0, settled: true }],
  ['1000', ['x', '999.9'], { settled: false }],
  ['1000', [], { paid: 0, remaining: 1000, settled: false }],
])('of %s, paid %j', (mablagh, amounts, progress) => {
  // toMatchObject compares just the fields that a row names, so a row may leave out paid or
  // remaining.
  expect(repaymentProgress({ mablagh }, paid(...amounts))).toMatchObject(progress);
});

test('the form proposes exactly what is left, which it then accepts', () => {
  // 100.5 less 40 leaves 60.5. The debt passed below is of 1000, but the form takes its amount
  // from the remaining that it is given, so 60.5 is proposed and 61 is already too much.
  const progress = repaymentProgress({ mablagh: '100.5' }, paid('40'));
  const form = paymentFormOf(debt(), progress.remaining, today, undefined);
  expect(form.amountText).toBe('60.5');
  expect(exceedsRemaining(Number(form.amountText), progress)).toBe(false);
  expect(exceedsRemaining(61, progress)).toBe(true);
});

test('lending is an expense and its repayment an income; borrowing the other way round', () => {
  // Gives the type of the opening transaction first, then that of a payment; the two have to be
  // opposites.
  const types = (no: string) => {
    const one = debt({ no });
    const payment = transactionOfPayment(one, emptyPayment('p', one, today), 't');
    return [openingTransactionOf(one, 't', today).transactionType, payment.transactionType];
  };
  expect(types('talab')).toEqual(['hazine', 'daramad']);
  expect(types('bedehi')).toEqual(['daramad', 'hazine']);
});

test('a debt that moves to somebody else carries that person, and keeps its own when nothing changes', () => {
  const [reza, mina] = ['reza', 'mina'].map((id) => Contract.read({ id, firstName: id }));
  const held = debt({ mokhatab: reza, transactionId: 't', sabtTarakonesh: false });
  // No contact is passed, yet the person stays, because the form still names the id that the held
  // debt has. Fields that the form does not know, such as transactionId, survive through the held
  // debt.
  expect(debtOfForm(formOfDebt(held), held, undefined)).toEqual(held);
  expect(debtOfForm({ ...formOfDebt(held), contactId: 'mina' }, held, mina).mokhatab).toBe(mina);
  const form = { ...newDebtForm(tomanCurrencyId), categoryId: 'gifts' };
  expect(withDirection(form, 'bedehi').categoryId).toBeNull();
  // An unchanged direction returns the very same form, hence toBe; a changed one drops the
  // category.
  expect(withDirection(form, 'talab')).toBe(form);
});

test('the transaction of a payment follows it in what was changed, and keeps what was changed in it', () => {
  const before = { ...emptyPayment('p', debt(), today), mablagh: '400', tozihat: 'نقد' };
  const recorded = transactionOfPayment(debt(), before, 't');
  // Between recorded and edited only the amount (400 to 600) and the account differ, so inStep
  // carries over these two. Category and description were changed in the transaction itself and
  // stay.
  const edited = transactionOfPayment(debt(), { ...before, mablagh: '600', hesabBankiId: 'cash' }, 't');
  const transaction = { ...recorded, categoryId: 'gifts', description: 'from Reza' };
  expect(inStep(transaction, recorded, edited)).toEqual({ ...transaction, mablagh: '600', hesabBankiId: 'cash' });
});

// With 1000 toman left, 4000 rials pay 400. A missing currency counts as rial, and 4000 toman are
// capped at the 1000 that are left.
test.each([
  ['4000', rialCurrencyId, 400],
  ['4000', null, 400],
  ['4000', tomanCurrencyId, 1000],
])('a transaction of %s pays in the money of the debt', (mablagh, currencyId, amount) => {
  expect(amountPaidBy(Transaction.read({ id: 't', mablagh, currencyId }), debt(), 1000)).toBe(amount);
});

const due = '2026-12-01T08:00:00.000Z';
const open = repaymentProgress(debt(), []);
const settled = repaymentProgress(debt(), paid('1000'));

// Each row gives the debt's fields, whether a transaction matches, the hidden questions and the
// expected one. Being overdue goes before a match; once that is put off, the match gets its turn.
test.each<[string, object, boolean, readonly string[], string | undefined]>([
  ['late', { sarResid: due }, true, [], 'overdue'],
  ['late and put off', { sarResid: due }, true, [overdueKey('talab', 'd', due)], 'match'],
  ['without a due date', {}, false, [], 'dueDate'],
  ['without a due date that anybody wants to tell', {}, false, [dueDateKey(debt())], undefined],
  ['still to come', { sarResid: '2027-02-01' }, false, [], undefined],
])('a debt that is %s', (_case, more, hasMatch, hidden, question) => {
  const isHidden = (key: string) => hidden.includes(key);
  expect(chooseDebtQuestion(debt(more), open, hasMatch, isHidden, today)).toBe(question);
  // A settled debt is asked nothing, whatever else the row says.
  expect(chooseDebtQuestion(debt(more), settled, hasMatch, isHidden, today)).toBeUndefined();
});

test('what is awaited is the rest, within months when nobody said until when', () => {
  const some = repaymentProgress(debt(), paid('400'));
  // Of 1000, 400 are paid, so 600 are awaited. Without a due date the search ends today and
  // reaches back 120 days; with one it reaches back 14.
  expect(awaitedRepayment(debt(), some, today)).toMatchObject({ amount: 600, due: today, daysBefore: 120 });
  expect(awaitedRepayment(debt({ sarResid: due }), some, today)).toMatchObject({ due, daysBefore: 14 });
  expect(awaitedRepayment(debt(), settled, today)).toBeUndefined();
});

test('whoever corrects the transaction of a payment corrects the payment, in the currency of the debt', () => {
  const payment = { ...emptyPayment('p', debt(), today), mablagh: '400' };
  const before = transactionOfPayment(debt(), payment, 't');
  // 3000 rials become 300 in the payment, since a payment has no currency of its own and is read
  // in that of the debt.
  const after = { ...before, mablagh: '3000', currencyId: rialCurrencyId, tarikh: '2026-12-01T08:00:00.000Z' };
  expect(paymentOfMovement(payment, debt(), before, after)).toEqual({
    ...payment,
    mablagh: '300',
    tarikh: after.tarikh,
  });
  // A new description alone leaves the payment as it was.
  expect(paymentOfMovement(payment, debt(), before, { ...before, description: 'Dinner' })).toEqual(payment);
});
