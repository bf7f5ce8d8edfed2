// What the server does by itself: when each job ran last, and how that went day by day.
import { isoDateText } from '#core/model/jalali.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from '#server/store/database.ts';
import { withoutPeople } from './names.ts';
import { daysOf, spanIn, spanOf } from './span.ts';

/** Every job and how often it runs, in seconds; 0 for one that runs whenever there is something to do. */
export const schedule = {
  'price.tell': 5,
  'reminder.fire': 60,
  'campaign.run': 60,
  'monitor.flush': 60,
  'monitor.prune': 3600,
  'website.build': 0,
} as const;
export type JobName = keyof typeof schedule;

export interface Run {
  readonly name: JobName;
  readonly at: Date;
  readonly ms: number;
  readonly error?: string;
}

/** @param runs how often it ran since the last note */
export function keepRun({ sql }: Database, { name, at, ms, error }: Run, runs = 1) {
  const moment = at.toISOString();
  const [okAt, errorAt] = error === undefined ? [moment, null] : [null, moment];
  const failures = Number(error !== undefined);
  sql.run`
    INSERT INTO job (name, lastStartedAt, lastOkAt, lastErrorAt, lastError, lastMs)
    VALUES (${name}, ${moment}, ${okAt}, ${errorAt}, ${error === undefined ? null : withoutPeople(error).slice(0, 2000)}, ${ms})
    ON CONFLICT DO UPDATE SET lastStartedAt = excluded.lastStartedAt, lastMs = excluded.lastMs,
      lastOkAt = coalesce(excluded.lastOkAt, lastOkAt), lastErrorAt = coalesce(excluded.lastErrorAt, lastErrorAt),
      lastError = coalesce(excluded.lastError, lastError)`;
  sql.run`
    INSERT INTO jobDay (day, name, runs, failures, ms, slowestMs)
    VALUES (${isoDateText(at)}, ${name}, ${runs}, ${failures}, ${ms * runs}, ${ms})
    ON CONFLICT DO UPDATE SET runs = runs + excluded.runs, failures = failures + excluded.failures, ms = ms + excluded.ms,
      slowestMs = max(slowestMs, excluded.slowestMs)`;
}

export type Health = 'ok' | 'failing' | 'overdue' | 'never' | 'starting';

export interface JobState {
  readonly name: JobName;
  readonly health: Health;
  /** How long after its time it is. */
  readonly overdueSeconds: number;
  readonly last: Doc | undefined;
}

/** What the server remembers of its jobs: since when it runs, and how each went last, written or not. */
export interface JobMemory {
  /** A job cannot be late for what the server slept through. */
  readonly startedAt: number;
  readonly lastRuns: ReadonlyMap<JobName, Run>;
}

function withRun(row: Doc | undefined, { at, ms, error }: Run): Doc {
  const moment = at.toISOString();
  const outcome = error === undefined ? { lastOkAt: moment } : { lastErrorAt: moment, lastError: withoutPeople(error) };
  return { ...row, lastStartedAt: moment, lastMs: ms, ...outcome };
}

export function jobStates(
  { sql }: Database,
  { startedAt, lastRuns }: JobMemory,
  now = Date.now(),
): readonly JobState[] {
  const rows = new Map(sql.all`SELECT * FROM job`.map((row) => [row.name, row]));
  return (Object.keys(schedule) as JobName[]).map((name) => {
    const run = lastRuns.get(name);
    const last = run ? withRun(rows.get(name), run) : rows.get(name);
    const every = schedule[name] * 1000;
    const since = Math.max(Date.parse(String(last?.lastStartedAt ?? '')) || 0, startedAt);
    const late = now - since - every;
    // A minute late is none for what runs once an hour.
    const isLate = every > 0 && late > Math.max(every, 60_000);
    const hasFailed = last?.lastErrorAt != null && String(last.lastErrorAt) >= String(last.lastStartedAt);
    const health = !last
      ? isLate
        ? 'never'
        : every > 0
          ? 'starting'
          : 'ok'
      : isLate
        ? 'overdue'
        : hasFailed
          ? 'failing'
          : 'ok';
    return { name, health, overdueSeconds: health === 'overdue' ? Math.round(late / 1000) : 0, last };
  });
}

const stripDays = 30;

export function jobsReport(db: Database, query: Doc, memory: JobMemory): Doc {
  const { days, from } = spanIn(query);
  const strip = spanOf(stripDays);
  const all = spanOf(Math.max(days, stripDays));
  const rows = Map.groupBy(
    db.sql.all`SELECT * FROM jobDay WHERE day BETWEEN ${all.from} AND ${all.to}`,
    ({ name }) => name,
  );
  const states = jobStates(db, memory);
  const having = (health: Health) => states.filter((state) => state.health === health).length;
  return {
    summary: {
      total: states.length,
      failing: having('failing'),
      overdue: having('overdue'),
      never: having('never'),
      queueLag: 0,
    },
    jobs: states.map(({ name, health, overdueSeconds, last }) => {
      const its = rows.get(name) ?? [];
      const wanted = its.filter(({ day }) => String(day) >= from);
      const sum = (column: string) => wanted.reduce((total, row) => total + Number(row[column]), 0);
      const byDay = new Map(its.map((row) => [row.day, row]));
      return {
        name,
        health,
        overdueSeconds,
        everySeconds: schedule[name],
        running: false,
        lastStartedAt: last?.lastStartedAt ?? null,
        lastOkAt: last?.lastOkAt ?? null,
        lastErrorAt: last?.lastErrorAt ?? null,
        lastError: last?.lastError ?? null,
        lastDurationMs: last?.lastMs ?? null,
        runs: sum('runs'),
        failures: sum('failures'),
        avgMs: sum('runs') > 0 ? sum('ms') / sum('runs') : 0,
        maxMs: Math.max(0, ...wanted.map(({ slowestMs }) => Number(slowestMs))),
        days: daysOf(strip).map((label) => {
          const row = byDay.get(label);
          return { label, runs: row?.runs ?? 0, failures: row?.failures ?? 0 };
        }),
      };
    }),
    // Whatever is to be sent goes out at once: nothing waits in a row here.
    queue: [],
  };
}
