// The notification centre and the reminders that a person sets.
import { docOf, textOf } from '#core/model/json.ts';
import { type AppLanguage, textsIn } from '#core/model/language.ts';
import { type Doc, isoText } from '#core/model/record.ts';
import { Reminder, ReminderDaily } from '#core/model/records/reminder.ts';
import { countUnread, notificationIn } from '#server/api/notifications.ts';
import { addResource } from '#server/api/resources.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { languageOfPerson } from '#server/people/language.ts';
import type { Person } from '#server/people/people.ts';
import { type Change, changeRecords } from '#server/store/changes.ts';
import { pageOf } from '#server/store/lists.ts';
import { everybody, findRecord, listRecords } from '#server/store/records.ts';
import { writeSetting } from '#server/store/settings.ts';

const kind = 'notification';

/** Only the clock says that a reminder has rung. One that is set for another time has not. */
const withDone = (sent: Doc, { at, doneAt }: Doc): Doc => ({
  ...sent,
  doneAt: 'at' in sent && isoText(textOf(sent.at)) !== at ? null : doneAt,
});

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
  /** What an announcement said is gone with it; that there was one is not. */
  function withoutWithdrawn(language: AppLanguage, notification: Doc): Doc {
    const id = textOf(docOf(notification.payload).announcementId);
    if (!id || findRecord(db, everybody, 'announcement', id)?.doc.status === 'published') return notification;
    const t = textsIn[language];
    return {
      ...notification,
      title: t('اطلاعیه‌ای که پس گرفته شد', 'An announcement that was withdrawn', 'إعلان سُحب'),
      message: t('آنچه در آن آمده بود دیگر برقرار نیست.', 'What it said no longer holds.', 'ما ورد فيه لم يعد ساريًا.'),
    };
  }
  const tellCount = ({ id }: Person) => realtime.tell(id, 'notification.unread', { unreadCount: countUnread(db, id) });

  app.get('/notification', ({ person, query }) => {
    const page = pageOf(db, person.id, kind, { sort: '-createdAt', ...(query as object) });
    const language = languageOfPerson(db, person.id);
    return {
      data: {
        ...page,
        data: page.data.map((notification) => withoutWithdrawn(language, notificationIn(language, notification))),
      },
    };
  });
  app.get('/notification/unread-count', ({ person }) => ({ data: { count: countUnread(db, person.id) } }));
  app.post<ById>('/notification/read/:id', ({ person, params }) => markRead(person, params.id));
  app.post('/notification/read-all', ({ person }) => markRead(person));
  app.post<ById>('/notification/delete/:id', ({ person, params }) => {
    db.transaction(() => changeRecords(db, person.id, [{ kind, id: params.id, doc: null }]));
    tellCount(person);
    return { data: {} };
  });

  /** No more messages that only want to bring the person back. */
  app.post('/campaign/optout', ({ person }) => {
    writeSetting(db, person.id, '/campaign/optout', true);
    return { data: {} };
  });

  // While the app is open, news reaches it over its own line; there is no push service to pass a token to.
  app.post('/push-notification/subscribe', () => ({ data: {} }));

  addResource(app, db, {
    path: '/reminder/custom',
    kind: 'reminder',
    record: Reminder,
    complete: withDone,
    permission: 'reminder',
  });
  addResource(app, db, {
    path: '/reminder/daily',
    kind: 'reminder_daily',
    record: ReminderDaily,
    permission: 'reminder',
  });
};
