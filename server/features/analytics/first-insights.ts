// The reports of the app that somebody looked at what it had told them about their own money.
import type { Database } from '#server/store/database.ts';

type Sql = Database['sql'];

const names = JSON.stringify(['first_aha', 'action_tapped', 'insight_asked', 'insight_feedback']);

/** The oldest first. */
export const insightsSince = (sql: Sql, number: number) =>
  sql.all`
    SELECT number, sender, receivedAt FROM telemetry
    WHERE number > ${number} AND kind = 'event' AND doc ->> 'name' IN (SELECT value FROM json_each(${names}))
    ORDER BY number`;

/**
 * What stays when the log of reports is shortened, beside the sums of it: everybody's first insight, or campaigns would take
 * them for people who never had one; what they said last of each insight; and the newest report, from which the numbers go on.
 */
export const lastingReports = (sql: Sql): string =>
  JSON.stringify(
    sql.all`
      SELECT min(number) AS number FROM telemetry
      WHERE kind = 'event' AND doc ->> 'name' IN (SELECT value FROM json_each(${names})) GROUP BY sender
      UNION SELECT max(number) FROM telemetry
      WHERE kind = 'event' AND doc ->> 'name' = 'insight_feedback'
      GROUP BY sender, doc ->> '$.props.code', doc ->> '$.props.ref', doc ->> '$.props.surface'
      UNION SELECT max(number) FROM telemetry`.map(({ number }) => number),
  );
