// What the clock has before it, for the office: whom it is to tell something within the hour, and which households it could
// not look after.
import type { Doc } from '#core/model/record.ts';
import type { Server } from '#server/api/server.ts';
import { householdOf } from '#server/people/household.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { tellingsBetween } from './sources.ts';
import { isNews, noticeId } from './told.ts';

const hour = 3_600_000;

type Asked = Pick<Server, 'db' | 'features'>;

interface Failure {
  readonly at: string;
  readonly attempts: number;
  readonly message: string;
}

/** By the person whose household it is, until it works again. */
const failures = new WeakMap<Database, Map<string, Failure>>();

export function noteLook(db: Database, owner: string, error?: unknown) {
  const failed = failures.get(db) ?? new Map<string, Failure>();
  failures.set(db, failed);
  if (error === undefined) failed.delete(owner);
  else {
    const attempts = (failed.get(owner)?.attempts ?? 0) + 1;
    failed.set(owner, { at: new Date().toISOString(), attempts, message: error instanceof Error ? error.message : '' });
  }
}

/** Whoever has a household, which begins with its categories, may be told something. News alone is none. */
export const peopleWithHousehold = ({ sql }: Database) =>
  sql.all`
    SELECT id, currencyId FROM person
    WHERE EXISTS (SELECT 1 FROM record WHERE owner = person.id AND kind = 'transaction-category')` as unknown as Person[];

/** What was found at the last question: it takes as long as the clock's own look at everybody, which comes once a minute. */
const found = new WeakMap<Database, { readonly at: number; readonly jobs: readonly Doc[] }>();
const minute = 60_000;

function waitingJobs(server: Asked, now: number): readonly Doc[] {
  const { db } = server;
  const last = found.get(db);
  if (last && now - last.at < minute) return last.jobs;
  const jobs = peopleWithHousehold(db)
    .filter(({ id }) => !failures.get(db)?.has(id))
    .flatMap((person) =>
      tellingsBetween(server, householdOf(db, person), { after: now, until: now + hour })
        .filter((telling) => isNews(db, person.id, telling))
        .map((telling) => ({
          id: noticeId(person.id, telling),
          name: telling.news.event,
          attempts: 0,
          failedAt: null,
        })),
    );
  found.set(db, { at: now, jobs });
  return jobs;
}

export function upcomingJobs(server: Asked): readonly Doc[] {
  const failed = [...(failures.get(server.db) ?? [])].map(([id, { at, attempts, message }]) => ({
    id,
    name: 'clock',
    attempts,
    errorMessage: message,
    failedAt: at,
    createdAt: at,
  }));
  return [...failed, ...waitingJobs(server, Date.now())];
}
