// Lists are read day by day: what was worked out for a day mostly holds for the next entry, too.
import { startOfDay } from './day-number.ts';
import type { When } from './jalali.ts';

/** The usual form of a date, 2025-03-21T08:15:00.000Z: such texts follow one another as their moments do. */
const usualLength = 24;

/** Works it out once for all moments of a day that come one after another. */
export function dayByDay<T>(work: (date: Date) => T): (when: When) => T {
  let [from, to, first, next] = [0, 0, '', ''];
  let last: T;
  return (when) => {
    const isUsual = typeof when === 'string' && when.length === usualLength;
    if (isUsual && when >= first && when < next) return last;
    const date = new Date(when);
    if (+date >= from && +date < to) return last;
    const found = work(date);
    if (Number.isNaN(+date)) return found;
    const [start, end] = [startOfDay(date), startOfDay(date, 1)];
    [from, to] = [+start, +end];
    [first, next] = isUsual ? [start.toISOString(), end.toISOString()] : ['', ''];
    last = found;
    return found;
  };
}
