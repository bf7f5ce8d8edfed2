// The ranges over which the history of a price can be seen. The choice is the same for every chart.
import { atom } from 'jotai';
import { dayMs } from '#core/model/day-number.ts';
import type { TextTriple } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { trendHourlyProvider, trendRangeDaysProvider, trendRangeHoursProvider } from '#core/state/choices.ts';
import type { PricePoint } from './price-history.ts';

/**
 * Offers hourly and daily ranges and keeps the chosen one. The choice lives in three shared
 * values, a switch for hours and a count for each unit, so a chart without hourly prices still
 * finds its daily count. Reading turns them back into one of the fixed range objects. Long series
 * of points can be thinned to one a week.
 */
export interface PriceRange {
  readonly unit: 'hours' | 'days';
  readonly count: number;
  readonly label: TextTriple;
}

const week: TextTriple = ['۷ روز', '7 days', '٧ أيام'];
const hours: readonly PriceRange[] = [
  { unit: 'hours', count: 24, label: ['۲۴ ساعت', '24 hours', '٢٤ ساعة'] },
  { unit: 'hours', count: 48, label: ['۴۸ ساعت', '48 hours', '٤٨ ساعة'] },
  { unit: 'hours', count: 168, label: week },
];
const days: readonly PriceRange[] = [
  { unit: 'days', count: 7, label: week },
  { unit: 'days', count: 30, label: ['۱ ماه', '1 month', 'شهر واحد'] },
  { unit: 'days', count: 90, label: ['۳ ماه', '3 months', '٣ أشهر'] },
  { unit: 'days', count: 3650, label: words.all },
];

/** Where prices are known by the hour, a week is shown by the hour, too. */
export const priceRanges = (byHour: boolean): readonly PriceRange[] => (byHour ? [...hours, ...days.slice(1)] : days);

const chosenRange = atom(
  (get) => ({
    hours: get(trendHourlyProvider) ? get(trendRangeHoursProvider) : undefined,
    days: get(trendRangeDaysProvider),
  }),
  (_get, set, { unit, count }: PriceRange) => {
    set(trendHourlyProvider, unit === 'hours');
    set(unit === 'hours' ? trendRangeHoursProvider : trendRangeDaysProvider, count);
  },
);

/**
 * Hands out one of two atoms made once; a new atom at each call would mean a new subscription on
 * each render.
 */
export const priceRangeProvider = (byHour: boolean) => (byHour ? rangeByHour : rangeByDay);

const rangeOf = (byHour: boolean) =>
  atom(
    (get): PriceRange => {
      const chosen = get(chosenRange);
      const ranges = priceRanges(byHour);
      const wanted = byHour && chosen.hours ? chosen.hours : chosen.days;
      const unit = byHour && chosen.hours ? 'hours' : 'days';
      // The hourly list has no range of 7 days, so that choice falls back, by the shared label, to
      // 168 hours.
      return (
        ranges.find((range) => range.unit === unit && range.count === wanted) ??
        ranges.find(({ label }) => label === week)!
      );
    },
    (_get, set, range: PriceRange) => set(chosenRange, range),
  );
const rangeByHour = rangeOf(true);
const rangeByDay = rangeOf(false);

const mostDays = 120;
const weekMs = 7 * dayMs;

/** Of years of prices the last one of each week, counted back from the newest. */
export function weeklyPrices(points: readonly PricePoint[]): readonly PricePoint[] {
  if (points.length <= mostDays) return points;
  const newest = +points.at(-1)!.date;
  // Counts whole weeks back from the newest point; a point stays when its successor lies in
  // another week. Of daily prices aged 13 to 0 days those aged 7 and 0 remain. This relies on
  // points with the oldest first.
  const weekOf = ({ date }: PricePoint) => Math.floor((newest - +date) / weekMs);
  return points.filter((point, index) => index === points.length - 1 || weekOf(point) !== weekOf(points[index + 1]!));
}
