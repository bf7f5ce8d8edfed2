// The services beyond this machine that the server calls: whether they answer, and how fast.
import { dayMs } from '#core/model/day-number.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { parseDateOnly } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { timeAmong } from '#server/http/call-times.ts';
import type { OutsideCall } from '#server/http/happenings.ts';
import { type SentCount, sentSince } from '#server/people/text-messages.ts';
import type { Database } from '#server/store/database.ts';
import { withoutPeople } from './names.ts';
import { bucketsOf, daysOf, grainOf, hourOf, spanIn } from './span.ts';

/**
 * The phone numbers and addresses go out before the text is cut to 500 characters. Cut first, a
 * number lying across the end would lose its last digits, match no pattern and stay. The day is
 * stored beside the moment because the report selects by day, while the status looks back from a
 * moment.
 */
export function keepOutsideCall({ sql }: Database, { name, kind, at, ms, status, outcome, error = '' }: OutsideCall) {
  sql.run`
    INSERT INTO outsideCall (at, day, name, kind, ms, status, outcome, error)
    VALUES (${at.toISOString()}, ${isoDateText(at)}, ${name}, ${kind}, ${ms}, ${status}, ${outcome},
      ${withoutPeople(error).slice(0, 500)})`;
}

/**
 * Only the outcome 'failed' speaks against a service. A 'refused' call was answered, so it counts
 * towards 'up'.
 */
type Status = 'up' | 'degraded' | 'down' | 'idle';

/** What the latest calls say: all of them failed, some did, or none. */
function statusOf(latest: readonly Doc[]): Status {
  const failures = latest.filter(({ outcome }) => outcome === 'failed').length;
  // Must come before the comparison below: with no calls there are zero failures as well, which
  // would read as 'up'.
  if (latest.length === 0) return 'idle';
  // Of five calls, none failed gives 'up', one to four 'degraded', five 'down'. If the day holds a
  // single call and it failed, that alone gives 'down'.
  return failures === 0 ? 'up' : failures === latest.length ? 'down' : 'degraded';
}
/**
 * The most calls a status rests on. Fewer are enough when the last day has no more.
 */
const judged = 5;

/** The state of every service that was ever called. Of one that nobody calls any more, nothing is known after a day. */
export const outsideStates = (
  { sql }: Database,
  now = Date.now(),
): readonly { name: string; kind: string; status: Status }[] =>
  sql.all`SELECT DISTINCT name, kind FROM outsideCall`.map(({ name, kind }) => ({
    name: String(name),
    kind: String(kind),
    status: statusOf(
      sql.all`
        SELECT outcome FROM outsideCall WHERE name = ${String(name)} AND at >= ${new Date(now - dayMs).toISOString()}
        ORDER BY id DESC LIMIT ${judged}`,
    ),
  }));

/**
 * The status is that of the last day up to now, whatever span is asked for, while the figures
 * beside it belong to the span. A service without calls in the span is still listed, with zeros
 * and nulls.
 */
export function outsideReport(db: Database, query: Doc): Doc {
  const span = spanIn(query);
  // The order by id carries through the grouping, and the last call, last success and last failure
  // below are found by position in it.
  const calls = db.sql.all`SELECT * FROM outsideCall WHERE day BETWEEN ${span.from} AND ${span.to} ORDER BY id`;
  // Has to give the same labels as bucketsOf hands out, hours for a single day and days for a
  // longer span, or the calls would miss their bucket.
  const labelOf = (call: Doc) => (span.days === 1 ? hourOf(String(call.at)) : String(call.day));
  const byService = Map.groupBy(calls, ({ name }) => name);
  return {
    grain: grainOf(span),
    dependencies: outsideStates(db).map(({ name, kind, status }) => {
      const its = byService.get(name) ?? [];
      const failed = its.filter(({ outcome }) => outcome === 'failed');
      const byLabel = Map.groupBy(its, labelOf);
      const failure = failed.at(-1);
      return {
        name,
        kind,
        status,
        lastCallAt: its.at(-1)?.at ?? null,
        lastOkAt: its.findLast(({ outcome }) => outcome !== 'failed')?.at ?? null,
        lastErrorAt: failure?.at ?? null,
        lastError: failure?.error ?? null,
        lastStatus: its.at(-1)?.status ?? null,
        calls: its.length,
        failures: failed.length,
        rejected: its.filter(({ outcome }) => outcome === 'refused').length,
        failureRate: its.length > 0 ? failed.length / its.length : 0,
        p95Ms: timeAmong(
          its.map(({ ms }) => Number(ms)),
          0.95,
        ),
        series: bucketsOf(span, (label) => {
          const then = byLabel.get(label) ?? [];
          return { calls: then.length, failures: then.filter(({ outcome }) => outcome === 'failed').length };
        }),
      };
    }),
    ...messagesIn(sentSince(db, parseDateOnly(span.from)!), daysOf(span)),
  };
}

/** As the list of all messages has them. */
function messagesIn(sent: readonly SentCount[], days: readonly string[]): Doc {
  // Each row already stands for several messages, so the counts are added and not the rows. Rows
  // of 3 sent, 2 failed and 1 undelivered give 3 for 'failed' with 'undelivered'.
  const countOf = (rows: readonly SentCount[], ...states: readonly string[]) =>
    rows.reduce((sum, { status, count }) => sum + (states.includes(status) ? count : 0), 0);
  const sumOf = (rows: readonly SentCount[], part: 'count' | 'rials') => rows.reduce((sum, row) => sum + row[part], 0);
  const byDay = Map.groupBy(sent, ({ at }) => isoDateText(at));
  return {
    smsProviders: [...Map.groupBy(sent, ({ driver }) => driver)].map(([provider, its]) => ({
      provider,
      total: sumOf(its, 'count'),
      sent: countOf(its, 'sent'),
      delivered: countOf(its, 'delivered'),
      undelivered: countOf(its, 'undelivered'),
      failed: countOf(its, 'failed'),
      pending: countOf(its, 'pending', 'queued'),
      cost: sumOf(its, 'rials'),
    })),
    smsDays: (sent.length > 0 ? days : []).map((day) => {
      // A day without messages stays in the series with zeros. Here 'failed' takes in the
      // undelivered, which the providers above show apart.
      const its = byDay.get(day) ?? [];
      return { day, total: sumOf(its, 'count'), failed: countOf(its, 'failed', 'undelivered') };
    }),
  };
}
