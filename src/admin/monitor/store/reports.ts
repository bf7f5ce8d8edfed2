// The reports of the monitor, each read by itself when somebody looks at it.
import { atom } from 'jotai';
import { serverSnapshot, serverSnapshots } from '#core/live/server-snapshot.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import type { RecordType } from '#core/model/record.ts';
import { type ApiClient, guardApiCall } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import {
  AlertHistory,
  DailyStats,
  DayUser,
  Dependencies,
  EndpointActivity,
  Errors,
  FailedCall,
  Heatmap,
  Jobs,
  LogSizes,
  Platforms,
  ProblemDetail,
  RepeatedCode,
  Screens,
  ServiceDetail,
  Services,
  Settings,
  Storage,
  SuspiciousLogin,
  Sync,
  Today,
  Traffic,
  UserActivity,
  Users,
  Vitals,
} from '../logic/reports.ts';
import { troublesProvider } from './live.ts';

/** Rises when the page is pulled: what is on the screen is asked for at once, the rest when somebody looks at it. */
export const pulledProvider = atom(0);
/**
 * Kept apart from the pull counter, so that a decision makes only the reports on problems outdated
 * and leaves the others as they are.
 */
const problemsChangedProvider = atom(0);
/**
 * Joins three counters into one text that changes when any of them rises: "1 0 2" becomes "1 3 2"
 * after three new troubles. The spaces keep 1 and 12 apart from 11 and 2.
 */
const errorsBasis = atom((get) => `${get(pulledProvider)} ${get(troublesProvider)} ${get(problemsChangedProvider)}`);
/** Somebody decided on a problem. */
export const problemDecidedProvider = atom(null, (_get, set) => set(problemsChangedProvider, (count) => count + 1));

type Read<T> = (answer: unknown) => T;
/**
 * Turns the reader of one record into the reader of a list of them, for answers that are arrays.
 */
const many =
  <T>({ read }: RecordType<T>): Read<readonly T[]> =>
  (answer) =>
    listOf(answer, read);

/**
 * Shared by all the snapshots here, which differ in their path, reader and basis.
 */
const freshFor = 60_000;

/**
 * For reports without a key. They hang on the pull counter alone, so new troubles or decisions do
 * not touch them.
 */
const one = <T>(path: string, read: Read<T>) =>
  serverSnapshot({
    // The reader is handed to `guardApiCall` along with the request, so callers get one answer to
    // check for both.
    load: (client: ApiClient) => guardApiCall(read, () => client.get(`/monitor${path}`)),
    freshFor,
    basis: pulledProvider,
  });

/** @param name what the key is called in the question */
const byKey = <T, K extends string | number>(
  path: string,
  name: string,
  read: Read<T>,
  basis = atom((get) => get(pulledProvider) as unknown),
) =>
  serverSnapshots((key: K) => ({
    // The key travels under the given name: `servicesOf` with 7 asks for `/monitor/services` with
    // `days` 7.
    load: (client: ApiClient) => guardApiCall(read, () => client.get(`/monitor${path}`, { [name]: key })),
    freshFor,
    basis,
  }));

/**
 * Gives no basis of its own, so these reports follow the pull counter by default.
 */
const byDays = <T>(path: string, { read }: RecordType<T>) => byKey<T, number>(path, 'days', read);

/**
 * Ends at the present and reaches back the given hours, both written in UTC. It has to be called
 * inside `load`: worked out earlier, a later reading would ask for the old stretch again.
 */
const span = (hours: number) => {
  const to = now();
  return { from: new Date(to - hours * 3_600_000).toISOString(), to: new Date(to).toISOString() };
};

export const dailyProvider = one('/daily', many(DailyStats));
export const todayReportProvider = one('/business', Today.read);
export const suspiciousProvider = one('/suspicious', many(SuspiciousLogin));
export const repeatedCodesProvider = one('/otp-abuse', many(RepeatedCode));
export const logSizesProvider = one('/log-size', LogSizes.read);
export const settingsProvider = one('/config', Settings.read);

export const servicesOf = byDays('/services', Services);
export const jobsOf = byDays('/jobs', Jobs);
export const dependenciesOf = byDays('/dependencies', Dependencies);
export const syncOf = byDays('/sync', Sync);
export const alertHistoryOf = byDays('/alert-history', AlertHistory);
export const storageOf = byDays('/infra', Storage);
export const usersOf = byDays('/users', Users);
export const platformsOf = byDays('/platforms', Platforms);
export const heatmapOf = byDays('/heatmap', Heatmap);
export const screensOf = byDays('/screens', Screens);
/**
 * The one report here made by `byKey` directly, as its key is a user's id and not a number of
 * days.
 */
export const userActivityOf = byKey<UserActivity, string>('/user-activity', 'userId', UserActivity.read);

/** Of today without a day. */
export const dayUsersOf = serverSnapshots((day: string) => ({
  load: (client: ApiClient) =>
    guardApiCall(many(DayUser), () => client.get('/monitor/day-users', day ? { date: day } : undefined)),
  freshFor,
  basis: pulledProvider,
}));

/**
 * Days and status together make the key, so each filter has a snapshot of its own. All of them are
 * outdated by a pull, a new trouble or a decision.
 */
export const errorsOf = serverSnapshots((days: number, status: string) => ({
  load: (client: ApiClient) => guardApiCall(Errors.read, () => client.get('/monitor/error-groups', { days, status })),
  freshFor,
  basis: errorsBasis,
}));
/**
 * Shares the basis of the list, so a problem that is open and its row in the list are outdated by
 * the same events. The fingerprint is encoded as in `decideProblem`.
 */
export const problemOf = serverSnapshots((fingerprint: string) => ({
  load: (client: ApiClient) =>
    guardApiCall(ProblemDetail.read, () => client.get(`/monitor/error-groups/${encodeURIComponent(fingerprint)}`)),
  freshFor,
  basis: errorsBasis,
}));

/**
 * The method comes before the route here, and both are strings: swapped arguments would compile
 * and ask for the wrong service.
 */
export const serviceOf = serverSnapshots((method: string, route: string, days: number) => ({
  load: (client: ApiClient) =>
    guardApiCall(ServiceDetail.read, () => client.get('/monitor/services/detail', { route, method, days })),
  freshFor,
  basis: pulledProvider,
}));
export const endpointOf = serverSnapshots((method: string, route: string) => ({
  load: (client: ApiClient) =>
    guardApiCall(EndpointActivity.read, () => client.get('/monitor/endpoint-activity', { route, method })),
  freshFor,
  basis: pulledProvider,
}));

/**
 * For `false` the parameter is left out altogether instead of being sent as 0.
 */
export const failedCallsOf = serverSnapshots((onlyServer: boolean) => ({
  load: (client: ApiClient) =>
    guardApiCall(many(FailedCall), () => client.get('/monitor/errors', onlyServer ? { onlyServer: 1 } : undefined)),
  freshFor,
  basis: pulledProvider,
}));

/**
 * The key is the number of hours, not the moments, so the same snapshot serves a stretch that
 * moves on with each reading.
 */
export const vitalsOf = serverSnapshots((hours: number) => ({
  load: (client: ApiClient) => guardApiCall(many(Vitals), () => client.get('/monitor/vitals-history', span(hours))),
  freshFor,
  basis: pulledProvider,
}));

/** The pages of the monitor and of the dashboard show the same; each has a right of its own. */
const trafficPaths = { monitor: '/monitor/traffic', dashboard: '/audit-api-log/dashboard' } as const;
export type TrafficPlace = keyof typeof trafficPaths;

/**
 * The place is part of the key, so the two pages keep separate answers even for the same hours. Up
 * to 24 hours are asked for by the hour, anything longer by the day: 24 gives hourly bars, 168
 * gives daily ones. The zone goes along because `from` and `to` are in UTC and do not tell where a
 * local day begins.
 */
export const trafficOf = serverSnapshots((place: TrafficPlace, hours: number) => ({
  load: (client: ApiClient) =>
    guardApiCall(Traffic.read, () =>
      client.get(trafficPaths[place], { bucket: hours <= 24 ? 'hour' : 'day', ...span(hours), tz: 'Asia/Tehran' }),
    ),
  freshFor,
  basis: pulledProvider,
}));
