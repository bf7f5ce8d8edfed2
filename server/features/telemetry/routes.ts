// What the app reports about itself: errors, events and how often its screens are seen. It may come before a sign-in.
import type { FastifyRequest } from 'fastify';
import { docOf, textOf } from '#core/model/json.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import { type Routes, whoAsks } from '#server/api/server.ts';

/**
 * Counts per request. Entries that are no Doc are filtered out before the cut, so they use up none
 * of the 200 places; of 250 good ones the last 50 are dropped, and the answer stays the same.
 */
const mostAtOnce = 200;
const listOf = (value: unknown): Doc[] => (Array.isArray(value) ? value.filter(isDoc).slice(0, mostAtOnce) : []);

export const telemetryRoutes: Routes = (app, server) => {
  const { sql } = server.db;
  // The time is the server's, taken for each row, whatever moment the report itself names.
  const keep = (sender: string, kind: string, doc: Doc) =>
    sql.run`
      INSERT INTO telemetry (sender, kind, receivedAt, doc)
      VALUES (${sender}, ${kind}, ${new Date().toISOString()}, ${JSON.stringify(doc)})`;
  // These routes are open, so nobody may be known; the row then gets an empty sender, which the
  // 'reported' happening turns into null.
  const senderOf = (request: FastifyRequest) => whoAsks(server, request)?.person.id ?? '';

  app.post('/telemetry/client-error', (request) => {
    const { errors, platform, version } = docOf(request.body);
    const sender = senderOf(request);
    for (const error of listOf(errors)) {
      // Platform and version come once per request and are copied into each row. They are spread
      // last, so they win over fields of the same name in the error.
      keep(sender, 'error', { ...error, platform, version });
      // A missing or unreadable time parses to NaN, which is falsy, so the moment of arrival takes
      // its place.
      server.happenings.tell('reported', {
        kind: textOf(error.kind),
        message: textOf(error.message),
        stack: textOf(error.stack),
        route: textOf(error.route),
        at: new Date(Date.parse(textOf(error.at)) || Date.now()),
        personId: sender || null,
        platform: textOf(platform),
        version: textOf(version),
      });
    }
    return { data: {} };
  });

  app.post('/telemetry/event', (request) => {
    for (const event of listOf(docOf(request.body).events)) keep(senderOf(request), 'event', event);
    return { data: {} };
  });

  app.post('/telemetry/screens', (request) => {
    const { days, platform, version } = docOf(request.body);
    const sender = senderOf(request);
    for (const day of listOf(days)) {
      // A day's counts grow until it is over: each report takes the place of the one before.
      const kind = `screens ${textOf(day.day)}`;
      // The kind carries the day, so other days and other senders keep their rows. If one report
      // names a day twice, the later entry stays.
      sql.run`DELETE FROM telemetry WHERE kind = ${kind} AND sender = ${sender}`;
      keep(sender, kind, { ...day, platform, version });
    }
    return { data: {} };
  });
};
