// What costs a household something every year in the same month: school fees, insurance, clothes for the new year.
import { dayNumber } from '../day-number.ts';
import { addMonths, dayInMonth, toJalali, type When, yearMonthOf } from '../jalali.ts';
import { medianOf } from '../median.ts';
import { type CurrencyRates, rialsOf } from '../money.ts';
import type { Transaction } from '../records/transaction.ts';

export interface YearlyCost {
  readonly categoryId: string;
  /** When it will come again. */
  readonly date: Date;
  /** What it was the last time, in rials. */
  readonly rials: number;
  /** In how many months of a year the category does so. */
  readonly timesAYear: number;
}

const yearInMonths = 12;
/** So many times what the category costs in other months. */
const standsOut = 3;

interface Month {
  readonly rials: number;
  /** The day of the dearest payment. */
  readonly day: number;
  readonly dearest: number;
}

const nothing: Month = { rials: 0, day: 1, dearest: 0 };

/**
 * Only what came in both past years.
 * @param expenses of the two years before this month
 * @param least what is worth knowing ahead, in rials
 */
export function yearlyCosts(
  expenses: readonly Transaction[],
  rates: CurrencyRates,
  today: When,
  least: number,
): readonly YearlyCost[] {
  const present = yearMonthOf(today);
  const byCategory = Map.groupBy(expenses, ({ categoryId }) => categoryId ?? '');
  byCategory.delete('');
  return Array.from(byCategory).flatMap(([categoryId, own]) => {
    const months = monthsBack(own, rates, today);
    const usual = medianOf(months.map(({ rials }) => rials));
    const yearly = months.slice(0, yearInMonths).flatMap((last, index) => {
      const before = months[index + yearInMonths]!;
      const stays = Math.min(last.rials, before.rials);
      if (last.rials < least || stays <= usual * standsOut) return [];
      const date = dayInMonth(addMonths(present, yearInMonths - 1 - index), last.day);
      return [{ date, rials: last.rials }];
    });
    return yearly
      .filter(({ date }) => dayNumber(date) >= dayNumber(today))
      .map((cost) => ({ categoryId, ...cost, timesAYear: yearly.length }));
  });
}

/** The month before the present one first. */
function monthsBack(expenses: readonly Transaction[], rates: CurrencyRates, today: When): readonly Month[] {
  const months = Array.from({ length: 2 * yearInMonths }, () => nothing);
  const present = toJalali(today);
  for (const expense of expenses) {
    const { year, month, day } = toJalali(expense.tarikh!);
    const index = (present.year - year) * yearInMonths + present.month - month - 1;
    const held = months[index];
    if (!held) continue;
    const rials = rialsOf(expense, rates) ?? 0;
    const isDearest = rials > held.dearest;
    months[index] = {
      rials: held.rials + rials,
      day: isDearest ? day : held.day,
      dearest: isDearest ? rials : held.dearest,
    };
  }
  return months;
}
