// What the office sees of the server, and what it decides about it.
import type { FastifyRequest } from 'fastify';
import { docOf, textOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import type { Routes } from '#server/api/server.ts';
import { languageOf, Refusal, textsFor } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import { endpointReport, failedCalls, personReport } from './activity.ts';
import { alertHistory } from './alerts.ts';
import { decideOnError, errorReport, errorsReport } from './errors.ts';
import { newestEvents, repeatedCodes, suspiciousLogins } from './events.ts';
import { jobsReport } from './jobs.ts';
import { logs, shorten } from './logs.ts';
import { deploysOf, monitorOf } from './monitor.ts';
import { seesAddresses } from './names.ts';
import { outsideReport } from './outside.ts';
import {
  dailyReport,
  heatmapReport,
  peopleOfDay,
  platformsReport,
  screensReport,
  todayReport,
  usersReport,
} from './people.ts';
import { serviceReport, servicesReport } from './services.ts';
import { changeSettings, shownSettings } from './settings.ts';
import { logSizes, previewOf, storageReport } from './storage.ts';
import { syncReport } from './sync.ts';
import { trafficReport } from './traffic.ts';
import { vitalsReport } from './vitals.ts';

/**
 * Reports that only read are entries in one table and share one permission. What changes
 * something, needs another permission or has a parameter in its path is registered by itself
 * below.
 */
export const monitorRoutes: Routes = (app, server) => {
  const { db, happenings } = server;
  const monitor = monitorOf(server);
  // What came in the last second is kept, too.
  app.addHook('onClose', async () => monitor.end());

  // The key is what follows /monitor, the empty one being /monitor itself. The functions run at
  // each request, so values such as monitor.dropped and happenings.routes are read as they are
  // then. An entry checks no permission to view the monitor, for the loop below does that. Those
  // given the person can fit the answer to what that reader may see.
  const reports: Readonly<Record<string, (request: FastifyRequest) => Doc | readonly Doc[]>> = {
    '': (request) => monitor.snapshot(textsFor(request)),
    '/events': ({ person }) => newestEvents(db, person),
    '/daily': () => dailyReport(db),
    '/business': ({ person }) => todayReport(db, person),
    '/suspicious': ({ person }) => suspiciousLogins(db, person),
    '/otp-abuse': ({ person }) => repeatedCodes(db, person),
    '/day-users': ({ query }) => peopleOfDay(db, query),
    '/users': ({ query }) => usersReport(db, query),
    '/user-activity': ({ query, person }) => personReport(db, query, person),
    '/platforms': ({ query }) => platformsReport(db, query),
    '/heatmap': ({ query }) => heatmapReport(db, query),
    '/screens': ({ query }) => screensReport(db, query),
    '/error-groups': ({ query }) => errorsReport(db, query, monitor.dropped),
    '/services': ({ query }) => servicesReport(db, query, happenings.routes),
    '/services/detail': ({ query }) => serviceReport(db, query, happenings.routes),
    '/endpoint-activity': ({ query }) => endpointReport(db, query),
    '/traffic': ({ query, person }) => trafficReport(db, query, seesAddresses(person)),
    '/errors': ({ query }) => failedCalls(db, query),
    '/vitals-history': ({ query }) => vitalsReport(db, query),
    '/jobs': ({ query }) => jobsReport(db, docOf(query), monitor),
    '/dependencies': ({ query }) => outsideReport(db, docOf(query)),
    '/sync': ({ query }) => syncReport(db, docOf(query)),
    '/alert-history': (request) => alertHistory(db, docOf(request.query), textsFor(request), deploysOf(db)),
    '/infra': ({ query }) => storageReport(db, query, monitor.machine),
    '/log-size': (request) => logSizes(db, languageOf(request)),
    '/logs/preview': ({ query }) => previewOf(db, daysIn(query)),
    '/config': () => shownSettings(db),
  };
  for (const [path, report] of Object.entries(reports)) {
    app.get(`/monitor${path}`, (request) => {
      // Comes before the report is made, so that a refused reader costs no queries. An entry added
      // to the table gets this check with it.
      requirePermission(request.person, 'monitor_view');
      return { data: report(request) };
    });
  }
  // The same report as /monitor/traffic, for those who hold this other permission. Addresses still
  // depend on the reader's own right to see them.
  app.get('/audit-api-log/dashboard', ({ person, query }) => {
    requirePermission(person, 'audit_api_log_dashboard');
    return { data: trafficReport(db, query, seesAddresses(person)) };
  });

  app.get<ByFingerprint>('/monitor/error-groups/:fingerprint', ({ person, params }) => {
    requirePermission(person, 'monitor_view');
    return { data: errorReport(db, params.fingerprint) };
  });
  app.post<ByFingerprint>('/monitor/error-groups/:fingerprint/status', ({ person, params, body }) => {
    // Viewing is not enough here, since this changes how the error stands. The person goes along
    // with the decision.
    requirePermission(person, 'monitor_manage');
    decideOnError(db, params.fingerprint, textOf(docOf(body).status), person);
    return { data: {} };
  });

  app.put('/monitor/config', ({ person, body }) => {
    // Changing the settings takes the same permission as deleting logs.
    requirePermission(person, 'monitor_purge_logs');
    changeSettings(db, body);
    monitor.look();
    // Read back from the database and not repeated from the body, so the office sees the settings
    // as they now stand.
    return { data: shownSettings(db) };
  });
  app.delete('/monitor/logs', ({ person, query }) => {
    requirePermission(person, 'monitor_purge_logs');
    // The days and the name of the log are both checked before anything is shortened. The refusals
    // say that nothing was deleted, and this order is what makes that true.
    const days = daysIn(query);
    const { table } = docOf(query);
    if (table !== undefined && !logs.has(textOf(table))) throw unknownLog;
    // No table means all logs, while an unknown one was refused above and is never taken for all.
    // The answer has one entry for each log, under its name.
    const names = table === undefined ? [...logs.keys()] : [textOf(table)];
    return { data: { deleted: Object.fromEntries(names.map((name) => [name, shorten(db, name, days)])) } };
  });
};

/**
 * Tells Fastify's types what the path holds, so that params.fingerprint is known as text.
 */
interface ByFingerprint {
  Params: { fingerprint: string };
}

/** How many days of logs stay. What cannot be read never means none. */
function daysIn(query: unknown): number {
  const asked = docOf(query).olderThanDays;
  // One to four digits and nothing else: '30' gives 30, while a missing value, '-5', '7.5' and
  // '12345' are refused. '0' is readable and gives 0. A parameter that arrives as a list is no
  // string and is refused, too.
  if (typeof asked !== 'string' || !/^\d{1,4}$/.test(asked)) throw unreadableDays;
  return Number(asked);
}

/**
 * Made once and thrown for each such request. The language is chosen only when the text is asked
 * for, through t. It may stand below daysIn because that reads it when called, after the module
 * has loaded.
 */
const unreadableDays = new Refusal(422, (t) =>
  t(
    'معلوم نیست چند روز باید بماند. چیزی پاک نشد.',
    'It isn’t clear how many days should stay. Nothing was deleted.',
    'لم يتضح كم يومًا يجب أن يبقى. لم يُحذف شيء.',
  ),
);
const unknownLog = new Refusal(422, (t) =>
  t(
    'چنین گزارشی نداریم. چیزی پاک نشد.',
    'There is no such log. Nothing was deleted.',
    'لا يوجد سجل كهذا. لم يُحذف شيء.',
  ),
);
