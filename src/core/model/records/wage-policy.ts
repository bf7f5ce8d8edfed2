// The wage rules of one Persian year. Staff keep them, amounts are in tomans, shares are fractions of one.
import { cutOr, numberOrNull } from '../json.ts';
import { type Field, flag, id, isDoc, record, textOr } from '../record.ts';

/** Comes as a number or as a text. */
const loose = (fallback = 0): Field<number> => ({ read: (value) => numberOrNull(value) ?? fallback });

export const TaxBracket = record('TaxBracket', {
  lower: loose(),
  /** None: all that is above. */
  upper: { read: (value) => (value == null ? null : (numberOrNull(value) ?? 0)) } as Field<number | null>,
  rate: loose(),
});
export type TaxBracket = ReturnType<typeof TaxBracket.read>;

const brackets: Field<readonly TaxBracket[]> = {
  of: () => TaxBracket,
  read: (value) => (Array.isArray(value) ? value.filter(isDoc).map(TaxBracket.read) : []),
};

const rules = {
  minMonthlyBase: loose(),
  minDailyWage: loose(),
  housingAllowance: loose(),
  foodAllowance: loose(),
  seniorityDaily: loose(),
  childAllowancePerChild: loose(),
  taxExemptionMonthly: loose(),
  hourlyDivisor: loose(220),
  dailyHours: loose(7.33),
  overtimeMult: loose(1.4),
  nightPct: loose(0.35),
  fridayPct: loose(0.4),
  holidayPct: loose(0.4),
  shiftTwoPct: loose(0.1),
  shiftThreePct: loose(0.15),
  shiftNightPct: loose(0.225),
  overtimeTaxFlat: loose(0.1),
  insuranceEmployeePct: loose(0.07),
  insuranceEmployerPct: loose(0.23),
  taxBrackets: brackets,
};

export const WagePolicy = record('WagePolicy', {
  id,
  year: { read: (value) => cutOr(value) } as Field<number>,
  title: textOr(''),
  ...rules,
  isActive: flag(),
});
export type WagePolicy = ReturnType<typeof WagePolicy.read>;
