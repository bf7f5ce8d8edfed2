// The dues of a month day by day, and what they come to.
import { type DueEntry, isOverdue } from '#core/model/due.ts';
import { toJalali, type When, type YearMonth } from '#core/model/jalali.ts';
import type { CurrencyRates } from '#core/model/money.ts';
import { placeOfKind } from './kinds.ts';

/** By the day of the month, the earliest first; only days with dues. */
export type DueDays = ReadonlyMap<number, readonly DueEntry[]>;

/** @param dues the earliest day first */
export function dueDaysOf(dues: readonly DueEntry[], { year, month }: YearMonth): DueDays {
  const days = new Map<number, DueEntry[]>();
  for (const due of dues) {
    const on = toJalali(due.date);
    if (on.year !== year || on.month !== month) continue;
    days.set(on.day, [...(days.get(on.day) ?? []), due]);
  }
  for (const list of days.values()) list.sort((a, b) => placeOfKind(a.kind) - placeOfKind(b.kind));
  return days;
}

export interface DueSum {
  readonly count: number;
  readonly overdue: number;
  /** What the household has to pay of them, in rials: money that comes in is not to pay. */
  readonly toPay: number;
  /** Some of it is a guess. */
  readonly isEstimate: boolean;
}

export function sumOfDues(dues: readonly DueEntry[], rates: Pick<CurrencyRates, 'inRials'>, today: When): DueSum {
  const paid = dues.filter(({ flow, amount }) => flow === 'out' && amount);
  return {
    count: dues.length,
    overdue: dues.filter((due) => isOverdue(due, today)).length,
    toPay: paid.reduce((sum, { amount, currencyId }) => sum + (rates.inRials(amount!, currencyId) ?? 0), 0),
    isEstimate: paid.some((due) => due.isEstimate),
  };
}
