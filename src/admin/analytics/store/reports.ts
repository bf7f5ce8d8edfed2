// The reports of the server, each read by itself. Those of one period are asked for by its days and what it is compared with.
import { atom } from 'jotai';
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { type ApiClient, guardApiCall } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { todayProvider } from '#core/state/today.ts';
import { daysOf, lastDays, type Period, queryOf, usualDays } from '../logic/period.ts';
import {
  Acquisition,
  Activity,
  Engagement,
  Features,
  Funnel,
  Growth,
  Lifecycle,
  Modules,
  NorthStar,
  Overview,
  Platforms,
  Referral,
  Retention,
  Revenue,
  readInsights,
  Strategy,
  Support,
} from '../logic/reports.ts';

/** Null while nobody chose one: the last 30 days, also after midnight. */
const chosenPeriod = atom<Period | null>(null);
export const periodProvider = atom(
  (get) => get(chosenPeriod) ?? lastDays(usualDays, get(todayProvider)),
  (get, set, period: Period | null) => {
    const usual = lastDays(usualDays, get(todayProvider));
    set(chosenPeriod, period && queryOf(period) !== queryOf(usual) ? period : null);
  },
);
export const isPeriodChosenProvider = atom((get) => get(chosenPeriod) !== null);

/** @param path without or with the question, of which the rest comes from the key */
const report = <T>(path: string, read: (answer: unknown) => T) =>
  serverSnapshots((query: string) => ({
    load: (client: ApiClient) =>
      guardApiCall(read, () => client.get(path, Object.fromEntries(new URLSearchParams(query)))),
    freshFor: 60_000,
  }));

const reports = {
  overview: report('/analytics/overview', Overview.read),
  growth: report('/analytics/growth', Growth.read),
  engagement: report('/analytics/engagement', Engagement.read),
  lifecycle: report('/analytics/lifecycle', Lifecycle.read),
  funnel: report('/analytics/funnel', Funnel.read),
  features: report('/analytics/features', Features.read),
  activity: report('/analytics/activity', Activity.read),
  platforms: report('/analytics/platforms', Platforms.read),
  acquisition: report('/analytics/acquisition', Acquisition.read),
  revenue: report('/analytics/revenue', Revenue.read),
  referral: report('/analytics/referral', Referral.read),
  support: report('/analytics/support', Support.read),
  insights: report('/admin/product/insights', readInsights),
  modules: report('/admin/analytics/modules', Modules.read),
  northStar: report('/admin/analytics/north-star', NorthStar.read),
  retention: report('/analytics/retention', Retention.read),
  strategy: report('/analytics/strategy', Strategy.read),
};
export type ReportName = keyof typeof reports;

/** These only know how many days; they end today. */
const byLength: ReadonlySet<ReportName> = new Set(['insights', 'modules', 'northStar']);

type ReportAtom<K extends ReportName> = ReturnType<(typeof reports)[K]>;

/** The report of a period; those of cohorts and of how everybody stands now know none. */
export const reportOf = <K extends ReportName>(name: K, period: Period): ReportAtom<K> =>
  reports[name](byLength.has(name) ? `days=${daysOf(period)}` : queryOf(period)) as ReportAtom<K>;

export const retentionBy = (cohort: 'week' | 'month') => reports.retention(`cohort=${cohort}&periods=6`);
export const strategyProvider = reports.strategy('');

/** Asks again for what a page shows, or could not show; what nobody looked at is left alone. */
export async function renewReport(name: ReportName, period: Period) {
  const { get, set } = appStore();
  const asked =
    name === 'retention'
      ? [retentionBy('week'), retentionBy('month')]
      : [name === 'strategy' ? strategyProvider : reportOf(name, period)];
  // Of what they hold nothing matters here.
  for (const report of asked as readonly ReportAtom<'overview'>[]) {
    const { value, error } = get(report);
    if (value || error) await set(report, 'now');
  }
}
