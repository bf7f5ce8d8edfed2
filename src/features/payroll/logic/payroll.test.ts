/*
 * Checks the payroll rules from the typed times of a shift to the net pay, with results worked out
 * beforehand. Shifts are built through the shift form, so its conversion of times and dates is
 * tested along with payslipOf. The other tests cover pay in another currency, a night shift moved
 * to another date, and the choice of rules for a year.
 */
import { expect, test } from 'vitest';
import { jalaliToDate } from '#core/model/jalali.ts';
import { CurrencyRates, rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { Employment } from '#core/model/records/employment.ts';
import { WagePolicy } from '#core/model/records/wage-policy.ts';
import { payslipOf } from './payslip.ts';
import { formOfShift, minutesOfForm, newShiftForm, type PunchRow, shiftOfForm } from './shift-form.ts';
import { barePolicy, policyForYear, policyIn } from './wage-policy.ts';
import { minutesOfShifts } from './work-time.ts';

/**
 * Sets only the allowances and tax brackets. The expected sums also rest on what WagePolicy.read
 * fills in: 7.33 hours a day, a divisor of 220, overtime at 1.4, night at 0.35, Fridays at 0.4 and
 * insurance at 0.07.
 */
const policy = WagePolicy.read({
  id: 'p',
  year: 1405,
  housingAllowance: 900_000,
  foodAllowance: 2_200_000,
  childAllowancePerChild: 1_040_000,
  seniorityDaily: 9_400,
  taxBrackets: [
    { lower: 24e6, upper: 30e6, rate: 0.1 },
    { lower: 30e6, upper: 38e6, rate: 0.15 },
    { lower: 38e6, upper: 50e6, rate: 0.2 },
    { lower: 50e6, rate: 0.25 },
  ],
  isActive: true,
});
/**
 * Names no pay basis, so the cases rely on Employment.read making it a fixed monthly salary, the
 * one kind that brings allowances.
 */
const monthly = { id: 'j', baseSalary: '22000000', currencyId: tomanCurrencyId };
// 5 Dey 1405 is a Saturday.
const day = (number: number) => jalaliToDate(1405, 10, number);
const shift = (on: Date, checkIn: string, checkOut: string, kind = 'work') => {
  const row: PunchRow = { id: 'r', checkIn, checkOut };
  // A checkOut earlier than checkIn lands on the next day, which is how '22:00' to '06:00' becomes
  // eight hours.
  return shiftOfForm({ ...newShiftForm('j', on), kind, rows: [row] }, 's');
};
/**
 * Ten hours are 600 minutes, of which 439.8 are regular and 160.2 overtime.
 */
const long = shift(day(5), '08:00', '18:00');

// The last three numbers of each case are insurance, tax and net. For the Friday, six hours at
// 100,000 add 240,000 to the 25,100,000 of salary, housing and food; 7% of 25,340,000 is
// 1,773,800, and the remaining 23,566,200 stays below the first bracket.
test.each([
  [
    'two children, three years',
    { childCount: 2, seniorityYears: 3 },
    [shift(day(5), '08:00', '15:00')],
    1_776_740,
    168_526,
    25_516_734,
  ],
  ['overtime', {}, [long], 1_783_166, 0, 23_690_634],
  ['a night', {}, [long, shift(day(6), '22:00', '06:00')], 1_809_332, 3_827, 24_034_441],
  ['a Friday', {}, [shift(day(4), '08:00', '14:00')], 1_773_800, 0, 23_566_200],
  [
    'half a post',
    { workRatio: 0.5, childCount: 1, seniorityYears: 1 },
    [shift(day(5), '08:00', '12:00')],
    888_370,
    0,
    12_842_630,
  ],
  ['by the day', { payBasis: 'daily', dailyRate: '2000000' }, [long], 211_394, 0, 2_808_524],
  ['only leave', {}, [shift(day(5), '08:00', '16:00', 'leave')], 1_757_000, 0, 23_343_000],
] as const)('a payslip comes out to the toman: %s', (_name, terms, shifts, insurance, tax, net) => {
  const payslip = payslipOf(new Set(), Employment.read({ ...monthly, ...terms }), shifts, policy);
  expect([payslip.insurance, payslip.tax, payslip.net].map(Math.round)).toEqual([insurance, tax, net]);
});

test('a job in rials is paid by the same rules, ten times as many', () => {
  const rates = new CurrencyRates();
  const job = Employment.read({ id: 'j', baseSalary: '220000000', childCount: 2, seniorityYears: 3 });
  // The job's amounts are in rials, so the policy must be converted first: payslipOf itself
  // converts nothing.
  const inRials = policyIn(policy, rialCurrencyId, rates)!;
  const { tax, net } = payslipOf(new Set(), job, [shift(day(5), '08:00', '15:00')], inRials);
  expect([tax, net].map(Math.round)).toEqual([1_685_260, 255_167_340]);
  expect(policyIn(policy, 'dollar', rates)).toBeUndefined();
});

test('a night keeps its hours when its date is corrected; leave has none', () => {
  const night = shift(day(6), '22:00', '06:00');
  // day(1) is only the fallback for a shift without a date and plays no part here.
  const moved = { ...formOfShift(night, day(1)), date: day(7) };
  expect(minutesOfForm(moved)).toBe(480);
  expect(minutesOfShifts([shiftOfForm(moved, 's'), shiftOfForm({ ...moved, kind: 'leave' }, 't')])).toBe(480);
});

test('a year without rules of its own takes the newest ones in force', () => {
  const of = (year: number, isActive = true) => ({ ...barePolicy(year), isActive });
  const yearFor = (year: number, ...known: WagePolicy[]) => policyForYear(known, year)?.year;
  expect(yearFor(1406, of(1404), of(1405))).toBe(1405);
  // With no rules for 1402, the newest active ones win, not those of the nearest year.
  expect(yearFor(1402, of(1404), of(1405))).toBe(1405);
  expect(policyForYear([of(1403, false), of(1403)], 1403)?.isActive).toBe(true);
  // When none is active, the last in the list is taken, whatever its year.
  expect(yearFor(1404, of(1401, false), of(1402, false))).toBe(1402);
  expect(yearFor(1404)).toBeUndefined();
});
