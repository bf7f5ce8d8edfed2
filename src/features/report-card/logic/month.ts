// The months of the report card: those of Tehran, wherever the phone is.
import { j2d, toJalaali } from 'jalaali-js';
import { dayMs, tehranAheadMs } from '#core/model/day-number.ts';
import { addMonths, type YearMonth } from '#core/model/jalali.ts';

/** The day number of jalaali-js for 1 January 1970. */
const firstDay = 2_440_588;

export function monthInTehran(now: number): YearMonth {
  const there = new Date(now + tehranAheadMs);
  const { jy, jm } = toJalaali(there.getUTCFullYear(), there.getUTCMonth() + 1, there.getUTCDate());
  return { year: jy, month: jm };
}

const startOf = ({ year, month }: YearMonth) => (j2d(year, month, 1) - firstDay) * dayMs - tehranAheadMs;

/** From its first moment to the first one of the next, or to now. */
export const timesOfMonth = (month: YearMonth, now: number): { readonly from: Date; readonly to: Date } => ({
  from: new Date(startOf(month)),
  to: new Date(Math.min(startOf(addMonths(month, 1)), now)),
});
