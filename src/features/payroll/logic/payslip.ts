// What one job pays for one month. All amounts are in the job's own currency and unrounded: each is rounded where it is
// shown.
import { isoDateText, toJalali } from '#core/model/jalali.ts';
import { numberOrNull } from '#core/model/json.ts';
import { readAmount } from '#core/model/money.ts';
import type { Employment } from '#core/model/records/employment.ts';
import type { TaxBracket, WagePolicy } from '#core/model/records/wage-policy.ts';
import type { WorkShift } from '#core/model/records/work-shift.ts';
import { nightMinutes, shiftMinutes } from './work-time.ts';

export type EarningKey =
  'base' | 'overtime' | 'night' | 'fridayHoliday' | 'shiftWork' | 'housing' | 'food' | 'child' | 'seniority';
export type DeductionKey = 'insurance' | 'tax';

export interface PayslipLine<Key> {
  readonly key: Key;
  readonly amount: number;
}

/**
 * Regular and overtime minutes add up to all the time worked. Night and holiday minutes are
 * counted a second time out of the same hours, because they earn a supplement on top.
 */
export interface WorkedTime {
  readonly regularMinutes: number;
  readonly overtimeMinutes: number;
  readonly nightMinutes: number;
  readonly fridayHolidayMinutes: number;
  readonly workedDays: number;
}

export interface Payslip extends WorkedTime {
  readonly earnings: readonly PayslipLine<EarningKey>[];
  readonly deductions: readonly PayslipLine<DeductionKey>[];
  readonly gross: number;
  readonly insurance: number;
  readonly tax: number;
  readonly net: number;
}

const friday = 7;

/** Each shift has the whole regular day for itself. */
function workedTime(holidays: ReadonlySet<string>, shifts: readonly WorkShift[], dailyHours: number): WorkedTime {
  // Without a usable value in the policy a day has 7.33 hours, that is 439.8 minutes. hourlyRate
  // falls back to the same number, and the two must stay alike.
  const limit = (dailyHours > 0 ? dailyHours : 7.33) * 60;
  const days = new Set<string>();
  const time = { regularMinutes: 0, overtimeMinutes: 0, nightMinutes: 0, fridayHolidayMinutes: 0 };
  for (const shift of shifts) {
    const minutes = shiftMinutes(shift);
    // Leave has 0 minutes and drops out here, so it does not count as a worked day either.
    if (!shift.workDate || minutes <= 0) continue;
    const day = isoDateText(shift.workDate);
    // A set, so two shifts on one date make one worked day and earn a daily wage once.
    days.add(day);
    time.regularMinutes += Math.min(minutes, limit);
    time.overtimeMinutes += Math.max(minutes - limit, 0);
    time.nightMinutes += shift.punches.reduce((sum, punch) => sum + nightMinutes(punch), 0);
    // A holiday that falls on a Friday counts once. The whole shift goes by its workDate, even the
    // part after midnight.
    if (toJalali(shift.workDate).weekday === friday || holidays.has(day)) time.fridayHolidayMinutes += minutes;
  }
  return { ...time, workedDays: days.size };
}

/**
 * The worth of one hour in the job's currency; a salary of 22,000,000 over 220 hours gives
 * 100,000. Every basis other than hourly and daily is treated as a salary. The work ratio is left
 * out, since the salary is that of a full-time post.
 */
function hourlyRate({ payBasis, hourlyRate: rate, dailyRate, baseSalary }: Employment, policy: WagePolicy): number {
  if (payBasis === 'hourly') return readAmount(rate);
  if (payBasis === 'daily') return readAmount(dailyRate) / (policy.dailyHours > 0 ? policy.dailyHours : 7.33);
  return readAmount(baseSalary) / (policy.hourlyDivisor > 0 ? policy.hourlyDivisor : 220);
}

/** Each bracket taxes its own part of the amount. */
const bracketTax = (brackets: readonly TaxBracket[], amount: number): number =>
  brackets.reduce((tax, { lower, upper, rate }) => {
    // With brackets of 10% from 24 to 30 million and 15% from 30 to 38 million, an amount of 35
    // million owes 600,000 + 750,000 = 1,350,000. A bracket without an upper end takes all that
    // lies above its lower one.
    const part = Math.min(amount, upper ?? Number.POSITIVE_INFINITY) - lower;
    return amount > lower && part > 0 ? tax + part * rate : tax;
  }, 0);

/**
 * @param shifts those of this job in this month
 * @param policy with its amounts in the job's currency
 */
export function payslipOf(
  holidays: ReadonlySet<string>,
  job: Employment,
  shifts: readonly WorkShift[],
  policy: WagePolicy,
): Payslip {
  const time = workedTime(holidays, shifts, policy.dailyHours);
  const ratio = job.workRatio > 0 ? job.workRatio : 1;
  const rate = hourlyRate(job, policy);
  // 160.2 minutes of overtime at 100,000 an hour and a share of 1.4 come to 373,800.
  const perHour = (minutes: number, share: number) => (rate * minutes * share) / 60;

  // Hourly pay takes the regular minutes only, as overtime has its own line below. A salary is due
  // in full even for a month without shifts.
  const base =
    job.payBasis === 'hourly'
      ? perHour(time.regularMinutes, 1)
      : job.payBasis === 'daily'
        ? readAmount(job.dailyRate) * time.workedDays
        : readAmount(job.baseSalary) * ratio;
  // A shiftType not listed here finds no entry and adds nothing.
  const patterns: Readonly<Record<string, number>> = {
    two: policy.shiftTwoPct,
    three: policy.shiftThreePct,
    night: policy.shiftNightPct,
  };
  const extras: PayslipLine<EarningKey>[] = [
    { key: 'overtime', amount: perHour(time.overtimeMinutes, policy.overtimeMult) },
    { key: 'night', amount: perHour(time.nightMinutes, policy.nightPct) },
    { key: 'fridayHoliday', amount: perHour(time.fridayHolidayMinutes, policy.holidayPct) },
    { key: 'shiftWork', amount: base * (patterns[job.shiftType] ?? 0) },
  ];
  // The work ratio shrinks housing, food and seniority, but not the allowance for children.
  // Seniority is one flat amount from the first full year on: 9,400 a day makes 282,000, after
  // three years as after one.
  if (job.payBasis === 'monthly_fixed') {
    extras.push(
      { key: 'housing', amount: (numberOrNull(job.housingOverride) ?? policy.housingAllowance) * ratio },
      { key: 'food', amount: policy.foodAllowance * ratio },
      { key: 'child', amount: policy.childAllowancePerChild * job.childCount },
      { key: 'seniority', amount: job.seniorityYears >= 1 ? policy.seniorityDaily * 30 * ratio : 0 },
    );
  }
  // The base line stays even at 0; the others appear only when they add something.
  const earnings: PayslipLine<EarningKey>[] = [
    { key: 'base', amount: base },
    ...extras.filter(({ amount }) => amount > 0),
  ];
  const sum = (lines: readonly PayslipLine<EarningKey>[]) => lines.reduce((total, { amount }) => total + amount, 0);

  const gross = sum(earnings);
  // Nobody is insured on the allowance for children.
  const insured = Math.max(gross - sum(earnings.filter(({ key }) => key === 'child')), 0);
  // From a gross of 27,462,000 with 2,080,000 for children, 25,382,000 is insured, and 7% of it is
  // 1,776,740.
  const insurance = insured * policy.insuranceEmployeePct;
  // The allowance for children is taxed, though not insured: the brackets get the whole gross less
  // the insurance, here 25,685,260.
  const tax = bracketTax(policy.taxBrackets, gross - insurance);
  const deductions: PayslipLine<DeductionKey>[] = [
    { key: 'insurance', amount: insurance },
    { key: 'tax', amount: tax },
  ];
  // insurance and tax are given as numbers even when they are 0 and have no line among the
  // deductions.
  return {
    ...time,
    earnings,
    deductions: deductions.filter(({ amount }) => amount > 0),
    gross,
    insurance,
    tax,
    net: gross - insurance - tax,
  };
}
