// News that the server has for a person: kept for the notification centre, and told at once to an open app.
import { newId } from '#core/model/ids.ts';
import { docOf, textListOf } from '#core/model/json.ts';
import { type AppLanguage, appLanguages } from '#core/model/language.ts';
import { notificationGroups } from '#core/model/notification-groups.ts';
import type { NotificationKind } from '#core/model/notification-kinds.ts';
import type { Doc } from '#core/model/record.ts';
import { languageOfPerson } from '#server/people/language.ts';
import { type Change, changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { listRecords } from '#server/store/records.ts';
import { findSetting } from '#server/store/settings.ts';
import type { Server } from './server.ts';

export interface News {
  /** What happened, as "aghsat.due". */
  readonly event: NotificationKind;
  readonly title: string;
  readonly message: string;
  /** info, success, warning or error */
  readonly type?: string;
  /** Where it leads and what it is about. */
  readonly payload?: Doc;
}

/** What of it is written in a language; buttons lie in the payload. */
export type Wording = Pick<News, 'title' | 'message' | 'payload'>;
export type Wordings = Readonly<Partial<Record<AppLanguage, Wording>>>;

const kind = 'notification';

export const notificationOf = ({ event, title, message, type = 'info', payload = {} }: News, at: Date): Doc => ({
  event,
  title,
  message,
  type,
  payload,
  createdAt: at.toISOString(),
});

/** A notification as its person reads it now, who may have read the app in another language when it came. */
export function notificationIn(language: AppLanguage, { wordings, ...notification }: Doc): Doc {
  return { ...notification, ...docOf(docOf(wordings)[language]) };
}

export const countUnread = (db: Database, owner: string): number =>
  listRecords(db, owner, kind).filter(({ doc }) => !doc.readAt).length;

/** The person wants to hear nothing at all of such things, not even in the list. */
function isMuted(db: Database, owner: string, event: string): boolean {
  if (event === 'campaign.message' && findSetting(db, owner, '/campaign/optout')) return true;
  const group = notificationGroups.find(({ events }) => events.includes(event));
  if (!group || group.inboxLocked || group.audience === 'operator') return false;
  const { mutedInbox } = docOf(findSetting(db, owner, '/notification/pref')?.value);
  return textListOf(mutedInbox).includes(group.code);
}

interface Telling {
  readonly id?: string;
  readonly at?: Date;
  readonly wordings?: Wordings | undefined;
  /** What becomes of other records with it. */
  readonly changes?: readonly Change[] | undefined;
}

export function notify(
  { db, realtime }: Pick<Server, 'db' | 'realtime'>,
  owner: string,
  news: News,
  { id = newId(), at = new Date(), wordings, changes = [] }: Telling = {},
) {
  if (isMuted(db, owner, news.event)) {
    if (changes.length > 0) db.transaction(() => changeRecords(db, owner, changes));
    return;
  }
  const doc = notificationOf(news, at);
  db.transaction(() =>
    changeRecords(db, owner, [{ kind, id, doc: { ...doc, ...(wordings && { wordings }) } }, ...changes]),
  );
  realtime.tell(owner, 'notification.user', { ...doc, id, unreadCount: countUnread(db, owner) });
}

/** Tells somebody in their own language, and keeps the others for when they read the app in another one. */
export function notifyInLanguages(
  server: Pick<Server, 'db' | 'realtime'>,
  owner: string,
  newsIn: (language: AppLanguage) => News,
) {
  const written = appLanguages.map((language) => {
    const { title, message, payload = {} } = newsIn(language);
    return [language, { title, message, payload }] as const;
  });
  notify(server, owner, newsIn(languageOfPerson(server.db, owner)), { wordings: Object.fromEntries(written) });
}
