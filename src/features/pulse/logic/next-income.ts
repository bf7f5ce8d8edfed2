// When money comes in next: a known salary, else the day on which the most came in last month, else the month's end.
import { dayNumber } from '#core/model/day-number.ts';
import type { NextIncomeSource } from '#core/model/enums.ts';
import { addMonths, jalaliMonthLength, jalaliToDate, toJalali, type When, type YearMonth } from '#core/model/jalali.ts';

export interface ExpectedIncome {
  readonly date: When;
  readonly rials: number;
}

export interface NextIncome {
  readonly date: Date;
  readonly source: NextIncomeSource;
}

const dayIn = ({ year, month }: YearMonth, day: number) =>
  jalaliToDate(year, month, Math.min(day, jalaliMonthLength(year, month)));

/**
 * @param expected what recurring incomes bring, the earliest first
 * @param lastMonth what each day of last month brought
 */
export function nextIncome(
  expected: readonly ExpectedIncome[],
  lastMonth: ReadonlyMap<number, number>,
  today: When,
): NextIncome {
  const now = toJalali(today);
  const isAhead = (date: When) => dayNumber(date) > dayNumber(today);
  // A little interest is no payday, and a salary that nobody confirmed must not hide the next.
  const large = Math.max(...expected.map(({ rials }) => rials), 0) / 2;
  const salary = expected.find(({ date, rials }) => rials > 0 && rials >= large && isAhead(date));
  if (salary) return { date: new Date(salary.date), source: 'recurring' };
  const [payday] = [...lastMonth].filter(([, rials]) => rials > 0).sort((a, b) => b[1] - a[1])[0] ?? [];
  if (payday) {
    const date = [dayIn(now, payday), dayIn(addMonths(now, 1), payday)].find(isAhead)!;
    return { date, source: 'history' };
  }
  return { date: dayIn(now, 31), source: 'monthEnd' };
}
