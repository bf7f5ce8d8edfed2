// What the server tells of itself. Members that are missing are 0 or nothing, so that an older server still says what it
// knows; a row that cannot be read leaves the others standing.
import { docOf, numberOrNull, textOf, textOrNull } from '#core/model/json.ts';
import { lenient, lenientMany, time } from '#core/model/lenient-fields.ts';
import { type RecordType, record } from '#core/model/record.ts';

const number = lenient((value) => numberOrNull(value) ?? 0);
const numberIfAny = lenient(numberOrNull);
const words = lenient(textOf);
const wordsIfAny = lenient(textOrNull);
const yes = lenient((value) => value === true || value === 'true');
const numbers = lenient((value): readonly number[] =>
  Array.isArray(value) ? value.map((one) => numberOrNull(one) ?? 0) : [],
);
const part = <T>({ read }: RecordType<T>) => lenient((value) => read(docOf(value)));
const each = <T>({ read }: RecordType<T>) => lenientMany(read);

const Client = record('Client', {
  platform: lenient((value) => textOf(value) || 'unknown'),
  appVersion: wordsIfAny,
  lastSeen: time,
  requests: number,
});
export type Client = ReturnType<typeof Client.read>;
const client = lenient((value) => (value ? Client.read(docOf(value)) : null));

const NamedCount = record('NamedCount', { name: words, count: number, userName: words, userCount: number });
export type NamedCount = ReturnType<typeof NamedCount.read>;

const Coverage = record('Coverage', { coverageFrom: time, sufficient: yes, partial: yes });
export type Coverage = ReturnType<typeof Coverage.read>;
const window = part(Coverage);

// The moment

const Host = record('Host', {
  cpuPerCore: numbers,
  cpuPercent: numberIfAny,
  memPercent: numberIfAny,
  memUsedBytes: numberIfAny,
  memTotalBytes: numberIfAny,
  diskPercent: numberIfAny,
  diskFreeBytes: numberIfAny,
  load1: numberIfAny,
  /** What the process has open. */
  goroutines: number,
  heapAllocBytes: number,
  gcPauseMs: number,
  dbInUse: number,
  dbMaxOpenConns: number,
  dbActiveQueries: numberIfAny,
  dbLongestQuerySeconds: numberIfAny,
  dbWaitingLocks: numberIfAny,
  hostMetricsAvailable: yes,
});
export type Host = ReturnType<typeof Host.read>;

const App = record('App', {
  reqPerMin: number,
  errorRate: number,
  totalClientErrors: numberIfAny,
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

export const Presence = record('Presence', { onlineUsers: number, totalSessions: number });
export type Presence = ReturnType<typeof Presence.read>;

const OnlineUser = record('OnlineUser', { userId: words, name: words, sessions: number, client });
export type OnlineUser = ReturnType<typeof OnlineUser.read>;

export const Alert = record('Alert', {
  key: words,
  kind: words,
  severity: words,
  message: words,
  value: number,
  threshold: number,
  active: yes,
  since: time,
});
export type Alert = ReturnType<typeof Alert.read>;

export const Status = record('Status', {
  host: part(Host),
  app: part(App),
  presence: part(Presence),
  uptimeSeconds: number,
  collectorAgeMs: number,
  version: words,
  users: each(OnlineUser),
  alerts: each(Alert),
});
export type Status = ReturnType<typeof Status.read>;

export const ServerEvent = record('ServerEvent', {
  id: words,
  kind: words,
  name: words,
  identity: words,
  ip: words,
  userAgent: words,
  route: words,
  createdAt: time,
});
export type ServerEvent = ReturnType<typeof ServerEvent.read>;

export const LiveRequest = record('LiveRequest', {
  at: time,
  method: words,
  path: words,
  status: number,
  durationMs: number,
  ip: words,
  name: words,
});
export type LiveRequest = ReturnType<typeof LiveRequest.read>;

export const LiveChange = record('LiveChange', {
  at: time,
  action: words,
  table: words,
  name: words,
  ip: words,
  method: words,
  uri: words,
  sensitive: yes,
});
export type LiveChange = ReturnType<typeof LiveChange.read>;

export const Arrival = record('Arrival', {
  userId: words,
  name: words,
  sessions: number,
  connected: yes,
  counts: part(Presence),
  client,
});
export type Arrival = ReturnType<typeof Arrival.read>;

export const Trouble = record('Trouble', { title: words, status: words });
export type Trouble = ReturnType<typeof Trouble.read>;

export const Vitals = record('Vitals', {
  createdAt: time,
  cpuPercent: numberIfAny,
  memPercent: numberIfAny,
  goroutines: number,
  reqPerMin: number,
  errorRate: number,
  p95Ms: number,
  onlineUsers: number,
});
export type Vitals = ReturnType<typeof Vitals.read>;

// Errors

const ErrorBar = record('ErrorBar', {
  label: words,
  server: number,
  panic: number,
  job: number,
  client: number,
  s5xx: number,
  s4xx: number,
  requests: number,
});
export type ErrorBar = ReturnType<typeof ErrorBar.read>;

const problemFields = {
  fingerprint: words,
  source: words,
  kind: words,
  title: words,
  route: wordsIfAny,
  method: wordsIfAny,
  status: words,
  firstSeen: time,
  lastSeen: time,
  occurrences: number,
  windowOccurrences: number,
  users: number,
  lastVersion: wordsIfAny,
  isNew: yes,
  spark: numbers,
};
const Problem = record('Problem', problemFields);
export type Problem = ReturnType<typeof Problem.read>;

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
  crashFreeRate: numberIfAny,
});

export const Errors = record('Errors', {
  window,
  grain: words,
  summary: part(ErrorSummary),
  series: each(ErrorBar),
  groups: each(Problem),
});
export type Errors = ReturnType<typeof Errors.read>;

const Occurrence = record('Occurrence', {
  createdAt: time,
  userName: words,
  statusCode: numberIfAny,
  requestId: words,
  appVersion: words,
  platform: words,
  message: words,
});
export type Occurrence = ReturnType<typeof Occurrence.read>;
const AffectedUser = record('AffectedUser', { userId: words, name: words, lastSeen: time });

export const ProblemDetail = record('ProblemDetail', {
  ...problemFields,
  sampleMessage: words,
  sampleStack: words,
  statusChangedAt: time,
  statusChangedBy: words,
  series: each(ErrorBar),
  versions: each(NamedCount),
  events: each(Occurrence),
  recentUsers: each(AffectedUser),
});
export type ProblemDetail = ReturnType<typeof ProblemDetail.read>;

// Services

const Service = record('Service', {
  route: words,
  method: words,
  area: words,
  title: words,
  registered: yes,
  requests: number,
  prevRequests: number,
  deltaPct: numberIfAny,
  s5xx: number,
  serverErrorRate: number,
  clientErrorRate: number,
  p50Ms: number,
  p95Ms: number,
  maxMs: number,
  lastSeen: time,
});
export type Service = ReturnType<typeof Service.read>;

const Area = record('Area', {
  area: words,
  routes: number,
  calledRoutes: number,
  requests: number,
  deltaPct: numberIfAny,
});
export type Area = ReturnType<typeof Area.read>;

const ServiceTotals = record('ServiceTotals', {
  requests: number,
  prevRequests: number,
  deltaPct: numberIfAny,
  s4xx: number,
  s5xx: number,
  p95Ms: number,
  routes: number,
  calledRoutes: number,
  neverCalled: number,
});

export const Services = record('Services', {
  window,
  totals: part(ServiceTotals),
  areas: each(Area),
  services: each(Service),
  minVolume: lenient((value) => numberOrNull(value) || 20),
});
export type Services = ReturnType<typeof Services.read>;

const ServiceBar = record('ServiceBar', { label: words, requests: number, s5xx: number });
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

export const ServiceDetail = record('ServiceDetail', {
  window,
  service: part(Service),
  grain: words,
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

const TrafficBar = record('TrafficBar', { bucket: words, total: number, errors: number });
export type TrafficBar = ReturnType<typeof TrafficBar.read>;

const Endpoint = record('Endpoint', {
  route: words,
  method: words,
  count: number,
  avgDurationMs: number,
  errorCount: number,
});
export type Endpoint = ReturnType<typeof Endpoint.read>;

const StatusCount = record('StatusCount', { statusClass: words, count: number });
const MethodCount = record('MethodCount', { method: words, count: number });
const TopUser = record('TopUser', { name: words, username: words, count: number });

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

export const FailedCall = record('FailedCall', {
  userName: words,
  method: words,
  route: words,
  status: number,
  createdAt: time,
});
export type FailedCall = ReturnType<typeof FailedCall.read>;

const EndpointCall = record('EndpointCall', { userName: words, status: number, durationMs: number, createdAt: time });

export const EndpointActivity = record('EndpointActivity', {
  route: words,
  method: words,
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

const Day = record('Day', { label: words, runs: number, failures: number });
const Job = record('Job', {
  name: words,
  everySeconds: number,
  health: words,
  overdueSeconds: number,
  running: yes,
  lastStartedAt: time,
  lastOkAt: time,
  lastErrorAt: time,
  lastError: words,
  lastDurationMs: numberIfAny,
  runs: number,
  failures: number,
  avgMs: number,
  maxMs: number,
  days: each(Day),
});
export type Job = ReturnType<typeof Job.read>;

const Queue = record('Queue', { name: words, pending: number, failed: number, oldestPendingAt: time });
export type Queue = ReturnType<typeof Queue.read>;

const JobSummary = record('JobSummary', {
  total: number,
  failing: number,
  overdue: number,
  never: number,
  queueLag: number,
});
export const Jobs = record('Jobs', { summary: part(JobSummary), jobs: each(Job), queue: each(Queue) });
export type Jobs = ReturnType<typeof Jobs.read>;

const CallBar = record('CallBar', { label: words, calls: number, failures: number });
const Outside = record('Outside', {
  name: words,
  kind: words,
  status: words,
  lastCallAt: time,
  lastOkAt: time,
  lastErrorAt: time,
  lastError: words,
  lastStatus: numberIfAny,
  calls: number,
  failures: number,
  rejected: number,
  failureRate: number,
  p95Ms: number,
  series: each(CallBar),
});
export type Outside = ReturnType<typeof Outside.read>;

const MessageProvider = record('MessageProvider', {
  provider: words,
  total: number,
  sent: number,
  delivered: number,
  undelivered: number,
  failed: number,
  pending: number,
  cost: number,
});
export type MessageProvider = ReturnType<typeof MessageProvider.read>;
const MessageDay = record('MessageDay', { day: words, total: number, failed: number });

export const Dependencies = record('Dependencies', {
  grain: words,
  dependencies: each(Outside),
  smsProviders: each(MessageProvider),
  smsDays: each(MessageDay),
});
export type Dependencies = ReturnType<typeof Dependencies.read>;

const syncCounts = { applied: number, duplicate: number, conflict: number, rejected: number };
const SyncCounts = record('SyncCounts', syncCounts);
const SyncEntity = record('SyncEntity', { entity: words, failedRate: number, ...syncCounts });
export type SyncEntity = ReturnType<typeof SyncEntity.read>;
const SyncReason = record('SyncReason', { entity: words, reason: words, ops: number });
export const Sync = record('Sync', { totals: part(SyncCounts), entities: each(SyncEntity), reasons: each(SyncReason) });
export type Sync = ReturnType<typeof Sync.read>;

// People

export const DayUser = record('DayUser', {
  client,
  userId: words,
  name: words,
  requests: number,
  errors: number,
  topRoute: words,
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
const ActiveUser = record('ActiveUser', {
  client,
  userId: words,
  name: words,
  requests: number,
  writes: number,
  activeDays: number,
  segment: words,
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

export const Heatmap = record('Heatmap', {
  days: lenient((value): readonly string[] => (Array.isArray(value) ? value.map(textOf) : [])),
  grid: lenient((value): readonly (readonly number[])[] => (Array.isArray(value) ? value.map(numbers.read) : [])),
  max: number,
});
export type Heatmap = ReturnType<typeof Heatmap.read>;

const ScreenViews = record('ScreenViews', { screen: words, views: number, users: number });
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
  ip: words,
  attempts: number,
  identities: number,
  lastAt: time,
});
export const RepeatedCode = record('RepeatedCode', { receiver: words, requests: number, verified: number });

const UserCall = record('UserCall', {
  method: words,
  route: words,
  status: number,
  durationMs: number,
  createdAt: time,
});
const UserChange = record('UserChange', { action: words, table: words, createdAt: time });
export const UserActivity = record('UserActivity', {
  name: words,
  username: words,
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
  day: words,
  requests: number,
  serverErrors: numberIfAny,
  uniqueUsers: number,
  newUsers: number,
  failedLogins: number,
  peakHour: numberIfAny,
  p95DurationMs: number,
});
export type DailyStats = ReturnType<typeof DailyStats.read>;

const Episode = record('Episode', {
  key: words,
  kind: words,
  severity: words,
  message: words,
  closedByRestart: yes,
  peakValue: numberIfAny,
  openedAt: time,
  durationSeconds: numberIfAny,
});
export type Episode = ReturnType<typeof Episode.read>;
const Deploy = record('Deploy', { version: words, at: time });
export const AlertHistory = record('AlertHistory', {
  open: each(Episode),
  recent: each(Episode),
  deploys: each(Deploy),
});
export type AlertHistory = ReturnType<typeof AlertHistory.read>;

const TableSize = record('TableSize', {
  table: words,
  rows: numberIfAny,
  bytes: number,
  prevBytes: numberIfAny,
  growthBytes: numberIfAny,
});
export type TableSize = ReturnType<typeof TableSize.read>;
const Pool = record('Pool', { name: words, inUse: number, idle: number, waitCount: number, maxOpen: number });
const Cache = record('Cache', { hits: number, misses: number, errors: number, hitRate: numberIfAny });
const Disk = record('Disk', {
  samples: number,
  percent: numberIfAny,
  freeBytes: numberIfAny,
  bytesPerDay: numberIfAny,
  daysLeft: numberIfAny,
});
export type Disk = ReturnType<typeof Disk.read>;
export const Storage = record('Storage', {
  tables: each(TableSize),
  pools: each(Pool),
  /** Null for a server without one. */
  cache: lenient((value) => (value ? Cache.read(docOf(value)) : null)),
  disk: part(Disk),
});
export type Storage = ReturnType<typeof Storage.read>;

const LogSize = record('LogSize', { name: words, rows: number, pretty: words });
export type LogSize = ReturnType<typeof LogSize.read>;
export const LogSizes = record('LogSizes', { tables: each(LogSize), totalBytes: number });
export type LogSizes = ReturnType<typeof LogSizes.read>;

const PurgedLog = record('PurgedLog', { name: words, rows: number, bytesEst: number });
export const PurgePreview = record('PurgePreview', { tables: each(PurgedLog) });
export type PurgePreview = ReturnType<typeof PurgePreview.read>;

const Retention = record('Retention', { table: words, days: number, defaultDays: number });
export type Retention = ReturnType<typeof Retention.read>;

/** From where on figures are alerts; null for what this server does not watch. */
export const Settings = record('Settings', {
  errorRateWarnPct: numberIfAny,
  errorRateCritPct: numberIfAny,
  p95WarnMs: numberIfAny,
  p95CritMs: numberIfAny,
  cpuPct: numberIfAny,
  memPct: numberIfAny,
  diskWarnPct: numberIfAny,
  diskCritPct: numberIfAny,
  poolPct: numberIfAny,
  minTrafficRpm: numberIfAny,
  retention: each(Retention),
});
export type Settings = ReturnType<typeof Settings.read>;
