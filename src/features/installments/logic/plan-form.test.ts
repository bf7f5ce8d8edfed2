/*
 * Takes plans through the form and back: a plan is opened as a form, changed, checked for missing
 * or contradictory input, and turned into a plan again. The tests guard two things above all:
 * derived amounts are recomputed only when one of their inputs changes, and payments already made
 * limit what an edit may do.
 */
import { expect, test } from 'vitest';
import { nextDueDate } from '#core/model/installments/due-dates.ts';
import { day, purchaseOf } from '#core/model/installments/testing.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import {
  changedForm,
  eachOf,
  formOfPlan,
  isMismatch,
  missingInAmount,
  missingInTerms,
  newPlanOfForm,
  type PlanForm,
  planOfForm,
} from './plan-form.ts';

const today = new Date(2026, 11, 30);
const blank = Aghsat.read({ id: 'new' });
/**
 * Goes through changedForm, not a plain spread, so that the calculator runs on the given inputs.
 */
const filled = (part: Partial<PlanForm>): PlanForm =>
  changedForm(formOfPlan(blank, today), { isLoan: true, party: 'banki', title: 'Home', accountId: 'card', ...part });

test('the calculator fills in the total and the installments, and the loan keeps principal and rate', () => {
  // The count is left at its default of 12, so the interest is 10,000,000 × 18 × 13 / 2400 =
  // 975,000.
  const form = filled({ calculates: true, principalText: '10000000', rateText: '18' });
  expect(form).toMatchObject({ totalText: '10975000', eachText: '914583' });
  const plan = planOfForm(form, blank);
  expect(plan.aghsatBanki).toMatchObject({ mablaghVam: '10000000', soodDarsad: '18', mablahgEachAghsat: '914583' });
  // What was agreed with the bank may differ from the formula: only a change computes it anew.
  const paid = { ...plan, tedadAghsatPardakhtShode: 2, mablaghPardakhtShode: '1829166' };
  const later = changedForm(formOfPlan(paid, today), { firstDue: new Date(2027, 0, 30) });
  // Changed terms clear the stored next due date, so it is derived again: with two paid, the third
  // installment counted from 30 January is due.
  expect(nextDueDate(planOfForm(later, paid))).toEqual(new Date(2027, 2, 30));
  const agreed = formOfPlan({ ...plan, mablaghKol: '11000000' }, today);
  expect(agreed.totalText).toBe('11000000');
  expect(changedForm(agreed, { title: 'Other' }).totalText).toBe('11000000');
  // The count is a calculator input, so the agreed 11,000,000 gives way to 10,000,000 plus
  // 1,875,000 of interest.
  expect(changedForm(agreed, { countText: '24' }).totalText).toBe('11875000');
  // Also a calculator input, but there is no estimate for installments that are not monthly, so
  // the total stays.
  expect(changedForm(agreed, { isMonthly: false }).totalText).toBe('11000000');
});

// Installments may add up to between half and twice the total: 12 × 40,000 = 480,000 is below
// 600,000. The fifth row is within that range, yet 35 × 3,762,731 already exceeds 100,000,000 and
// leaves nothing for the last one.
test.each([
  ['1200000', '12', '', false],
  ['1200000', '12', '500000', true],
  ['1200000', '12', '40000', true],
  ['1200000', '12', '60000', false],
  ['100000000', '36', '3762731', true],
  ['135458333', '36', '3762731', false],
])('a total of %s in %s installments of %s belongs together unless %s', (totalText, countText, eachText, wrong) => {
  const form = filled({ totalText, countText, eachText });
  expect(isMismatch(form)).toBe(wrong);
  // A mismatch is reported with the terms only; the amount page stays complete.
  expect(Object.values(missingInAmount(form, undefined, true))).not.toContain(true);
  expect(missingInTerms(form, undefined)).toEqual({ count: false, each: wrong, interval: false });
});

test('the number of installments can be deleted and typed anew', () => {
  const form = filled({ totalText: '1200000', countText: '' });
  // An empty count reads as 0, which must give an installment of 0 and not a division by zero.
  expect([eachOf(form), missingInTerms(form, undefined).count]).toEqual([0, true]);
  expect(eachOf(changedForm(form, { countText: '24' }))).toBe(50_000);
});

test('a running loan does not pass for settled by a slip in the number of its installments', () => {
  const plan = newPlanOfForm(filled({ totalText: '1200000', paidBeforeText: '5' }), blank, today);
  const isComplete = (countText: string, of = plan) =>
    !missingInTerms(changedForm(formOfPlan(of, today), { countText }), of).count;
  // Five are paid and money is still owed, so 2 and 5 would leave no installment for the rest; 6
  // leaves one.
  expect(['2', '5', '6'].map((count) => isComplete(count))).toEqual([false, false, true]);
  // The bank took a little less for the last ones.
  const settled = { ...plan, tedadAghsatPardakhtShode: 12, mablaghPardakhtShode: '1199000' };
  // An unchanged count is accepted even though 1,000 of the total was never paid.
  expect(isComplete('12', settled)).toBe(true);
});

test('a loan that began earlier is entered with what was paid, never more than there is', () => {
  const firstDue = day(1405, 6, 31);
  const form = filled({ totalText: '600', countText: '6', firstDue, paidBeforeText: '3' });
  const plan = newPlanOfForm(form, blank, today);
  expect(plan).toMatchObject({ tedadAghsatPardakhtShode: 3, mablaghPardakhtShode: '300' });
  // The first due date is the 31st, but the ninth month has 30 days, so the fourth installment
  // falls on the 30th.
  expect(new Date(plan.aghsatBanki!.tarikhNextAghsat!)).toEqual(day(1405, 9, 30));
  // Eight is cut to the six installments that exist.
  expect(newPlanOfForm({ ...form, paidBeforeText: '8' }, blank, today).items).toHaveLength(6);
});

test('editing a purchase keeps its monthly terms, and its total stays above what was paid', () => {
  const terms = { enableReminder: true, reminderDate: today.toISOString(), mablaghMahane: '3000', ruzSarresid: 9 };
  const plan = purchaseOf(900_000, terms, { mablaghPardakhtShode: '300000' });
  const form = formOfPlan(plan, today);
  // The due day is recomputed only when the next date moves to another day, so an edit of the
  // title must leave it and the monthly amount alone.
  expect(planOfForm({ ...form, title: 'Phone' }, plan).aghsatShakhs).toEqual(plan.aghsatShakhs);
  const lacksTotal = (totalText: string) => missingInAmount({ ...form, totalText }, plan, true).total;
  // A total equal to the 300,000 already paid is allowed; one unit less is not.
  expect([lacksTotal('299999'), lacksTotal('300000')]).toEqual([true, false]);
});
