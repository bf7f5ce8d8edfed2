// The month ahead that will cost clearly more than the others, with the cheques that the person wrote.
import { chequesByMonth, isOpenIssuedCheque } from '#core/model/cheques.ts';
import type { UpcomingDues } from '#core/model/installments/due-months.ts';
import type { InRials } from '#core/model/installments/plan.ts';
import { addMonths, type When, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import type { Chek } from '#core/model/records/chek.ts';

export interface HeavyMonth extends YearMonth {
  readonly installmentsTotal: number;
  readonly chequesTotal: number;
  readonly paymentCount: number;
  /** What a month with dues costs on average. */
  readonly usualMonthTotal: number;
}

const heavierBy = 1.3;
const monthsToCompare = 3;

/**
 * The first of the next three months that costs at least 1.3 times the usual, and as much more than those beside it: dues that
 * come every month until some day make none of them heavy. Of the present one a part is paid already.
 */
export function heavyMonthOf(
  { months }: UpcomingDues,
  cheques: readonly Chek[],
  inRials: InRials,
  now: When,
): HeavyMonth | null {
  const chequeMonths = chequesByMonth(cheques.filter(isOpenIssuedCheque), inRials, now);
  const all = Array.from({ length: 12 }, (_, ahead) => {
    const { total: chequesTotal, count } = chequeMonths.get(ahead) ?? { total: 0, count: 0 };
    const { total: installmentsTotal, dues } = months[ahead] ?? { total: 0, dues: [] };
    const month = addMonths(yearMonthOf(now), ahead);
    return { ...month, installmentsTotal, chequesTotal, paymentCount: dues.length + count };
  });
  const totals = all.map(({ installmentsTotal, chequesTotal }) => installmentsTotal + chequesTotal);
  const withDues = totals.filter((total) => total > 0);
  if (withDues.length < monthsToCompare) return null;
  const usualMonthTotal = withDues.reduce((sum, total) => sum + total, 0) / withDues.length;
  const ahead = [1, 2, 3].find((place) => {
    const beside = [place - 1, place + 1].filter((other) => other > 0).map((other) => totals[other]!);
    return totals[place]! >= heavierBy * Math.max(usualMonthTotal, ...beside);
  });
  return ahead === undefined ? null : { ...all[ahead]!, usualMonthTotal };
}
