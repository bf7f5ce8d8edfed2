// What the office announces: written at its desk, and read by those whom it is meant for.
import { checksOf, excerptOf, failedCheck, isExpired, isPublished } from '#core/model/announcements.ts';
import { docOf } from '#core/model/json.ts';
import { classifyLink } from '#core/model/links.ts';
import type { Doc } from '#core/model/record.ts';
import { Announcement } from '#core/model/records/announcement.ts';
import { stopTelling, tellMany } from '#server/api/mailing.ts';
import { checkPublished } from '#server/api/published.ts';
import { addResource } from '#server/api/resources.ts';
import type { ById, Routes, Server } from '#server/api/server.ts';
import { notFound, Refusal } from '#server/http/refusal.ts';
import { type Person, requirePermission } from '#server/people/people.ts';
import { changeRecords } from '#server/store/changes.ts';
import { pageIn } from '#server/store/lists.ts';
import { entityOf, everybody, findRecord, listRecords } from '#server/store/records.ts';

/**
 * Serves announcements to the office, which writes and publishes them, and to the people they are
 * meant for. Ordinary editing goes through addResource, while the status changes only in the
 * publish and unpublish routes, which share find and set. Publishing checks the text, stores it
 * and then starts a mailing; unpublishing or deleting stops that mailing by its name. Readers get
 * only what is published, not expired and meant for their role.
 */
const announcementKind = 'announcement';

export const announcementRoutes: Routes = (app, server) => {
  const { db } = server;

  const find = (id: string): Announcement => {
    const found = findRecord(db, everybody, announcementKind, id);
    if (!found) throw notFound;
    return Announcement.read(entityOf(found));
  };

  addResource(app, db, {
    path: '/admin/announcement',
    kind: announcementKind,
    record: Announcement,
    permission: 'announcement',
    owner: everybody,
    // Status and createdAt are spread over what was sent, so an ordinary edit cannot publish
    // anything. A new announcement begins as a draft.
    complete: (sent, { status = 'draft', createdAt = new Date().toISOString() }) => ({ ...sent, status, createdAt }),
    // What is out must stay fit to be out: an edit that leaves it published goes through the same
    // checks as publishing, with isOut set.
    check(person, id, before, after, sent) {
      checkPublished(person, 'announcement_publish', before.status, sent);
      if (before.status === 'published' && after?.status === 'published') refuseFaulty({ ...after, id }, true);
    },
    changed(id) {
      // After an edit the record is still found and the mailing goes on. Only when it is gone is
      // there nothing left to tell.
      if (!findRecord(db, everybody, announcementKind, id)) stopTelling(db, mailingOf(id));
    },
  });

  app.get<ById>('/admin/announcement/:id', ({ person, params }) => {
    requirePermission(person, 'announcement_list');
    return { data: find(params.id) };
  });

  function set(id: string, changes: Partial<Announcement>) {
    // The id is the key of the record and is kept out of its document.
    const { id: _, ...doc } = Announcement.toJson({ ...find(id), ...changes });
    db.transaction(() => changeRecords(db, everybody, [{ kind: announcementKind, id, doc }]));
    // Read again, so that the caller gets what was really stored.
    return find(id);
  }

  app.post<ById>('/admin/announcement/publish/:id', ({ person, params }) => {
    requirePermission(person, 'announcement_publish');
    // The check comes before anything is stored or sent: a refusal leaves the draft as it was and
    // tells nobody.
    refuseFaulty(find(params.id), false);
    const announcement = set(params.id, { status: 'published', publishedAt: new Date().toISOString() });
    tellAudience(server, announcement);
    return { data: announcement };
  });
  app.post<ById>('/admin/announcement/unpublish/:id', ({ person, params }) => {
    requirePermission(person, 'announcement_publish');
    // Stops under the same name that tellAudience used, before the status goes back to draft.
    stopTelling(db, mailingOf(params.id));
    return { data: set(params.id, { status: 'draft' }) };
  });

  // An announcement without a roleId is for every role. The person comes first, so that the result
  // serves as a filter for the list and as a check for a single one.
  const isFor = (person: Person) => (announcement: Announcement) =>
    isPublished(announcement) &&
    !isExpired(announcement, Date.now()) &&
    (!announcement.roleId || announcement.roleId === person.role);

  app.get('/announcement', ({ person, query }) => {
    // Pinned ones come first, then the latest. The times are written by toISOString, so comparing
    // them as text puts them in order of time.
    const meant = listRecords(db, everybody, announcementKind)
      .map((found) => Announcement.read(entityOf(found)))
      .filter(isFor(person))
      .sort((a, b) => Number(b.pinned) - Number(a.pinned) || (a.publishedAt! < b.publishedAt! ? 1 : -1));
    // A page of a list in an order of its own.
    const placed = meant.map((announcement, place) => ({ ...announcement, place }));
    // The sort stands after the query, so a reader's own sort cannot replace this order.
    return { data: pageIn(placed, { ...docOf(query), sort: 'place' }) };
  });
  app.get<ById>('/announcement/:id', ({ person, params }) => {
    const announcement = find(params.id);
    // The same answer as for an unknown id, so a reader does not learn that an announcement for
    // others exists.
    if (!isFor(person)(announcement)) throw notFound;
    return { data: announcement };
  });
};

const canBeOpened = (link: string) => classifyLink(link) !== undefined;

/**
 * Throws for the check that failedCheck picks out and names its label in three languages; returns
 * quietly when nothing failed.
 */
function refuseFaulty(announcement: Doc, isOut: boolean) {
  const failed = failedCheck(checksOf(Announcement.read(announcement), Date.now(), canBeOpened), isOut);
  if (!failed) return;
  throw new Refusal(422, (t) =>
    t(
      `هنوز آماده‌ی انتشار نیست: «${failed.label[0]}» برقرار نیست.`,
      `It isn’t ready to be published yet. Not met: “${failed.label[1]}”.`,
      `ليس جاهزًا للنشر بعد. لم يتحقق: «${failed.label[2]}».`,
    ),
  );
}

/**
 * Starting and stopping a mailing must use the same name, so both get it from here.
 */
const mailingOf = (id: string) => `announcement ${id}`;

/** Each person hears of an announcement once, however often it is taken back and published again. */
function tellAudience(server: Server, announcement: Announcement) {
  const { id, title, type, roleId } = announcement;
  const news = { title, type, message: excerptOf(announcement), payload: { announcementId: id } };
  // Not awaited: the answer to the publish request does not wait for the mailing.
  void tellMany(server, { name: mailingOf(id), roleId, news: { event: 'system.announcement', ...news } });
}
