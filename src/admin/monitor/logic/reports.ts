// What the server tells of itself. Members that are missing are 0 or nothing, so that an older server still says what it
// knows; a row that cannot be read leaves the others standing.
import { docOf, numberOrNull, textOf } from '#core/model/json.ts';
import { anyNumber, anyText, anyTextOrNull, lenient, lenientMany, time } from '#core/model/lenient-fields.ts';
import { type RecordType, record } from '#core/model/record.ts';

/**
 * Whatever numberOrNull cannot read becomes 0, so a 0 may mean either none or not told. Fields
 * where that difference matters use anyNumber instead. The constant shares its name with the
 * primitive type, which still means the primitive wherever a type is expected.
 */
const number = lenient((value) => numberOrNull(value) ?? 0);
/**
 * Only true and the exact text 'true' count; 1, 'TRUE' or a missing member read as false.
 */
const yes = lenient((value) => value === true || value === 'true');
/**
 * A bad entry becomes 0 instead of being dropped, so the others keep their index. Anything but an
 * array gives an empty list.
 */
const numbers = lenient((value): readonly number[] =>
  Array.isArray(value) ? value.map((one) => numberOrNull(one) ?? 0) : [],
);
/**
 * For a section that is one record. The value goes through docOf first, so a missing section
 * becomes a record of defaults and callers need no null check. The read function is taken off the
 * record and called on its own, so it must not depend on this.
 */
const part = <T>({ read }: RecordType<T>) => lenient((value) => read(docOf(value)));
/**
 * For a list of records. The bare row reader goes to lenientMany, which deals with the list; a
 * missing list ends up empty.
 */
const each = <T>({ read }: RecordType<T>) => lenientMany(read);

/**
 * The fallback uses || and not ??, so an empty platform text becomes 'unknown' as well.
 */
const Client = record('Client', {
  platform: lenient((value) => textOf(value) || 'unknown'),
  appVersion: anyTextOrNull,
  lastSeen: time,
  requests: number,
});
/**
 * Type and constant share one name, here and below. The type is derived from read, so a field
 * added to the record is in the type at once and the two cannot drift apart.
 */
export type Client = ReturnType<typeof Client.read>;
/**
 * Unlike part, this gives null when there is no client, not a Client full of defaults. withArrival
 * relies on it: null lets it fall back to the client already known for that user, where a default
 * record would replace it.
 */
const client = lenient((value) => (value ? Client.read(docOf(value)) : null));

/**
 * One row shape for many lists, from versions to IPs. Rows that carry no userCount read it as 0.
 */
const NamedCount = record('NamedCount', { name: anyText, count: number, userName: anyText, userCount: number });
export type NamedCount = ReturnType<typeof NamedCount.read>;

/**
 * Both flags read false when missing, so they are not opposites: a window the server did not
 * describe is claimed neither as sufficient nor as partial.
 */
const Coverage = record('Coverage', { coverageFrom: time, sufficient: yes, partial: yes });
export type Coverage = ReturnType<typeof Coverage.read>;
/**
 * Named so that records can list it in shorthand. It hides the browser's global window throughout
 * this module.
 */
const window = part(Coverage);

// The moment

const Host = record('Host', {
  cpuPerCore: numbers,
  cpuPercent: anyNumber,
  memPercent: anyNumber,
  memUsedBytes: anyNumber,
  memTotalBytes: anyNumber,
  diskPercent: anyNumber,
  diskFreeBytes: anyNumber,
  load1: anyNumber,
  /** What the process has open. */
  goroutines: number,
  heapAllocBytes: number,
  gcPauseMs: number,
  dbActiveQueries: anyNumber,
  dbLongestQuerySeconds: anyNumber,
  dbWaitingLocks: anyNumber,
  hostMetricsAvailable: yes,
});
/**
 * Each tick replaces host and app whole. A member that a tick leaves out therefore falls back to
 * its default and does not keep the earlier reading.
 */
export type Host = ReturnType<typeof Host.read>;

const App = record('App', {
  reqPerMin: number,
  errorRate: number,
  totalClientErrors: anyNumber,
  inFlight: number,
  panics: number,
  p50Ms: number,
  p95Ms: number,
  p99Ms: number,
  totalRequests: number,
  totalErrors: number,
  metricsOn: yes,
});
export type App = ReturnType<typeof App.read>;

/**
 * Used twice: as the presence of a Status and as the counts of an Arrival, which then replace that
 * presence. The figures come from the server and are not derived from the list of users, so the
 * two can differ for a moment.
 */
export const Presence = record('Presence', { onlineUsers: number, totalSessions: number });
export type Presence = ReturnType<typeof Presence.read>;

/**
 * withArrival builds the same four members by hand, so a new field here needs a value there too.
 */
const OnlineUser = record('OnlineUser', { userId: anyText, name: anyText, sessions: number, client });
export type OnlineUser = ReturnType<typeof OnlineUser.read>;

/**
 * The key is the identity: a frame with a known key replaces that alert in its place. An alert
 * frame without active reads as ended and removes it, while alerts inside a Status are taken over
 * without looking at active. Severity is free text, of which live.ts singles out only the exact
 * word 'critical'.
 */
export const Alert = record('Alert', {
  key: anyText,
  kind: anyText,
  severity: anyText,
  message: anyText,
  value: number,
  threshold: number,
  active: yes,
  since: time,
});
export type Alert = ReturnType<typeof Alert.read>;

/**
 * Snapshots, refreshes and ticks are all read with this. Once a status is there, a tick passes on
 * only host, app, presence, uptimeSeconds and collectorAgeMs; a new field that ticks should update
 * must be added to that step as well. A missing collectorAgeMs counts as 0, so the age then starts
 * from the moment the server was heard.
 */
export const Status = record('Status', {
  host: part(Host),
  app: part(App),
  presence: part(Presence),
  uptimeSeconds: number,
  collectorAgeMs: number,
  version: anyText,
  users: each(OnlineUser),
  alerts: each(Alert),
});
export type Status = ReturnType<typeof Status.read>;

/**
 * The id is what keeps an event from being listed twice. Events with an empty id are never
 * compared, so each of them is kept.
 */
export const ServerEvent = record('ServerEvent', {
  id: anyText,
  kind: anyText,
  name: anyText,
  identity: anyText,
  ip: anyText,
  userAgent: anyText,
  route: anyText,
  createdAt: time,
});
export type ServerEvent = ReturnType<typeof ServerEvent.read>;

/**
 * live.ts spreads this record and then sets its own number, so a field called number here would be
 * overwritten. Requests and changes draw from one counter: a request, a change and a request get
 * 0, 1 and 2, leaving a gap in the list of requests.
 */
export const LiveRequest = record('LiveRequest', {
  at: time,
  method: anyText,
  path: anyText,
  status: number,
  durationMs: number,
  ip: anyText,
  name: anyText,
});
export type LiveRequest = ReturnType<typeof LiveRequest.read>;

export const LiveChange = record('LiveChange', {
  at: time,
  action: anyText,
  table: anyText,
  name: anyText,
  ip: anyText,
  method: anyText,
  uri: anyText,
  sensitive: yes,
});
export type LiveChange = ReturnType<typeof LiveChange.read>;

/**
 * It is sessions, not connected, that decides whether a known user stays: connected false with 1
 * session left keeps them, 0 sessions removes them. A missing sessions reads as 0 and so removes
 * them too. An empty name or a null client leaves the known one in place.
 */
export const Arrival = record('Arrival', {
  userId: anyText,
  name: anyText,
  sessions: number,
  connected: yes,
  counts: part(Presence),
  client,
});
export type Arrival = ReturnType<typeof Arrival.read>;

/**
 * Here status is a text, whereas the status of a LiveRequest is a number.
 */
export const Trouble = record('Trouble', { title: anyText, status: anyText });
export type Trouble = ReturnType<typeof Trouble.read>;

export const Vitals = record('Vitals', {
  createdAt: time,
  cpuPercent: anyNumber,
  memPercent: anyNumber,
  goroutines: number,
  reqPerMin: number,
  errorRate: number,
  p95Ms: number,
  onlineUsers: number,
});
export type Vitals = ReturnType<typeof Vitals.read>;

// Errors

const ErrorBar = record('ErrorBar', {
  label: anyText,
  server: number,
  panic: number,
  job: number,
  client: number,
  s5xx: number,
  s4xx: number,
  requests: number,
});
/**
 * Bars of all errors and of a single problem share this shape. Its client member is a count and
 * has nothing to do with the client reader above.
 */
export type ErrorBar = ReturnType<typeof ErrorBar.read>;

/**
 * Kept as plain fields so that the row in the list and the detail can both spread them. A field
 * added here appears in both, and a ProblemDetail can be used wherever a Problem is expected.
 */
const problemFields = {
  fingerprint: anyText,
  source: anyText,
  kind: anyText,
  title: anyText,
  route: anyTextOrNull,
  method: anyTextOrNull,
  status: anyText,
  firstSeen: time,
  lastSeen: time,
  occurrences: number,
  windowOccurrences: number,
  users: number,
  lastVersion: anyTextOrNull,
  isNew: yes,
  spark: numbers,
};
const Problem = record('Problem', problemFields);
export type Problem = ReturnType<typeof Problem.read>;

/**
 * crashFreeRate is no plain number because a missing rate read as 0 would say that nobody was
 * spared a crash.
 */
const ErrorSummary = record('ErrorSummary', {
  occurrences: number,
  newGroups: number,
  regressed: number,
  open: number,
  users: number,
  requests: number,
  s5xx: number,
  s4xx: number,
  dropped: number,
  crashedUsers: number,
  crashFreeRate: anyNumber,
});

export const Errors = record('Errors', {
  window,
  grain: anyText,
  summary: part(ErrorSummary),
  series: each(ErrorBar),
  groups: each(Problem),
});
export type Errors = ReturnType<typeof Errors.read>;

const Occurrence = record('Occurrence', {
  createdAt: time,
  userName: anyText,
  statusCode: anyNumber,
  requestId: anyText,
  appVersion: anyText,
  platform: anyText,
  message: anyText,
});
export type Occurrence = ReturnType<typeof Occurrence.read>;
const AffectedUser = record('AffectedUser', { userId: anyText, name: anyText, lastSeen: time });

/**
 * The shared fields come first, so a field of the same name further down would win. Note that
 * users is a count from the shared fields, while the people themselves are in recentUsers.
 */
export const ProblemDetail = record('ProblemDetail', {
  ...problemFields,
  sampleMessage: anyText,
  sampleStack: anyText,
  statusChangedAt: time,
  statusChangedBy: anyText,
  series: each(ErrorBar),
  versions: each(NamedCount),
  events: each(Occurrence),
  recentUsers: each(AffectedUser),
});
export type ProblemDetail = ReturnType<typeof ProblemDetail.read>;

// Services

const Service = record('Service', {
  route: anyText,
  method: anyText,
  area: anyText,
  title: anyText,
  registered: yes,
  requests: number,
  prevRequests: number,
  deltaPct: anyNumber,
  s5xx: number,
  serverErrorRate: number,
  clientErrorRate: number,
  p50Ms: number,
  p95Ms: number,
  maxMs: number,
  lastSeen: time,
});
/**
 * The error rates are fractions and not percentages: 1 server error in 40 requests is 0.025. A
 * service without registered reads as not registered.
 */
export type Service = ReturnType<typeof Service.read>;

const Area = record('Area', {
  area: anyText,
  routes: number,
  calledRoutes: number,
  requests: number,
  deltaPct: anyNumber,
});
export type Area = ReturnType<typeof Area.read>;

const ServiceTotals = record('ServiceTotals', {
  requests: number,
  prevRequests: number,
  deltaPct: anyNumber,
  s4xx: number,
  s5xx: number,
  p95Ms: number,
  routes: number,
  calledRoutes: number,
  neverCalled: number,
});

/**
 * minVolume uses ||, so a 0 from the server becomes 20 just like a missing value; a 3 stays 3.
 */
export const Services = record('Services', {
  window,
  totals: part(ServiceTotals),
  areas: each(Area),
  services: each(Service),
  minVolume: lenient((value) => numberOrNull(value) || 20),
});
export type Services = ReturnType<typeof Services.read>;

const ServiceBar = record('ServiceBar', { label: anyText, requests: number, s5xx: number });
const Refusals = record('Refusals', {
  s400: number,
  s401: number,
  s403: number,
  s404: number,
  s409: number,
  s422: number,
  s429: number,
  other4xx: number,
});
export type Refusals = ReturnType<typeof Refusals.read>;

/**
 * boundsMs and buckets are read apart from each other. Bad entries keep their place as 0, but the
 * lengths are not compared, so check an index taken from one before using it on the other.
 */
export const ServiceDetail = record('ServiceDetail', {
  window,
  service: part(Service),
  grain: anyText,
  series: each(ServiceBar),
  reasons: part(Refusals),
  boundsMs: numbers,
  buckets: numbers,
});
export type ServiceDetail = ReturnType<typeof ServiceDetail.read>;

// Traffic

const TrafficSummary = record('TrafficSummary', {
  totalRequests: number,
  uniqueUsers: number,
  uniqueIps: number,
  errorCount: number,
  errorRate: number,
  avgDurationMs: number,
  p50DurationMs: number,
  p95DurationMs: number,
  p99DurationMs: number,
});
export type TrafficSummary = ReturnType<typeof TrafficSummary.read>;

const TrafficBar = record('TrafficBar', { bucket: anyText, total: number, errors: number });
export type TrafficBar = ReturnType<typeof TrafficBar.read>;

const Endpoint = record('Endpoint', {
  route: anyText,
  method: anyText,
  count: number,
  avgDurationMs: number,
  errorCount: number,
});
export type Endpoint = ReturnType<typeof Endpoint.read>;

const StatusCount = record('StatusCount', { statusClass: anyText, count: number });
const MethodCount = record('MethodCount', { method: anyText, count: number });
const TopUser = record('TopUser', { name: anyText, username: anyText, count: number });

export const Traffic = record('Traffic', {
  summary: part(TrafficSummary),
  timeseries: each(TrafficBar),
  topEndpoints: each(Endpoint),
  slowestEndpoints: each(Endpoint),
  statusBreakdown: each(StatusCount),
  methodBreakdown: each(MethodCount),
  topUsers: each(TopUser),
});
export type Traffic = ReturnType<typeof Traffic.read>;

/**
 * No record here contains this one, so whoever receives a list of failed calls has to apply the
 * reader to its rows.
 */
export const FailedCall = record('FailedCall', {
  userName: anyText,
  method: anyText,
  route: anyText,
  status: number,
  createdAt: time,
});
export type FailedCall = ReturnType<typeof FailedCall.read>;

const EndpointCall = record('EndpointCall', { userName: anyText, status: number, durationMs: number, createdAt: time });

/**
 * topUsers holds NamedCount rows here, but rows with a username in Traffic; the two are not
 * interchangeable.
 */
export const EndpointActivity = record('EndpointActivity', {
  route: anyText,
  method: anyText,
  count: number,
  errorCount: number,
  avgDurationMs: number,
  p95DurationMs: number,
  statusClasses: each(NamedCount),
  topUsers: each(NamedCount),
  recent: each(EndpointCall),
});
export type EndpointActivity = ReturnType<typeof EndpointActivity.read>;

// In the background

const Day = record('Day', { label: anyText, runs: number, failures: number });
/**
 * health is the server's own verdict and is not worked out from overdueSeconds or failures. An
 * overdueSeconds of 0 may also mean that it was not told.
 */
const Job = record('Job', {
  name: anyText,
  everySeconds: number,
  health: anyText,
  overdueSeconds: number,
  running: yes,
  lastStartedAt: time,
  lastOkAt: time,
  lastErrorAt: time,
  lastError: anyText,
  lastDurationMs: anyNumber,
  runs: number,
  failures: number,
  avgMs: number,
  maxMs: number,
  days: each(Day),
});
export type Job = ReturnType<typeof Job.read>;

const Queue = record('Queue', { name: anyText, pending: number, failed: number, oldestPendingAt: time });
export type Queue = ReturnType<typeof Queue.read>;

/**
 * These counts are read as sent and not recounted from jobs, so they need not match the rows
 * beside them.
 */
const JobSummary = record('JobSummary', {
  total: number,
  failing: number,
  overdue: number,
  never: number,
  queueLag: number,
});
export const Jobs = record('Jobs', { summary: part(JobSummary), jobs: each(Job), queue: each(Queue) });
export type Jobs = ReturnType<typeof Jobs.read>;

const CallBar = record('CallBar', { label: anyText, calls: number, failures: number });
/**
 * status is a text, lastStatus a number that may be absent.
 */
const Outside = record('Outside', {
  name: anyText,
  kind: anyText,
  status: anyText,
  lastCallAt: time,
  lastOkAt: time,
  lastErrorAt: time,
  lastError: anyText,
  lastStatus: anyNumber,
  calls: number,
  failures: number,
  rejected: number,
  failureRate: number,
  p95Ms: number,
  series: each(CallBar),
});
export type Outside = ReturnType<typeof Outside.read>;

const MessageProvider = record('MessageProvider', {
  provider: anyText,
  total: number,
  sent: number,
  delivered: number,
  undelivered: number,
  failed: number,
  pending: number,
  cost: number,
});
export type MessageProvider = ReturnType<typeof MessageProvider.read>;
const MessageDay = record('MessageDay', { day: anyText, total: number, failed: number });

export const Dependencies = record('Dependencies', {
  grain: anyText,
  dependencies: each(Outside),
  smsProviders: each(MessageProvider),
  smsDays: each(MessageDay),
});
export type Dependencies = ReturnType<typeof Dependencies.read>;

/**
 * Spread into each entity and used alone for the totals, so a new outcome added here is counted in
 * both.
 */
const syncCounts = { applied: number, duplicate: number, conflict: number, rejected: number };
const SyncCounts = record('SyncCounts', syncCounts);
const SyncEntity = record('SyncEntity', { entity: anyText, failedRate: number, ...syncCounts });
export type SyncEntity = ReturnType<typeof SyncEntity.read>;
const SyncReason = record('SyncReason', { entity: anyText, reason: anyText, ops: number });
export const Sync = record('Sync', { totals: part(SyncCounts), entities: each(SyncEntity), reasons: each(SyncReason) });
export type Sync = ReturnType<typeof Sync.read>;

// People

export const DayUser = record('DayUser', {
  client,
  userId: anyText,
  name: anyText,
  requests: number,
  errors: number,
  topRoute: anyText,
});
export type DayUser = ReturnType<typeof DayUser.read>;

const SegmentCounts = record('SegmentCounts', {
  power: number,
  regular: number,
  casual: number,
  dormant: number,
  atRisk: number,
  total: number,
});
/**
 * segment is passed on as free text. Nothing ties it to the members of SegmentCounts, so code that
 * looks one up must expect a word it does not know.
 */
const ActiveUser = record('ActiveUser', {
  client,
  userId: anyText,
  name: anyText,
  requests: number,
  writes: number,
  activeDays: number,
  segment: anyText,
  unusual: yes,
});
export type ActiveUser = ReturnType<typeof ActiveUser.read>;
export const Users = record('Users', {
  segments: part(SegmentCounts),
  top: each(ActiveUser),
  medianRequests: number,
});
export type Users = ReturnType<typeof Users.read>;

export const Platforms = record('Platforms', {
  platforms: each(NamedCount),
  androidVersions: each(NamedCount),
  webBrowsers: each(NamedCount),
  topCountries: each(NamedCount),
});
export type Platforms = ReturnType<typeof Platforms.read>;

/**
 * Rows of grid keep their index, because one that is no array becomes an empty row. Array.map also
 * passes index and array, so textOf and numbers.read must go by their first argument alone. max
 * reads as 0 when missing: check it before dividing by it.
 */
export const Heatmap = record('Heatmap', {
  days: lenient((value): readonly string[] => (Array.isArray(value) ? value.map(textOf) : [])),
  grid: lenient((value): readonly (readonly number[])[] => (Array.isArray(value) ? value.map(numbers.read) : [])),
  max: number,
});
export type Heatmap = ReturnType<typeof Heatmap.read>;

const ScreenViews = record('ScreenViews', { screen: anyText, views: number, users: number });
export const Screens = record('Screens', { rows: each(ScreenViews), reporters: number });
export type Screens = ReturnType<typeof Screens.read>;

export const Today = record('Today', {
  newUsersToday: number,
  loginsToday: number,
  failedLoginsToday: number,
  topIps: each(NamedCount),
  topUserAgents: each(NamedCount),
});
export type Today = ReturnType<typeof Today.read>;

export const SuspiciousLogin = record('SuspiciousLogin', {
  ip: anyText,
  attempts: number,
  identities: number,
  lastAt: time,
});
export const RepeatedCode = record('RepeatedCode', { receiver: anyText, requests: number, verified: number });

const UserCall = record('UserCall', {
  method: anyText,
  route: anyText,
  status: number,
  durationMs: number,
  createdAt: time,
});
const UserChange = record('UserChange', { action: anyText, table: anyText, createdAt: time });
/**
 * clients uses each(Client), so its rows are not nullable as a client member elsewhere is. Entries
 * of hourly keep their position even when one cannot be read.
 */
export const UserActivity = record('UserActivity', {
  name: anyText,
  username: anyText,
  totalRequests: number,
  errorCount: number,
  avgDurationMs: number,
  p95DurationMs: number,
  firstSeen: time,
  lastSeen: time,
  hourly: numbers,
  topRoutes: each(Endpoint),
  slowest: each(UserCall),
  recent: each(UserCall),
  ips: each(NamedCount),
  statusClasses: each(NamedCount),
  securityEvents: each(ServerEvent),
  audits: each(UserChange),
  clients: each(Client),
});
export type UserActivity = ReturnType<typeof UserActivity.read>;

// The machine

export const DailyStats = record('DailyStats', {
  day: anyText,
  requests: number,
  serverErrors: anyNumber,
  uniqueUsers: number,
  newUsers: number,
  failedLogins: number,
  peakHour: anyNumber,
  p95DurationMs: number,
});
/**
 * peakHour must be able to stay empty, since 0 is a real hour: midnight.
 */
export type DailyStats = ReturnType<typeof DailyStats.read>;

const Episode = record('Episode', {
  key: anyText,
  kind: anyText,
  severity: anyText,
  message: anyText,
  closedByRestart: yes,
  peakValue: anyNumber,
  openedAt: time,
  durationSeconds: anyNumber,
});
export type Episode = ReturnType<typeof Episode.read>;
const Deploy = record('Deploy', { version: anyText, at: time });
/**
 * An Episode has no flag of its own that says whether it is still going on; the list it stands in
 * tells that.
 */
export const AlertHistory = record('AlertHistory', {
  open: each(Episode),
  recent: each(Episode),
  deploys: each(Deploy),
});
export type AlertHistory = ReturnType<typeof AlertHistory.read>;

/**
 * growthBytes is taken from the server and not computed from bytes and prevBytes. Without an
 * earlier size the growth is unknown, which differs from a growth of 0.
 */
const TableSize = record('TableSize', {
  table: anyText,
  rows: anyNumber,
  bytes: number,
  prevBytes: anyNumber,
  growthBytes: anyNumber,
});
export type TableSize = ReturnType<typeof TableSize.read>;
const Cache = record('Cache', { hits: number, misses: number, errors: number, hitRate: anyNumber });
/**
 * A missing daysLeft must not turn into 0, which would say that the disk is full today.
 */
const Disk = record('Disk', {
  samples: number,
  percent: anyNumber,
  freeBytes: anyNumber,
  bytesPerDay: anyNumber,
  daysLeft: anyNumber,
});
export type Disk = ReturnType<typeof Disk.read>;
/**
 * The two sections differ when missing: cache becomes null and needs a check, disk becomes a
 * record of defaults.
 */
export const Storage = record('Storage', {
  tables: each(TableSize),
  /** Null for a server without one. */
  cache: lenient((value) => (value ? Cache.read(docOf(value)) : null)),
  disk: part(Disk),
});
export type Storage = ReturnType<typeof Storage.read>;

const LogSize = record('LogSize', { name: anyText, rows: number, pretty: anyText });
export type LogSize = ReturnType<typeof LogSize.read>;
export const LogSizes = record('LogSizes', { tables: each(LogSize), totalBytes: number });
export type LogSizes = ReturnType<typeof LogSizes.read>;

const PurgedLog = record('PurgedLog', { name: anyText, rows: number, bytesEst: number });
export const PurgePreview = record('PurgePreview', { tables: each(PurgedLog) });
export type PurgePreview = ReturnType<typeof PurgePreview.read>;

/**
 * A missing days reads as 0 and does not fall back to defaultDays.
 */
const Retention = record('Retention', { table: anyText, days: number, defaultDays: number });
export type Retention = ReturnType<typeof Retention.read>;

/** From where on figures are alerts; null for what this server does not watch. */
export const Settings = record('Settings', {
  errorRateWarnPct: anyNumber,
  errorRateCritPct: anyNumber,
  p95WarnMs: anyNumber,
  p95CritMs: anyNumber,
  cpuPct: anyNumber,
  memPct: anyNumber,
  diskWarnPct: anyNumber,
  diskCritPct: anyNumber,
  minTrafficRpm: anyNumber,
  retention: each(Retention),
});
/**
 * Check a limit for null before comparing: JavaScript treats null as 0 there, so 5 > null is true
 * and every figure would seem too high.
 */
export type Settings = ReturnType<typeof Settings.read>;
