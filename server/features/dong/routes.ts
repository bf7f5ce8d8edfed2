// Groups that split bills: founding, renaming and ending them, how somebody stands in all of them, and joining by a link.
import type { FastifyRequest } from 'fastify';
import { isActiveMember } from '#core/model/dong/members.ts';
import { balanceOf } from '#core/model/dong/standing.ts';
import { newId } from '#core/model/ids.ts';
import { docOf, textOf, textOrNull } from '#core/model/json.ts';
import { Dong, type DongMember } from '#core/model/records/dong.ts';
import { findInvited } from '#server/api/invite-codes.ts';
import { type ById, type Routes, requireSession, type Server } from '#server/api/server.ts';
import { edited } from '#server/http/edits.ts';
import { forbidden, Refusal } from '#server/http/refusal.ts';
import { nameOf, type Person, requirePermission } from '#server/people/people.ts';
import { countMade } from '#server/store/counted.ts';
import { callOf, enterGroup, notifyMembers, renewFor, welcome } from './group-access.ts';
import { addMember, findGroup, groupIdsOf, membersOf, removeGroup, saveGroup } from './groups.ts';

/**
 * Answers the requests about whole groups: it checks who asks, writes through `groups.ts` and then
 * tells the members. Renaming and deleting pass through `managed`, while the join link passes
 * through `invitedTo`, since whoever holds it need not be a member yet. Devices are renewed only
 * after the writing is done, so that they read the new state. Nothing is kept here between
 * requests; groups and balances are read from the database again.
 */
function titleIn(body: unknown): string {
  const title = textOf(docOf(body).title);
  if (!title) throw untitled;
  return title;
}

interface ByCode {
  Params: { code: string };
}

function invitedTo(server: Server, request: FastifyRequest<ByCode>): Dong {
  const group = findGroup(server.db, findInvited(server, request, 'group', request.params.code) ?? '');
  if (!group) throw unknownCode;
  return group;
}

export const groupRoutes: Routes = (app, server) => {
  const { db } = server;

  // Membership is checked before management: an outsider gets `notFound` from `enterGroup`, and
  // only a member who does not manage the group hears `forbidden`.
  function managed(person: Person, permission: string, dongId: string) {
    requirePermission(person, permission);
    const seen = enterGroup(db, person, dongId);
    if (!seen.isManager) throw forbidden;
    return seen;
  }

  // Open invitations and groups that the person was taken out of are listed too, since only
  // rejected memberships are left out.
  app.get('/dong', ({ person }) => ({ data: groupIdsOf(db, person.mobile).map((id) => findGroup(db, id)) }));

  app.post('/dong', ({ person, body, sessionId }) => {
    requirePermission(person, 'dong_create');
    // With an id chosen by the device a repeated request finds its group again; without one each
    // attempt founds another. Sending the id of somebody else's group gains nothing, as `rename`
    // checks membership and management.
    const id = textOrNull(docOf(body).id) ?? newId();
    // The answer got lost, and the person changed something before trying again.
    if (findGroup(db, id)) return rename(person, id, body, sessionId);
    const title = titleIn(body);
    db.transaction(() => {
      saveGroup(db, { id, title, createdById: person.id });
      // Without a first member nobody could add an expense.
      const { mobile } = person;
      addMember(db, { dongId: id, mobile, displayName: nameOf(person), status: 'accepted', isOwner: true });
      countMade(db, person.id, 'dong');
    });
    renewFor(server, membersOf(db, id), sessionId);
    // Read again because the invite code comes from `findGroup`, not from what was saved.
    return { data: findGroup(db, id) };
  });

  function rename(person: Person, id: string, body: unknown, sessionId: string) {
    const { group, members } = managed(person, 'dong_update', id);
    // On an existing row `saveGroup` changes the title alone, so id and founder stay whatever the
    // body says.
    saveGroup(db, { ...group, title: titleIn(edited(Dong, group, docOf(body))) });
    renewFor(server, members, sessionId);
    return { data: {} };
  }

  app.post<ById>('/dong/edit/:id', ({ person, params, body, sessionId }) => rename(person, params.id, body, sessionId));

  app.post<ById>('/dong/delete/:id', ({ person, params }) => {
    // The members have to be read before the group is removed, for `membersOf` finds nobody
    // afterwards.
    const { group, members, own } = managed(person, 'dong_delete', params.id);
    db.transaction(() => removeGroup(db, group.id));
    renewFor(server, members);
    // With the group the shares end that somebody still waited for.
    const others = members.filter((member) => member !== own && member.status === 'accepted');
    notifyMembers(server, others, ({ t }) => ({
      event: 'dong.ended',
      title: t('یک گروه دنگ حذف شد', 'A Dong group was deleted', 'حُذفت مجموعة دونغ'),
      message: t(
        `${callOf(own, t)} گروه «${group.title}» را با همه‌ی سهم‌هایش حذف کرد.`,
        `${callOf(own, t)} deleted “${group.title}” with all its shares.`,
        `حذف ${callOf(own, t)} «${group.title}» مع كل حصصها.`,
      ),
    }));
    return { data: {} };
  });

  app.get('/dong/summary', ({ person, query }) => {
    const { dongId } = docOf(query);
    // Starts from the person's own groups, so a foreign `dongId` yields zeros and an empty list
    // instead of a refusal.
    const own = groupIdsOf(db, person.mobile)
      .filter((id) => dongId === undefined || id === dongId)
      .flatMap((id) => membersOf(db, id))
      .filter(({ userId, status }) => userId === person.id && status === 'accepted');
    const sumOf = (figure: (member: DongMember) => number) => own.reduce((sum, member) => sum + figure(member), 0);
    return {
      data: {
        totalBedehkarMablagh: sumOf(({ bedehkarMablagh }) => bedehkarMablagh),
        totalBestankarMablagh: sumOf(({ bestankarMablagh }) => bestankarMablagh),
        net: sumOf(balanceOf),
        groups: own.map((member) => ({ dongId: member.dongId, net: balanceOf(member) })),
      },
    };
  });

  app.post<ByCode>('/dong/join/:code', (request) => {
    const { person, body, sessionId } = request;
    const group = invitedTo(server, request);
    // Has to be looked up before `addMember`, which sets `isActive` to 1 and would let the link
    // undo a removal.
    const own = membersOf(db, group.id).find(({ userId }) => userId === person.id);
    // Who was taken out still has the link.
    if (own && !own.isActive) throw takenOut;
    // Opening the link a second time sends no second welcome. This must follow the check of
    // `isActive`, since a member who was taken out can still be 'accepted'.
    if (own?.status === 'accepted') return { data: {} };

    const displayName = textOf(docOf(body).displayName) || own?.displayName || nameOf(person);
    // For somebody who was invited or had declined, this updates the row there is. `isOwner` is
    // not among the updated columns, so the false given here takes nothing away.
    addMember(db, { dongId: group.id, mobile: person.mobile, displayName, status: 'accepted', isOwner: false });
    // Read after the write, so that the list holds the newcomer, whom `welcome` needs with id and
    // name.
    const members = membersOf(db, group.id);
    renewFor(server, members, sessionId);
    welcome(server, group, members.find(({ userId }) => userId === person.id)!);
    return { data: {} };
  });
};

/** Whoever holds the link may look at the group, also before signing up. */
export const groupInvitationRoutes: Routes = (app, server) => {
  app.get<ByCode>('/dong/join/:code', (request) => {
    // A guest sends no header and passes; a header that is sent has to belong to a session.
    if (request.headers.authorization) requireSession(server, request);
    const person: Person | undefined = request.person;
    const group = invitedTo(server, request);
    const members = membersOf(server.db, group.id).filter(isActiveMember);
    return {
      data: {
        id: group.id,
        title: group.title,
        memberCount: members.length,
        members: members.map(({ displayName }) => ({ displayName })),
        isMember: members.some(({ userId, status }) => userId === person?.id && status === 'accepted'),
      },
    };
  });
};

/**
 * The handlers above may use these constants although they stand below, because a handler runs
 * only after the whole module is loaded.
 */
const unknownCode = new Refusal(404, (t) =>
  t('هیچ گروهی این کد را ندارد.', 'No group has this code.', 'لا توجد مجموعة بهذا الرمز.'),
);
const takenOut = new Refusal(409, (t) =>
  t(
    'از این گروه کنار گذاشته شده‌ای. از ادمین گروه بخواه دوباره فعالت کند.',
    'You were taken out of this group. Ask its admin to reactivate you.',
    'تم إخراجك من هذه المجموعة. اطلب من مشرفها إعادة تفعيلك.',
  ),
);
const untitled = new Refusal(422, (t) =>
  t('گروه یک عنوان می‌خواهد.', 'The group needs a title.', 'تحتاج المجموعة إلى عنوان.'),
);
