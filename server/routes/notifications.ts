// The notification centre and the reminders that a person sets.
import { Reminder, ReminderDaily } from '#core/model/records/reminder.ts';
import { type Change, changeRecords } from '../changes.ts';
import { pageOf } from '../lists.ts';
import { countUnread } from '../notifications.ts';
import type { Person } from '../people.ts';
import { listRecords } from '../records.ts';
import { addResource } from '../resources.ts';
import type { Routes } from '../server.ts';

const kind = 'notification';

export const notificationRoutes: Routes = (app, { db, realtime }) => {
  /** Marks the unread ones as read, or only the one with the id. */
  function markRead(person: Person, onlyId?: string) {
    const readAt = new Date().toISOString();
    const changes: Change[] = listRecords(db, person.id, kind)
      .filter(({ id, doc }) => !doc.readAt && (!onlyId || id === onlyId))
      .map(({ id, doc }) => ({ kind, id, doc: { ...doc, readAt } }));
    db.transaction(() => changeRecords(db, person.id, changes));
    tellCount(person);
    return { data: {} };
  }
  const tellCount = ({ id }: Person) => realtime.tell(id, 'notification.unread', { unreadCount: countUnread(db, id) });

  app.get('/notification', ({ person, query }) => ({
    data: pageOf(db, person.id, kind, { sort: '-createdAt', ...(query as object) }),
  }));
  app.get('/notification/unread-count', ({ person }) => ({ data: { count: countUnread(db, person.id) } }));
  app.post<{ Params: { id: string } }>('/notification/read/:id', ({ person, params }) => markRead(person, params.id));
  app.post('/notification/read-all', ({ person }) => markRead(person));
  app.post<{ Params: { id: string } }>('/notification/delete/:id', ({ person, params }) => {
    db.transaction(() => changeRecords(db, person.id, [{ kind, id: params.id, doc: null }]));
    tellCount(person);
    return { data: {} };
  });

  // While the app is open, news reaches it over its own line; there is no push service to pass a token to.
  app.post('/push-notification/subscribe', () => ({ data: {} }));

  addResource(app, db, {
    path: '/reminder/custom',
    kind: 'reminder',
    record: Reminder,
    own: ['doneAt'],
    permission: 'reminder',
  });
  addResource(app, db, {
    path: '/reminder/daily',
    kind: 'reminder_daily',
    record: ReminderDaily,
    own: ['lastFiredOn', 'createdAt', 'updatedAt'],
    permission: 'reminder',
  });
};
