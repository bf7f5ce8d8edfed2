// The server's clock: it tells people what they are to be told since it last looked, also what it slept through. Where a
// household's records change, it looks a moment later.

import { appLanguages } from '#core/model/language.ts';
import { notify, type Wordings } from '#server/api/notifications.ts';
import { tellChanged } from '#server/api/record-news.ts';
import type { Server } from '#server/api/server.ts';
import type { Noting, Span, Telling } from '#server/api/telling.ts';
import { runJob } from '#server/http/happenings.ts';
import { householdOf } from '#server/people/household.ts';
import { findPerson, type Person } from '#server/people/people.ts';
import { changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { everybody } from '#server/store/records.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';
import { noteLook, peopleWithHousehold } from './jobs.ts';
import { tellingsBetween } from './sources.ts';
import { isNews, noticeId } from './told.ts';

const name = 'clock';
const minute = 60_000;
const second = 1000;

type Told = Pick<Server, 'db' | 'features' | 'realtime'>;

/** Looks once a minute, and after changes; gives what ends it. */
export function startClock(server: Told & Pick<Server, 'happenings'>): () => void {
  const lookAtAll = () =>
    runJob(server.happenings, 'reminder.fire', () => {
      const [failure] = letTimePass(server);
      // The others were looked after all the same.
      if (failure) throw failure;
    });
  lookAtAll();
  const timers = [setInterval(lookAtAll, minute), setInterval(followChanges(server), second)];
  return () => timers.forEach(clearInterval);
}

/**
 * @param span from when it last looked until now, unless somebody plays with the time
 * @returns why households could not be looked after
 */
export function letTimePass(server: Told, { until = Date.now(), after }: Partial<Span> = {}): readonly unknown[] {
  const { db } = server;
  const lastLook = Number(findSetting(db, everybody, name)?.value ?? until);
  const span = { after: after ?? lastLook, until };
  const failures = [
    ...server.features.flatMap(({ passes }) => failuresOf(() => passes?.(server, until))),
    ...peopleWithHousehold(db).flatMap((person) => look(server, person, span)),
  ];
  writeSetting(db, everybody, name, until);
  return failures;
}

function failuresOf(work: () => void): readonly unknown[] {
  try {
    work();
    return [];
  } catch (error) {
    console.error('The clock could not do what is due:', error);
    return [error];
  }
}

const lastChange = ({ sql }: Database) => Number(sql.get`SELECT coalesce(max(seq), 0) AS seq FROM record`!.seq);

/** In ms. What people do in several steps, such as sharing a payment that they just wrote down, is judged when it is done. */
const quiet = 3 * second;

function followChanges(server: Told): () => void {
  const { db } = server;
  let seen = lastChange(db);
  /** When each household that is still to be looked after changed something last. */
  const changedAt = new Map<string, number>();
  return () => {
    const owners = db.sql.all`SELECT DISTINCT owner FROM record WHERE seq > ${seen} AND kind <> 'notification'`;
    const now = Date.now();
    for (const { owner } of owners) changedAt.set(String(owner), now);
    for (const [owner, at] of changedAt) {
      if (now - at < quiet) continue;
      changedAt.delete(owner);
      const person = findPerson(db, owner);
      // What the time brings waits for the minute.
      if (person) look(server, person, { after: now, until: now });
    }
    // What it told changed records, too.
    seen = lastChange(db);
  };
}

function look(server: Told, person: Person, span: Span): readonly unknown[] {
  try {
    tellWhatIsDue(server, person, span);
    noteLook(server.db, person.id);
    return [];
  } catch (error) {
    noteLook(server.db, person.id, error);
    console.error('The clock could not tell a household what is due:', error);
    return [error];
  }
}

function tellWhatIsDue(server: Told, person: Person, span: Span) {
  const { db, realtime } = server;
  const changed = new Set<string>();
  const tellings = tellingsBetween(server, householdOf(db, person), span);
  // Whoever changes the language reads old news in the new one. Written before telling changes any record.
  const wordingsOf = tellings.some((telling) => isNews(server.db, person.id, telling))
    ? inAllLanguages(server, person, span)
    : none;
  for (const telling of tellings) {
    const { changes = [] } = telling;
    if (!tell(server, person, telling, span.until, wordingsOf) && changes.length > 0) {
      db.transaction(() => changeRecords(db, person.id, changes));
    }
    for (const { kind } of changes) changed.add(kind);
  }
  for (const kind of changed) tellChanged(realtime, person.id, kind);
}

type WordingsOf = (key: string) => Wordings | undefined;
const none: WordingsOf = () => undefined;

function inAllLanguages(server: Told, person: Person, span: Span): WordingsOf {
  const written = appLanguages.map((language) => {
    const tellings = tellingsBetween(server, householdOf(server.db, person, language), span);
    const news = tellings.flatMap((telling) => ('key' in telling ? [[telling.key, telling.news] as const] : []));
    return [language, new Map(news)] as const;
  });
  return (key) =>
    Object.fromEntries(
      written.flatMap(([language, news]) => {
        const told = news.get(key);
        return told ? [[language, { title: told.title, message: told.message, payload: told.payload ?? {} }]] : [];
      }),
    );
}

/** Gives false for what is no news. */
function tell(server: Told, person: Person, telling: Telling | Noting, until: number, wordingsOf: WordingsOf): boolean {
  if (!isNews(server.db, person.id, telling)) return false;
  const { key, news, changes } = telling;
  const id = noticeId(person.id, telling);
  notify(server, person.id, news, { id, at: new Date(until), wordings: wordingsOf(key), changes });
  return true;
}
