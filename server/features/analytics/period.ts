// The period of a report, and the one that it is compared with.
import { dayNumber } from '#core/model/day-number.ts';
import { toJalali } from '#core/model/jalali.ts';
import { parseDateOnly, textOf } from '#core/model/json.ts';
import { percentChange } from '#core/model/percent-change.ts';
import type { Doc } from '#core/model/record.ts';
import { afterNow, dayOf, hourOf, isoDay, type Stretch, startOf } from './hours.ts';

const grains = ['day', 'week', 'month'] as const;
export type Grain = (typeof grains)[number];

export interface Period {
  readonly days: number;
  readonly grain: Grain;
  /** As far as it has come by now. */
  readonly present: Stretch;
  /** Ends at the same hour: a morning is never measured against a whole day. */
  readonly before: Stretch;
  readonly lastDay: number;
}

const mostBuckets = 1000;
const daysOfGrain: Readonly<Record<Grain, number>> = { day: 1, week: 7, month: 30 };

/** Undefined for a period that nobody can report on. */
export function readPeriod(query: Doc, now: number): Period | undefined {
  const [from, to, compareFrom] = [query.from, query.to, query.compareFrom].map(parseDateOnly);
  const grain = grains.find((known) => known === (textOf(query.grain) || 'day'));
  if (!from || !to || !grain || (query.compareFrom !== undefined && !compareFrom)) return;
  const days = dayNumber(to) - dayNumber(from) + 1;
  if (days < 1 || days / daysOfGrain[grain] > mostBuckets) return;
  return periodOf({ first: dayNumber(from), days, grain, compareFrom: compareFrom && dayNumber(compareFrom) }, now);
}

interface Days {
  readonly first: number;
  readonly days: number;
  readonly grain?: Grain;
  readonly compareFrom?: number | null | undefined;
}

export function periodOf({ first, days, grain = 'day', compareFrom }: Days, now: number): Period {
  const start = first * 24;
  const end = Math.max(start, Math.min(afterNow(hourOf(now)), start + days * 24));
  const earlier = (compareFrom ?? first - days) * 24;
  return {
    days,
    grain,
    present: { from: start, to: end },
    before: { from: earlier, to: earlier + end - start },
    lastDay: first + days - 1,
  };
}

/** Those that end with today. */
export const lastDays = (days: number, now: number): Period =>
  periodOf({ first: dayNumber(now) - days + 1, days }, now);

/** Too little to tell a trend from chance. */
const fewestDaysKept = 14;

/**
 * The days that were counted: of a period that still runs only those that have begun, and as many of the one before.
 * @param since the first day of which everything was counted
 */
export function windowOf({ days, present, before }: Period, since: number, now: number): Doc {
  const [first, earlier] = [present.from / 24, before.from / 24];
  const counted = Math.max(Math.ceil((present.to - present.from) / 24), 1);
  return {
    from: isoDay(first),
    to: isoDay(first + counted - 1),
    days,
    prevFrom: isoDay(earlier),
    prevTo: isoDay(earlier + counted - 1),
    sufficient: days > 1 && since <= earlier && dayNumber(now) - since >= fewestDaysKept,
    coverageFrom: isoDay(since),
  };
}

/** From Saturday on. */
export const weekOf = (day: number): number => day - ((day + 5) % 7);
export const monthOf = (day: number): number => day - toJalali(startOf(day)).day + 1;

const startOfGrain: Readonly<Record<Grain, (day: number) => number>> = {
  day: (day) => day,
  week: weekOf,
  month: monthOf,
};

/** The first days of its parts. */
export function bucketsOf({ grain, present, lastDay }: Period): readonly number[] {
  const first = present.from / 24;
  const days = Array.from({ length: lastDay - first + 1 }, (_, index) => first + index);
  return days.filter((day) => day === first || startOfGrain[grain](day) === day);
}

/** Sums what belongs to each part. */
export function seriesOf(period: Period, amounts: Iterable<readonly [day: number, amount: number]>): readonly Doc[] {
  const buckets = bucketsOf(period);
  const placeOfDay = placesOf(period, buckets);
  const sums = buckets.map(() => 0);
  for (const [day, amount] of amounts) {
    const place = placeOfDay(day);
    if (place !== undefined) sums[place]! += amount;
  }
  return buckets.map((day, place) => ({ day: isoDay(day), value: sums[place] }));
}

/** Without the part that is still running, which would look like a fall, unless there are too few; never those to come. */
export function finished<T>(period: Period, parts: readonly T[]): readonly T[] {
  const { present, lastDay } = period;
  const starts = bucketsOf(period);
  const over = starts.filter((_, place) => (starts[place + 1] ?? lastDay + 1) * 24 <= present.to).length;
  return parts.slice(0, over > 1 ? over : begun(period));
}

/** How many of its parts have begun by now. */
export const begun = (period: Period): number => bucketsOf(period).filter((day) => day * 24 < period.present.to).length;

/** In which part a day lies. */
export function placesOf({ present, lastDay }: Period, buckets: readonly number[]) {
  const first = present.from / 24;
  const places: number[] = [];
  for (const [place, start] of buckets.entries()) {
    for (let day = start; day < (buckets[place + 1] ?? lastDay + 1); day++) places[day - first] = place;
  }
  return (day: number): number | undefined => places[day - first];
}

export interface Metric {
  readonly value: number;
  readonly previous: number;
  /** Left out where there is nothing to grow from. */
  readonly deltaPct?: number;
}

export function metric(value: number, previous: number): Metric {
  const deltaPct = previous === 0 ? null : percentChange(previous, value);
  return { value, previous, ...(deltaPct !== null && { deltaPct }) };
}

type Figures<K extends string> = Readonly<Record<K, number>>;

export const metricsOf = <K extends string>(now: Figures<K>, then: Figures<K>) =>
  Object.fromEntries((Object.keys(now) as K[]).map((name) => [name, metric(now[name], then[name])])) as Record<
    K,
    Metric
  >;

/** Works the same figures out for the period and for the one before. */
export const compared = <K extends string>({ present, before }: Period, figuresOf: (stretch: Stretch) => Figures<K>) =>
  metricsOf(figuresOf(present), figuresOf(before));

export const percentOf = (part: number, whole: number): number => (whole === 0 ? 0 : (part / whole) * 100);

/** The last day that was over by then, or the only one there is. */
export const lastFullDay = ({ from, to }: Stretch): number => Math.max(dayOf(to) - 1, dayOf(from));
