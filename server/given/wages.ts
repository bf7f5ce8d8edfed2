// What the office says about wages and holidays: amounts in tomans, for the years that the demo family has been here.
import { isoDateText, jalaliToDate, toJalali } from '#core/model/jalali.ts';
import type { Doc } from '#core/model/record.ts';

interface Year {
  readonly year: number;
  readonly minMonthlyBase: number;
  readonly minDailyWage: number;
  readonly housingAllowance: number;
  readonly foodAllowance: number;
  readonly childAllowancePerChild: number;
  readonly seniorityDaily: number;
  /** Where each part of the income begins that is taxed at the next rate. */
  readonly taxedFrom: readonly number[];
}

const years: readonly Year[] = [
  {
    year: 1402,
    minMonthlyBase: 5_308_284,
    minDailyWage: 176_943,
    housingAllowance: 900_000,
    foodAllowance: 1_100_000,
    childAllowancePerChild: 530_828,
    seniorityDaily: 7_000,
    taxedFrom: [10e6, 14e6, 23e6, 34e6],
  },
  {
    year: 1403,
    minMonthlyBase: 7_166_184,
    minDailyWage: 238_873,
    housingAllowance: 900_000,
    foodAllowance: 1_400_000,
    childAllowancePerChild: 716_618,
    seniorityDaily: 7_000,
    taxedFrom: [12e6, 16.5e6, 27e6, 40e6],
  },
  {
    year: 1404,
    minMonthlyBase: 10_399_080,
    minDailyWage: 346_636,
    housingAllowance: 900_000,
    foodAllowance: 2_200_000,
    childAllowancePerChild: 1_039_908,
    seniorityDaily: 9_400,
    taxedFrom: [24e6, 30e6, 38e6, 50e6],
  },
  {
    year: 1405,
    minMonthlyBase: 14_500_000,
    minDailyWage: 483_333,
    housingAllowance: 1_500_000,
    foodAllowance: 3_000_000,
    childAllowancePerChild: 1_450_000,
    seniorityDaily: 12_000,
    taxedFrom: [32e6, 40e6, 52e6, 68e6],
  },
];

const taxRates = [0.1, 0.15, 0.2, 0.25];

/** The holidays that fall on the same day of every Persian year. */
const holidays = [
  [1, 1, 'نوروز'],
  [1, 2, 'نوروز'],
  [1, 3, 'نوروز'],
  [1, 4, 'نوروز'],
  [1, 12, 'روز جمهوری اسلامی'],
  [1, 13, 'روز طبیعت'],
  [3, 14, 'رحلت امام خمینی'],
  [3, 15, 'قیام ۱۵ خرداد'],
  [11, 22, 'پیروزی انقلاب اسلامی'],
  [12, 29, 'ملی شدن صنعت نفت'],
] as const;

export const wagePolicies: readonly { name: string; doc: Doc }[] = years.map(({ taxedFrom, ...rules }) => ({
  name: `wages ${rules.year}`,
  doc: {
    ...rules,
    title: `قانون دستمزد ${rules.year}`,
    taxExemptionMonthly: taxedFrom[0]!,
    taxBrackets: taxedFrom.map((lower, index) => ({
      lower,
      upper: taxedFrom[index + 1] ?? null,
      rate: taxRates[index]!,
    })),
    isActive: true,
  },
}));

/** Until the end of next year: a server may run through the new year without a new start. */
export function officialHolidays(now: number): readonly { name: string; doc: Doc }[] {
  const [first, last] = [years[0]!.year, toJalali(now).year + 1];
  return Array.from({ length: last - first + 1 }, (_, index) => first + index).flatMap((year) =>
    holidays.map(([month, day, title]) => ({
      name: `holiday ${year}-${month}-${day}`,
      doc: { title, year, holidayDate: isoDateText(jalaliToDate(year, month, day)) },
    })),
  );
}
