// What daily work brings: to a driver, a tiler, a shop. In rials.
import { dayNumber } from '../day-number.ts';
import { jalaliToDate, toJalali, type When } from '../jalali.ts';
import { medianOf } from '../median.ts';
import { sum } from '../sum.ts';
import type { Movement } from './meaning.ts';

const daysOfWeek = 7;
/** After so many days it shows. */
export const fewestTakingsDays = daysOfWeek;
const mostWeeks = 4;
const fewestTakings = 4;
/** Times what usually comes in at once: that is no day's work. */
const large = 5;
const nowruzDays = 13;

/**
 * A day's, of who earns something in every week: on four days at least since the household came, over four weeks at most. Who
 * rests over Nowruz goes on as before.
 */
export function takingsOf(earned: readonly Movement[], came: When | null, today: When): number {
  const paid = Map.groupBy(
    earned.filter(({ rials }) => rials > 0),
    ({ day }) => day,
  );
  const now = dayNumber(today);
  const nowruz = dayNumber(jalaliToDate(toJalali(today).year, 1, 1));
  const isRest = (day: number) => day >= nowruz && day < nowruz + nowruzDays && !paid.has(day);
  const days: number[] = [];
  for (let day = now - 1; came !== null && day >= dayNumber(came) && days.length < mostWeeks * daysOfWeek; day--) {
    if (!isRest(day)) days.push(day);
  }
  const weeks = Array.from({ length: Math.floor(days.length / daysOfWeek) }, (_, index) =>
    days.slice(index * daysOfWeek, (index + 1) * daysOfWeek).filter((day) => paid.has(day)),
  );
  if (weeks.some(({ length }) => length === 0) || weeks.flat().length < fewestTakings) return 0;
  const sums = weeks.flat().flatMap((day) => paid.get(day)!.map(({ rials }) => rials));
  const most = large * medianOf(sums);
  return sum(sums.filter((rials) => rials <= most)) / (weeks.length * daysOfWeek);
}
