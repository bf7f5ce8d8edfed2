// How the machine fared: one sample a minute, thinned out where they are more than a chart can show.
import { docOf, textOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { unreadable } from '#server/http/refusal.ts';
import type { Database } from '#server/store/database.ts';

const mostPoints = 240;
const minuteMs = 60_000;

export function vitalsReport({ sql }: Database, query: unknown): readonly Doc[] {
  const { from, to } = docOf(query);
  const [start, end] = [Date.parse(textOf(from)), Date.parse(textOf(to))];
  // Written this way round so that an unreadable moment, which is NaN, is refused too.
  if (!(end > start)) throw unreadable(422);
  // Whole minutes, at least one: a day has 1440, and 1440 / 240 gives steps of 6 minutes or 360
  // seconds, while an hour stays at 60.
  const stepSeconds = Math.max(Math.ceil((end - start) / minuteMs / mostPoints), 1) * 60;
  // Response time, like users online, keeps its highest value in each step, so that thinning out
  // doesn't flatten a short peak.
  return sql.all`
    SELECT min(at) AS createdAt, avg(cpuPercent) AS cpuPercent, avg(memPercent) AS memPercent,
      round(avg(resources)) AS goroutines, avg(reqPerMin) AS reqPerMin, avg(errorRate) AS errorRate, max(p95Ms) AS p95Ms,
      max(onlineUsers) AS onlineUsers
    FROM vitals WHERE at BETWEEN ${new Date(start).toISOString()} AND ${new Date(end).toISOString()}
    GROUP BY unixepoch(at) / ${stepSeconds} ORDER BY createdAt`;
}
