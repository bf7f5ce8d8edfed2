// The management reports. Each is worked out by itself, so that a household's question gets in between two of them.
import { dayNumber } from '#core/model/day-number.ts';
import { docOf, textOf, wholeOrZero } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import type { Routes } from '#server/api/server.ts';
import { Refusal } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { engagement, isCohortGrain, lifecycle, retention } from './coming-and-going.ts';
import { coveredSince } from './coverage.ts';
import { hourOf, isoDay } from './hours.ts';
import { firstEntry, money } from './money.ts';
import { northStar } from './north-star.ts';
import { funnel, growth, overview } from './overview.ts';
import { type Period, readPeriod, windowOf } from './period.ts';
import { insights, moduleUse } from './product.ts';
import { reachesIn } from './reach.ts';
import { usersOf } from './reading.ts';
import { plansOf, revenue, subscriptionsOf } from './revenue.ts';
import { strategy } from './segments.ts';
import { referral, support } from './service.ts';
import { acquisition, depthOfUse, features, platforms } from './usage.ts';
import type { User } from './users.ts';

/**
 * What a report over a period may draw on. The time is in milliseconds and read once per request,
 * so period, window and report agree on it.
 */
interface Asked {
  readonly db: Database;
  readonly users: readonly User[];
  readonly period: Period;
  readonly now: number;
}

/**
 * Each key becomes the last part of a path under /analytics/, so renaming one changes the address
 * that clients call. The reports want time in different units: lifecycle takes a day number,
 * revenue an hour.
 */
const overPeriod: Readonly<Record<string, (asked: Asked) => Doc | Promise<Doc>>> = {
  overview: ({ users, period }) => overview(users, period),
  growth: ({ users, period }) => growth(users, period),
  engagement: ({ users, period }) => engagement(users, period),
  lifecycle: ({ users, period, now }) => lifecycle(users, period, dayNumber(now)),
  funnel: ({ users, period }) => funnel(users, period),
  features: ({ users, period }) => features(users, period),
  // Joins two reports into one answer; where both have a field, the one from money wins. Its
  // coverage starts with the first entry, or without one on the day since which use is covered.
  activity: async ({ db, users, period }) => ({
    ...depthOfUse(users, period),
    ...(await money(db, period)),
    moneyCoverageFrom: firstEntry(db) ?? isoDay(coveredSince(db)),
  }),
  platforms: ({ users, period }) => platforms(users, period),
  acquisition: ({ users, period }) => acquisition(users, period),
  revenue: ({ db, users, period, now }) => revenue(users, subscriptionsOf(db), plansOf(db), period, hourOf(now)),
  referral: ({ db, users, period }) => referral(db, users, subscriptionsOf(db), period),
  support: ({ db, period }) => support(db, period),
};

const [usualDays, mostDays, mostPeriods] = [30, 730, 12];

/** A number in the query within its bounds. */
function numberIn(query: unknown, name: string, usual: number, most: number): number {
  const sent = docOf(query)[name];
  const number = sent === undefined ? usual : wholeOrZero(sent);
  if (number < 1 || number > most) throw noPeriod;
  return number;
}

export const analyticsRoutes: Routes = (app, { db }) => {
  // All routes here are added through this, so the permission is checked before anything is read,
  // and the result is wrapped in data. A new report should be added the same way.
  const add = (path: string, read: (query: unknown) => unknown) =>
    app.get(path, async ({ person, query }) => {
      requirePermission(person, 'analytics_view');
      return { data: await read(query) };
    });

  for (const [name, read] of Object.entries(overPeriod)) {
    add(`/analytics/${name}`, async (query) => {
      const now = Date.now();
      // The period is checked before usersOf, so a refused request costs no reading of people.
      const period = readPeriod(docOf(query), now);
      if (!period) throw noPeriod;
      const report = await read({ db, users: await usersOf(db), period, now });
      // The report is spread after the window, so a report with a field of that name would replace
      // it.
      return { window: windowOf(period, coveredSince(db), now), ...report };
    });
  }

  add('/analytics/retention', async (query) => {
    // A missing or empty cohort means weeks; a unit that retention does not know is refused.
    const grain = textOf(docOf(query).cohort) || 'week';
    if (!isCohortGrain(grain)) throw noPeriod;
    const periods = numberIn(query, 'periods', 6, mostPeriods);
    return retention(await usersOf(db), grain, periods, dayNumber(Date.now()), coveredSince(db));
  });

  add('/analytics/strategy', async () => {
    const now = Date.now();
    // With 29 days of coverage the history still counts as short, with 30 it does not. The first
    // gap is reported either way.
    const isYoung = dayNumber(now) - coveredSince(db) < 30;
    return {
      computedAt: new Date(now).toISOString(),
      ...strategy(await usersOf(db), hourOf(now), reachesIn(db)),
      gaps: ['installed_not_registered', ...(isYoung ? ['activity_history_short'] : [])],
    };
  });

  // The three reports below take a number of days that ends today, 30 unless told otherwise, and
  // not a start and an end. They answer without a window.
  add('/admin/product/insights', (query) =>
    insights(db, numberIn(query, 'days', usualDays, mostDays), dayNumber(Date.now())),
  );
  add('/admin/analytics/modules', async (query) =>
    moduleUse(db, await usersOf(db), numberIn(query, 'days', usualDays, mostDays), dayNumber(Date.now())),
  );
  // Unlike the two above, this one gets the time in milliseconds and not a day number.
  add('/admin/analytics/north-star', async (query) =>
    northStar(db, await usersOf(db), subscriptionsOf(db), numberIn(query, 'days', usualDays, mostDays), Date.now()),
  );
};

/**
 * One refusal for a wrong period, unit or number. It may stand below its uses because they read it
 * only while a request is served, after the module has loaded; thrown during loading, it would not
 * exist yet.
 */
const noPeriod = new Refusal(422, (t) =>
  t(
    'برای این بازه گزارشی نمی‌شود ساخت. آغاز، پایان و واحد آن را درست کن.',
    'There is no report for this period. Correct its start, its end or its unit.',
    'لا يمكن إعداد تقرير لهذه الفترة. صحّح بدايتها أو نهايتها أو وحدتها.',
  ),
);
