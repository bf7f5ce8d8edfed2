// Holds the traces that people leave beside each other in memory. They are read a few people at a time, so that no household
// waits, and from then on only the days on which something was added.
import { newsSince } from '#server/store/counted.ts';
import type { Database } from '#server/store/database.ts';
import { insightsSince } from './first-insights.ts';
import { hourOf } from './hours.ts';
import type { Made, User, Visit } from './users.ts';

interface Traces {
  readonly visits: Map<string, Visit[]>;
  readonly made: Map<string, Made[]>;
  /** By person, the first time that the app told them something about their money. */
  readonly insights: Map<string, number>;
  /** The number of the last report of the app that was looked at. */
  lastReport: number;
}

type VisitRow = readonly [day: string, hour: number, writes: number, platform: string, version: string];
type MadeRow = readonly [day: string, hour: number, kind: string, count: number];

/** Days come in rows: most are those of the row before. */
let lastDay = { text: '', hour: 0 };
function hourIn(day: string, hour: number): number {
  if (day !== lastDay.text) lastDay = { text: day, hour: Date.parse(day) / 3_600_000 };
  return lastDay.hour + hour;
}

const names = new Map<string, string>();
/** One text for the thousand visits that name it. */
function shared(name: string): string {
  const known = names.get(name);
  if (known === undefined) names.set(name, name);
  return known ?? name;
}

const visitOf = ([day, hour, writes, platform, version]: VisitRow): Visit => ({
  hour: hourIn(day, hour),
  writes,
  platform: shared(platform),
  version: shared(version),
});
const madeOf = ([day, hour, kind, count]: MadeRow): Made => ({ hour: hourIn(day, hour), kind: shared(kind), count });

/** Each person's rows come as one text: a hundred thousand objects would take the database many times as long. */
function addAll<R, T>(lists: Map<string, T[]>, groups: readonly unknown[], read: (row: R) => T) {
  for (const { personId, rows } of groups as readonly { personId: string; rows: string }[]) {
    const list = lists.get(personId) ?? [];
    for (const row of JSON.parse(rows) as readonly R[]) list.push(read(row));
    lists.set(personId, list);
  }
}

/** @param from the first and the last id of some people */
function readTraces({ sql }: Database, { visits, made }: Traces, from: string, to: string, day = '') {
  addAll(
    visits,
    sql.all`
      SELECT personId, json_group_array(json_array(day, hour, writes, platform, version) ORDER BY day, hour) AS rows
      FROM visit WHERE personId BETWEEN ${from} AND ${to} AND day >= ${day} GROUP BY personId`,
    visitOf,
  );
  addAll(
    made,
    sql.all`
      SELECT personId, json_group_array(json_array(day, hour, kind, count) ORDER BY day, hour) AS rows
      FROM made WHERE personId BETWEEN ${from} AND ${to} AND day >= ${day} GROUP BY personId`,
    madeOf,
  );
}

const atOnce = 50;

async function readAll(db: Database): Promise<Traces> {
  const traces: Traces = { visits: new Map(), made: new Map(), insights: new Map(), lastReport: 0 };
  newsSince(db);
  const people = db.sql.all`SELECT id FROM person ORDER BY id`.map(({ id }) => String(id));
  for (let first = 0; first < people.length; first += atOnce) {
    readTraces(db, traces, people[first]!, people[Math.min(first + atOnce, people.length) - 1]!);
    await new Promise((resolve) => setImmediate(resolve));
  }
  return traces;
}

/** Reads the days anew on which something was counted since the last look. */
function renew(db: Database, traces: Traces) {
  const day = newsSince(db);
  if (day) {
    const start = hourIn(day, 0);
    for (const lists of [traces.visits, traces.made]) {
      for (const list of lists.values()) while (list.length > 0 && list.at(-1)!.hour >= start) list.pop();
    }
    // Ids are written in hexadecimal digits.
    readTraces(db, traces, '', 'g', day);
  }
  for (const { number, sender, receivedAt } of insightsSince(db.sql, traces.lastReport)) {
    const [person, at] = [String(sender), hourOf(String(receivedAt))];
    traces.insights.set(person, Math.min(traces.insights.get(person) ?? at, at));
    traces.lastReport = Number(number);
  }
}

const held = new WeakMap<Database, Promise<Traces>>();

/** Everybody who uses the app: the office does not. */
export async function usersOf(db: Database): Promise<readonly User[]> {
  const reading = held.get(db) ?? readAll(db);
  held.set(db, reading);
  // Whoever asks next tries anew.
  reading.catch(() => held.delete(db));
  const traces = await reading;
  renew(db, traces);
  return db.sql.all`SELECT id, createdAt, source, enabled FROM person WHERE role = 'member'`.map((row) => {
    const id = String(row.id);
    return {
      id,
      joined: hourOf(String(row.createdAt)),
      source: row.source as string | null,
      isClosed: row.enabled === 0,
      visits: traces.visits.get(id) ?? [],
      made: traces.made.get(id) ?? [],
      firstInsight: traces.insights.get(id) ?? null,
    };
  });
}
