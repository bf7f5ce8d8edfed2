// What falls due in the months to come.
import { chequesByMonth } from '#core/model/cheques.ts';
import type { InRials } from '#core/model/installments/plan.ts';
import { addMonths, type When, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import type { Chek } from '#core/model/records/chek.ts';

export interface MonthOfCheques extends YearMonth {
  /** In rials. */
  readonly total: number;
  readonly count: number;
}

const mostMonths = 12;

/** From this month to the last one with a cheque; nothing when all fall into one month. */
export function chequeForecast(cheques: readonly Chek[], inRials: InRials, today: When): readonly MonthOfCheques[] {
  const months = new Map([...chequesByMonth(cheques, inRials, today)].filter(([ahead]) => ahead < mostMonths));
  if (months.size < 2) return [];
  return Array.from({ length: Math.max(...months.keys()) + 1 }, (_, ahead) => ({
    ...addMonths(yearMonthOf(today), ahead),
    ...(months.get(ahead) ?? { total: 0, count: 0 }),
  }));
}

/** The first of the dearest. */
export const heaviestMonth = (months: readonly MonthOfCheques[]): MonthOfCheques | undefined =>
  months.toSorted((a, b) => b.total - a.total)[0];
