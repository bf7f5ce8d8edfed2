/*
 * Checks how the entries about a recurring payment become a record, above all where its next due
 * date lands. Forms are spread from one shared empty form, turned into records by recordOfRule or
 * ruleOfMonthDay, and their nextRunAt is compared with Jalali dates. The current time goes in as
 * an argument, so no result hangs on the day of the run.
 */
import { expect, test } from 'vitest';
import { formatJalaliDate, jalaliToDate } from '#core/model/jalali.ts';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { nextOccurrence } from '#core/model/occurrences.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import {
  formOfRule,
  missingInRule,
  newRuleForm,
  type RuleForm,
  recordOfRule,
  ruleOfMonthDay,
  withAmountMode,
} from './rule-form.ts';

const start = new Date('2025-03-21T09:00');
const empty = newRuleForm(start, tomanCurrencyId);
/**
 * In the Jalali calendar this is 1404/04/10: a due date of 1404/03/22 has passed, one of
 * 1404/04/22 is still to come.
 */
const now = new Date('2025-07-01T12:00');
const newRecord = (form: RuleForm, isGuess = false) => recordOfRule(form, undefined, isGuess, now);

test('a payment that records itself needs to know its amount, category and account', () => {
  const auto = { ...empty, amountText: '5', confirmMode: 'auto' };
  const missing = (form: RuleForm) =>
    Object.entries(missingInRule(form)).flatMap(([part, isMissing]) => (isMissing ? [part] : []));
  expect(missing(empty)).toEqual(['amount']);
  expect(missing({ ...empty, amountText: '5' })).toEqual([]);
  expect(missing({ ...auto, categoryId: 'rent' })).toEqual(['account']);
  expect(missing({ ...auto, categoryId: 'rent', accountId: 'card' })).toEqual([]);
  // Switching to variable also sets confirmMode back to manual, which lifts the demand for a
  // category and an account. The empty amount is then stored as '0'.
  const variable = withAmountMode({ ...auto, amountText: '' }, 'variable');
  expect(missing(variable)).toEqual([]);
  expect(newRecord(variable)).toMatchObject({ mablagh: '0', confirmMode: 'manual' });
});

test('a new payment is first due when it starts', () => {
  const saved = newRecord({ ...empty, title: ' Rent ', amountText: '5' });
  expect(saved).toMatchObject({ title: 'Rent', startDate: start.toISOString(), nextRunAt: start.toISOString() });
});

test('an edit moves the next due date only with the schedule, and never back behind the last payment', () => {
  const on = (month: number, day: number) => jalaliToDate(1404, month, day).toISOString();
  const rule = RecurringTransaction.read({
    id: 'r',
    mablagh: '500000',
    startDate: on(1, 10),
    nextRunAt: on(3, 10),
    // Two days early.
    lastRunAt: on(2, 8),
    tags: ['home'],
  });
  const form = formOfRule(rule);
  // The form has no field for tags; they survive because the record is built on the held one.
  const edited = (part: Partial<RuleForm>, held = rule) => recordOfRule({ ...form, ...part }, held, false, now);
  // It had no currency, which means rials.
  expect(edited({ title: 'Rent' })).toEqual({
    ...rule,
    title: 'Rent',
    currencyId: rialCurrencyId,
  });
  const moved = { startDate: jalaliToDate(1404, 1, 9) };
  // The old schedule had settled 2/10, though it was paid on 2/8. Counting from 2/8 alone would
  // make 2/9 due again; the later of the two skips 1/9 and 2/9.
  expect(edited(moved).nextRunAt).toBe(on(3, 9));
  // With no last payment nothing counts as settled, so the moved first day itself is due.
  expect(edited(moved, { ...rule, lastRunAt: null }).nextRunAt).toBe(on(1, 9));
});

test('a payment that begins to record itself leaves the past alone, unless the person chose a first day in it', () => {
  const auto = { ...empty, confirmMode: 'auto', startDate: jalaliToDate(1404, 2, 22) };
  const next = jalaliToDate(1404, 4, 22).toISOString();
  expect(newRecord(auto).nextRunAt).toBe(auto.startDate.toISOString());
  expect(newRecord(auto, true).nextRunAt).toBe(next);
  const asked = newRecord({ ...auto, confirmMode: 'manual' });
  // Here isGuess is false, but the held payment was manual: 2/22 and 3/22 were never to record
  // themselves and are passed over.
  expect(recordOfRule(auto, asked, false, now).nextRunAt).toBe(next);
});

test.each([
  ['the 31st, told in the shortest month', [1405, 12, 10], 31, ['1405/12/29', '1406/01/31', '1406/02/31']],
  ['the 31st, told on the last day of a shorter month', [1405, 8, 30], 31, ['1405/08/30', '1405/09/30', '1405/10/30']],
  ['a day that has passed', [1405, 11, 10], 5, ['1405/12/05', '1406/01/05', '1406/02/05']],
  ['today', [1405, 11, 10], 10, ['1405/11/10', '1405/12/10', '1406/01/10']],
] as const)('a rent of each month falls due on its day: %s', (_, [year, month, date], day, expected) => {
  // For the 31st, told on 1405/12/10, the record begins on 1405/06/31, the nearest month back that
  // has 31 days. That first day lets 12/29 be followed by 01/31 and not by 01/29.
  const told = ruleOfMonthDay({ ...empty, amountText: '5' }, day, jalaliToDate(year, month, date));
  const duesOf = (rule: RecurringTransaction) => {
    const first = new Date(rule.nextRunAt);
    const second = nextOccurrence(rule, first);
    return [first, second, nextOccurrence(rule, second)].map((due) => formatJalaliDate(due, 'en'));
  };
  expect(duesOf(told)).toEqual(expected);
  // Another rhythm asks for nothing of the time before it was told.
  const rare = recordOfRule({ ...formOfRule(told), intervalCount: 2 }, told, false, now);
  // Every second month is counted from the first day, so it may step over the told date; it must
  // not land before it.
  expect(Date.parse(rare.nextRunAt)).toBeGreaterThanOrEqual(Date.parse(told.nextRunAt));
});
