/*
 * Checks which question an open plan gets, which transactions may be its next payment, and what
 * its past payments say about its terms. What comes from questions.ts takes the view of a plan, so
 * those plans go through viewOfPlan first; the suggestions read the plan itself. Today is a fixed
 * day, so lateness does not depend on the clock.
 */
import { expect, test } from 'vitest';
import { withPayment } from '#core/model/installments/payments.ts';
import { day as dayOf, dayText, loanOf, purchaseOf } from '#core/model/installments/testing.ts';
import { toJalali } from '#core/model/jalali.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { viewOfPlan } from './plan-view.ts';
import { awaitedPayment, choosePlanQuestion, sinceLastPayment } from './questions.ts';
import { nextDueOnceRight, suggestTerms } from './suggested-terms.ts';

const today = dayOf(1405, 10, 9);
const bank = { tarafNoe: 'banki', hesabBankiId: 'card' };
/**
 * Hiding goes by a part of the key: 'taraf' is enough to hide aghsat.taraf.p of a plan p.
 */
const asked = (plan: Aghsat, hidden: readonly string[] = [], hasMatch = false) =>
  choosePlanQuestion(
    viewOfPlan(plan, today),
    hasMatch,
    (question) => hidden.some((part) => question.includes(part)),
    today,
  );

// Due today is not late, as only an earlier day number counts. Money lent lacks terms too, but a
// plan that is received returns before terms and account are looked at.
test.each([
  ['a late installment', loanOf(1200, 0, 12, dayOf(1405, 10, 8), bank), 'overdue'],
  ['one that is due today', loanOf(1200, 0, 12, today, bank), undefined],
  ['a loan of nobody knows whom', loanOf(1200, 0, 12, today), 'taraf'],
  ['a loan without an account', loanOf(1200, 0, 12, today, { tarafNoe: 'banki' }), 'account'],
  ['a purchase without terms', purchaseOf(1200, {}, { tarafNoe: 'store' }), 'terms'],
  ['money lent', purchaseOf(1200, {}, { tarafNoe: 'shakhs', jahat: 'talab' }), undefined],
  ['a settled loan', loanOf(1200, 0, 12, dayOf(1405, 1, 1), { mablaghPardakhtShode: '1200' }), undefined],
])('%s is asked about: %s', (_, plan, question) => {
  expect(asked(plan)).toBe(question);
});

test('what was put off makes room for the next question', () => {
  const late = loanOf(1200, 0, 12, dayOf(1405, 10, 8));
  // A match comes before the missing party, yet only once the late installment is put off.
  expect([asked(late, ['overdue']), asked(late, ['overdue'], true)]).toEqual(['taraf', 'retroMatch']);
  expect(asked(late, ['overdue', 'taraf'])).toBe('account');
});

/**
 * The date doubles as the id, so two payments on one day would share it.
 */
const paidOn = (plan: Aghsat, amount: number, ...date: [number, number, number]) =>
  withPayment(plan, { id: `${date}`, amount, tarikhPardakht: dayText(...date) }, today);

test('only what was spent after the last payment may be the next one', () => {
  const plan = paidOn(loanOf(1200, 0, 12, dayOf(1405, 8, 1), bank), 100, 1405, 9, 1);
  const spent = [dayText(1405, 8, 30), dayText(1405, 9, 2)].map((tarikh, id) =>
    Transaction.read({ id: `${id}`, tarikh }),
  );
  const view = viewOfPlan(plan, today);
  expect(sinceLastPayment(view, spent)).toEqual([spent[1]]);
  // 1200 in 12 parts is 100; with the first part paid, the next is due a month after 1405/8/1.
  expect(awaitedPayment(view)).toMatchObject({ amount: 100, due: dayOf(1405, 9, 1), accountId: 'card' });
});

test('the payments so far suggest the terms', () => {
  // Paid on the days 5, 5, 28 and 28 of four months. The middle of 3, 5, 7 and 100 is (5 + 7) / 2
  // = 6, so the one large payment does not pull it up; the days tie at two each and the earlier
  // one wins.
  const plan = [3, 5, 7, 100].reduce(
    (held, amount, month) => paidOn(held, amount, 1405, month + 1, month < 2 ? 5 : 28),
    purchaseOf(1200),
  );
  expect(suggestTerms(plan)).toEqual({ monthly: 6, day: 5, principal: 1200 });
  expect(suggestTerms(purchaseOf(0))).toEqual({ monthly: null, day: null, principal: null });
});

// The payment is on 1405/10/9. A date more than 45 days after it, or not after it at all, is
// replaced by the due day of the following month; 1405/11/5 is 26 days away and stays.
test.each([
  ['ten months too far, moved by a tenth of the real amount', dayOf(1406, 8, 15), dayOf(1405, 11, 15)],
  ['not moved at all, by ten times the amount', dayOf(1405, 10, 5), dayOf(1405, 11, 5)],
  ['right', dayOf(1405, 11, 5), dayOf(1405, 11, 5)],
])('a monthly amount is put right while the next due date is %s', (_, held, next) => {
  const terms = { mablaghMahane: '300', ruzSarresid: toJalali(held).day, reminderDate: held.toISOString() };
  const items = [{ id: 'i', mablagh: '3000', status: 'paid', tarikhPardakht: today.toISOString() }];
  expect(nextDueOnceRight(purchaseOf(30_000, terms, { items }))).toEqual(next);
});
