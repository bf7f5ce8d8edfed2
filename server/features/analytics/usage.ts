// What people do in the app, area by area, and when.
import type { Doc } from '#core/model/record.ts';
import { dayOf, type Stretch } from './hours.ts';
import { newIn } from './overview.ts';
import { bucketsOf, compared, finished, metric, metricsOf, type Period, placesOf, seriesOf } from './period.ts';
import { cameIn, countOf, lastBefore, sumOf, type User, within } from './users.ts';

/** What people record, and what the office calls that area of the app. */
const areas: Readonly<Record<string, string>> = {
  transaction: 'transaction',
  'transaction-budget': 'budget',
  'transaction-category': 'category',
  'recurring-transaction': 'recurring',
  'hesab-banki': 'bank_account',
  aghsat: 'aghsat',
  chek: 'chek',
  hadaf: 'hadaf',
  daraei: 'daraei',
  'daraei-foroush': 'daraei_sell',
  dong: 'dong',
  building: 'building',
  property: 'property',
  'work-shift': 'payroll',
  employment: 'payroll_job',
  contract: 'contract',
};

/**
 * Stands in for a kind without records and is the start of each sum. It is shared, so it must not
 * be changed in place; usesIn builds a new object each time.
 */
const noUse = { users: 0, rows: 0, activeUsers: 0, createdCount: 0 };

/** By kind: who recorded such a thing, how many, who did so on several days, and for whom it was the first time. */
function usesIn(users: readonly User[], stretch: Stretch): ReadonlyMap<string, typeof noUse> {
  // Each person adds at most one per kind to users, activeUsers and createdCount, while rows adds
  // up the counts of all their records.
  const uses = new Map<string, typeof noUse>();
  for (const { made } of users) {
    const present = within(made, stretch);
    if (present.length === 0) continue;
    // The kinds this person had recorded before the stretch began. A kind missing here is new to
    // them, even if they recorded it many times within the stretch.
    const earlier = new Set(within(made, { from: Number.NEGATIVE_INFINITY, to: stretch.from }).map(({ kind }) => kind));
    // Grouping keeps the order of the rows, oldest first. Comparing the days of the first and the
    // last is therefore enough to see whether somebody recorded on more than one day.
    for (const [kind, rows] of Map.groupBy(present, (one) => one.kind)) {
      const { users, rows: count, activeUsers, createdCount } = uses.get(kind) ?? noUse;
      uses.set(kind, {
        users: users + 1,
        rows: count + sumOf(rows, (row) => row.count),
        activeUsers: activeUsers + Number(dayOf(rows[0]!.hour) < dayOf(rows.at(-1)!.hour)),
        createdCount: createdCount + Number(!earlier.has(kind)),
      });
    }
  }
  return uses;
}

/** All areas, also those that nobody touched. */
export function features(users: readonly User[], period: Period): Doc {
  const buckets = bucketsOf(period);
  const placeOfDay = placesOf(period, buckets);
  // Each area starts with a zero for every bucket. This keeps untouched areas in the answer and
  // settles the order in which they are listed.
  const curves = new Map(Object.keys(areas).map((kind) => [kind, buckets.map(() => 0)]));
  for (const { made } of users) {
    for (const { kind, hour, count } of within(made, period.present)) {
      // A kind that is not among the areas has no curve and is left out.
      const curve = curves.get(kind);
      if (curve) curve[placeOfDay(dayOf(hour))!]! += count;
    }
  }
  const [now, then] = [usesIn(users, period.present), usesIn(users, period.before)];
  return {
    features: [...curves].map(([kind, spark]) => ({
      feature: areas[kind],
      ...metricsOf(now.get(kind) ?? noUse, then.get(kind) ?? noUse),
      spark: finished(period, spark),
    })),
  };
}

/**
 * Each label comes with the most days it covers; the row above gives the lower bound. The rows
 * must stay in ascending order: five days are more than 3 and at most 7, so they fall under 4-7.
 */
const depths = [
  ['1', 1],
  ['2-3', 3],
  ['4-7', 7],
  ['8-14', 14],
  ['15+', Number.POSITIVE_INFINITY],
] as const;

/**
 * Counts different days without a set. Visits come oldest first, so those of one day stand
 * together: days 3, 3, 5 give 2. NaN equals no day, so the first visit counts too.
 */
const daysIn = ({ visits }: User, stretch: Stretch) => {
  let [count, last] = [0, Number.NaN];
  for (const { hour } of within(visits, stretch)) {
    const day = dayOf(hour);
    if (day !== last) count++;
    last = day;
  }
  return count;
};

const transactionsIn = (users: readonly User[], stretch: Stretch) =>
  users.flatMap(({ made }) => within(made, stretch).filter(({ kind }) => kind === 'transaction'));

/** How deep people use the app; money is counted elsewhere. */
export function depthOfUse(users: readonly User[], period: Period): Doc {
  // Whoever did not come at all has no depth and is dropped here.
  const visited = users.map((user) => daysIn(user, period.present)).filter((days) => days > 0);
  const depth = depths.map(([key, most], place) => {
    // The first row has none above it and starts from zero.
    const least = depths[place - 1]?.[1] ?? 0;
    return { key, users: countOf(visited, (days) => days > least && days <= most) };
  });
  const metrics = compared(period, (stretch) => {
    const records = sumOf(users, ({ made }) => sumOf(within(made, stretch), ({ count }) => count));
    const active = countOf(users, (user) => cameIn(user, stretch));
    // Somebody is a power user who came on at least half of the days. With seven days that is 3.5,
    // so it takes four.
    const half = period.days / 2;
    return {
      transactions: sumOf(transactionsIn(users, stretch), ({ count }) => count),
      recordsCreated: records,
      recordsPerActiveUser: active === 0 ? 0 : records / active,
      writes: sumOf(users, ({ visits }) => sumOf(within(visits, stretch), ({ writes }) => writes)),
      powerUsers: countOf(users, (user) => daysIn(user, stretch) >= half),
    };
  });
  const series = seriesOf(
    period,
    transactionsIn(users, period.present).map(({ hour, count }) => [dayOf(hour), count]),
  );
  return { ...metrics, depth, heatmap: heatmapOf(users, period.present), series: finished(period, series) };
}

/** People by weekday, from Saturday on, and hour. */
function heatmapOf(users: readonly User[], stretch: Stretch): readonly (readonly number[])[] {
  // One flat row of 168 cells: 24 hours for each of the seven weekdays.
  const cells = new Float64Array(7 * 24);
  for (const { visits } of users) {
    // A set, so that somebody who comes every Saturday at nine counts once in that cell and not
    // once a week. Adding 5 turns the week to begin on Saturday: day 0 falls in row 5, day 2 in
    // row 0. Taking off the hours of the whole days leaves the hour of the day.
    const seen = new Set(
      within(visits, stretch).map(({ hour }) => ((dayOf(hour) + 5) % 7) * 24 + hour - dayOf(hour) * 24),
    );
    for (const cell of seen) cells[cell]!++;
  }
  // Copied into plain arrays, because a typed array would become an object with numbered keys in
  // JSON.
  return Array.from({ length: 7 }, (_, row) => [...cells.slice(row * 24, row * 24 + 24)]);
}

type Counts = ReadonlyMap<string, number>;

/** Each name with how many it counts now and before; the largest first. */
const ranked = (name: string, now: Counts, then: Counts): readonly Doc[] =>
  [...new Set([...now.keys(), ...then.keys()])]
    .map((key) => ({ [name]: key, users: metric(now.get(key) ?? 0, then.get(key) ?? 0) }))
    .sort((a, b) => b.users.value - a.users.value);

/**
 * The counts add up to the length of the list, as each element has exactly one key.
 */
function countBy<T>(all: readonly T[], keyOf: (one: T) => string): Counts {
  const counts = new Map<string, number>();
  for (const one of all) counts.set(keyOf(one), (counts.get(keyOf(one)) ?? 0) + 1);
  return counts;
}

/** With what people came last. */
export function platforms(users: readonly User[], { present, before }: Period): Doc {
  // Counts people and not visits: whoever used two platforms in the stretch appears once, under
  // the later one.
  const countsOf = (name: 'platform' | 'version') => (stretch: Stretch) => {
    // Having come in the stretch means there is a visit before its end, so lastBefore finds one.
    // Without that check, people who last came long ago would be counted too.
    const last = users.flatMap((user) => (cameIn(user, stretch) ? lastBefore(user, stretch.to)! : []));
    // An empty name is gathered under unknown.
    return countBy(last, (visit) => visit[name] || 'unknown');
  };
  const [ofPlatform, ofVersion] = [countsOf('platform'), countsOf('version')];
  return {
    platforms: ranked('platform', ofPlatform(present), ofPlatform(before)),
    versions: ranked('platform', ofVersion(present), ofVersion(before)),
  };
}

/** How newcomers heard of the app. */
export function acquisition(users: readonly User[], period: Period): Doc {
  // Newcomers without an answer are left out of the ranking and appear as unanswered below.
  const answers = (stretch: Stretch) =>
    countBy(
      newIn(users, stretch).flatMap(({ source }) => source ?? []),
      (source) => source,
    );
  return {
    sources: ranked('source', answers(period.present), answers(period.before)),
    ...compared(period, (stretch) => {
      // The total holds all newcomers, answered or not, so the share of those without an answer
      // can be taken from it.
      const people = newIn(users, stretch);
      return { unanswered: countOf(people, ({ source }) => source === null), total: people.length };
    }),
  };
}
