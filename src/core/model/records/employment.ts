// A job and the terms by which it is paid.
import { amount, day, flag, id, int, real, realOrNull, record, text, textOr } from '../record.ts';

export const Employment = record(
  'Employment',
  {
    id,
    employerName: textOr(''),
    /** tamamvaght, parevaght, saati, roozmozd, peymani, rasmi or prozhei */
    contractType: textOr('tamamvaght'),
    /** monthly_fixed, hourly, daily or project */
    payBasis: textOr('monthly_fixed'),
    baseSalary: amount,
    hourlyRate: amount,
    dailyRate: amount,
    /** The share of a full-time post. */
    workRatio: real(1),
    monthlyHoursOverride: realOrNull,
    hireDate: day,
    seniorityYears: int(),
    childCount: int(),
    isMarried: flag(),
    housingOverride: text,
    nightEligible: flag(),
    isShiftWorker: flag(),
    /** none, two, three or night */
    shiftType: textOr('none'),
    currencyId: text,
    color: text,
    syncTransaction: flag(),
    isActive: flag(true),
  },
  { together: [['payBasis', 'baseSalary', 'hourlyRate', 'dailyRate', 'currencyId']] },
);
export type Employment = ReturnType<typeof Employment.read>;
