// The server's clock: it tells people what they are to be told since it last looked, also what it slept through. Where a
// household's records change, it looks at once.

import { tellChanged } from '../http/record-news.ts';
import { notify } from '../notifications.ts';
import { findPerson, type Person } from '../people/people.ts';
import type { Server } from '../server.ts';
import { changeRecords } from '../store/changes.ts';
import type { Database } from '../store/database.ts';
import { idOf } from '../store/named-ids.ts';
import { everybody, findStored } from '../store/records.ts';
import { findSetting, writeSetting } from '../store/settings.ts';
import { householdOf } from './household.ts';
import { tellingsBetween } from './sources.ts';
import type { Noting, Span, Telling } from './telling.ts';

const name = 'clock';
const minute = 60_000;
const second = 1000;

type Told = Pick<Server, 'db' | 'realtime'>;

/** Looks once a minute, and after changes; gives what ends it. */
export function startClock(server: Told): () => void {
  letTimePass(server);
  const timers = [setInterval(() => letTimePass(server), minute), setInterval(followChanges(server), second)];
  return () => timers.forEach(clearInterval);
}

/** @param span from when it last looked until now, unless somebody plays with the time */
export function letTimePass(server: Told, { until = Date.now(), after }: Partial<Span> = {}) {
  const { db } = server;
  const lastLook = Number(findSetting(db, everybody, name)?.value ?? until);
  const span = { after: after ?? lastLook, until };
  // Who has no records has nothing to be told.
  const people = db.sql.all`
    SELECT id, currencyId FROM person WHERE EXISTS (SELECT 1 FROM record WHERE owner = person.id)`;
  for (const person of people as unknown as Person[]) look(server, person, span);
  writeSetting(db, everybody, name, until);
}

const lastChange = ({ sql }: Database) => Number(sql.get`SELECT coalesce(max(seq), 0) AS seq FROM record`!.seq);

function followChanges(server: Told): () => void {
  const { db } = server;
  let seen = lastChange(db);
  return () => {
    const owners = db.sql.all`SELECT DISTINCT owner FROM record WHERE seq > ${seen}`;
    const now = Date.now();
    for (const { owner } of owners) {
      const person = findPerson(db, String(owner));
      // What the time brings waits for the minute.
      if (person) look(server, person, { after: now, until: now });
    }
    // What it told changed records, too.
    if (owners.length > 0) seen = lastChange(db);
  };
}

function look(server: Told, person: Person, span: Span) {
  try {
    tellWhatIsDue(server, person, span);
  } catch (error) {
    console.error('The clock could not tell a household what is due:', error);
  }
}

function tellWhatIsDue(server: Told, person: Person, span: Span) {
  const { db, realtime } = server;
  const changed = new Set<string>();
  for (const telling of tellingsBetween(householdOf(db, person), span)) {
    const { changes = [] } = telling;
    if (!tell(server, person, telling, span.until) && changes.length > 0) {
      db.transaction(() => changeRecords(db, person.id, changes));
    }
    for (const { kind } of changes) changed.add(kind);
  }
  for (const kind of changed) tellChanged(realtime, person.id, kind);
}

/** Gives false for what needs no word, or was told before. */
function tell(server: Told, { id: owner }: Person, telling: Telling | Noting, until: number): boolean {
  if (!('key' in telling)) return false;
  const id = idOf(owner, `told ${telling.key}`);
  if (findStored(server.db, owner, 'notification', id)) return false;
  notify(server, owner, telling.news, { id, at: new Date(until), changes: telling.changes });
  return true;
}
