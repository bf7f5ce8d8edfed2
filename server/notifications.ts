// News that the server has for a person: kept for the notification centre, and told at once to an open app.
import { newId } from '#core/model/ids.ts';
import type { Doc } from '#core/model/record.ts';
import { changeRecords } from './changes.ts';
import type { Database } from './database.ts';
import { listRecords } from './records.ts';
import type { Server } from './server.ts';

export interface News {
  /** What happened, as "aghsat.due". */
  readonly event: string;
  readonly title: string;
  readonly message: string;
  /** info, success, warning or error */
  readonly type?: string;
  /** Where it leads and what it is about. */
  readonly payload?: Doc;
}

const kind = 'notification';

export const notificationOf = ({ event, title, message, type = 'info', payload = {} }: News, at: Date): Doc => ({
  event,
  title,
  message,
  type,
  payload,
  createdAt: at.toISOString(),
});

export const countUnread = (db: Database, owner: string): number =>
  listRecords(db, owner, kind).filter(({ doc }) => !doc.readAt).length;

export function notify({ db, realtime }: Pick<Server, 'db' | 'realtime'>, owner: string, news: News) {
  const id = newId();
  const doc = notificationOf(news, new Date());
  db.transaction(() => changeRecords(db, owner, [{ kind, id, doc }]));
  realtime.tell(owner, 'notification.user', { ...doc, id, unreadCount: countUnread(db, owner) });
}
