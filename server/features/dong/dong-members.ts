// The members of groups that split bills: who is in, who is invited, and who manages.
import { canManage, isActiveMember } from '#core/model/dong/members.ts';
import { balanceIn, takesPart } from '#core/model/dong/standing.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { textsIn } from '#core/model/language.ts';
import { DongMember } from '#core/model/records/dong.ts';
import { inviteLink } from '#server/api/invite-codes.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { edited } from '#server/http/edits.ts';
import { forbidden, notFound, Refusal } from '#server/http/refusal.ts';
import { isMobile, type Person, requirePermission } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { callOf, enterGroup, expensesSeenBy, notifyMembers, renewFor, welcome } from './group-access.ts';
import {
  addMember,
  changeMember,
  expensesOf,
  findGroup,
  groupIdsOf,
  groupOfMember,
  membersOf,
  removeMember,
} from './groups.ts';

/** Only the manager sees the numbers; the balances say no more than the expenses that somebody sees. */
function seenBy(db: Database, { id }: Person, members: readonly DongMember[]): readonly DongMember[] {
  // To be called only with the members of a group that the person belongs to; otherwise own is
  // undefined and the next line throws.
  const own = members.find(({ userId }) => userId === id)!;
  if (own.isOwner) return members;
  const expenses = expensesSeenBy(db, own);
  // The balances are worked out from the visible expenses, so they agree with the list that the
  // same person gets from the expense routes. Of the numbers, only their own is left.
  return members.map((member) => ({
    ...member,
    ...balanceIn(expenses, member.id),
    mobile: member === own ? own.mobile : null,
  }));
}

/**
 * Members change in three ways: active members invite, the invited person answers, and manage
 * wraps what is left to the manager. Each stores the change first and calls renewFor after it.
 */
export const groupMemberRoutes: Routes = (app, server) => {
  const { db, limits, network } = server;

  app.get('/dong-member', ({ person }) => ({
    data: groupIdsOf(db, person.mobile).flatMap((id) => seenBy(db, person, membersOf(db, id))),
  }));

  app.post('/dong-member/invite', (request) => {
    const { person, body, sessionId } = request;
    requirePermission(person, 'dong_member_create');
    const sent = docOf(body);
    const [displayName, mobile] = [textOf(sent.displayName), textOf(sent.mobile)];
    if (!displayName || !isMobile(mobile)) throw unreadableInvitation;
    const { group, members, own, isManager } = enterGroup(db, person, textOf(sent.dongId));
    if (!own.isActive) throw forbidden;
    // An invitation that is still open counts as being in the group, so the same number is not
    // invited twice. One that was rejected does not stand in the way.
    if (members.some((member) => member.mobile === mobile && isActiveMember(member))) throw alreadyInGroup;
    // Who was taken out still owes their shares, and sees them: no question may stand in between.
    const former = members.find((member) => member.mobile === mobile && member.status === 'accepted');
    // An accepted member who got past the check above is one who was set aside. The old entry is
    // switched on again, with its id and therefore its shares, and without a new question.
    if (former) {
      // Any active member may invite somebody new, but bringing back who was taken out is up to
      // the manager.
      if (!isManager) throw takenOut;
      changeMember(db, { ...former, isActive: true });
      renewFor(server, members, sessionId);
      return { data: { userExists: true, notified: false } };
    }
    // Stands after the refusals and the reactivation, so neither uses up invitations. It is
    // counted before the member is added and the message goes out.
    limits.invitations.check(person.id);
    limits.invitations.count(person.id);

    addMember(db, { dongId: group.id, mobile, displayName, status: 'pending', isOwner: false });
    // Read again, because the list from enterGroup does not have the new member yet.
    const present = membersOf(db, group.id);
    renewFor(server, present, sessionId);
    const invited = present.filter((member) => member.mobile === mobile);
    // A userId of null means that no account goes with this number, and then the link has to be
    // sent to the phone itself.
    const userExists = invited.some(({ userId }) => userId !== null);
    notifyMembers(server, invited, ({ t }) => ({
      event: 'dong.member_invite',
      title: t('دعوت به گروه دنگ', 'Dong group invitation', 'دعوة إلى مجموعة دونغ'),
      message: t(
        `${callOf(own, t)} تو را به «${group.title}» دعوت کرده است.`,
        `${callOf(own, t)} invited you to “${group.title}”.`,
        `دعاك ${callOf(own, t)} إلى «${group.title}».`,
      ),
    }));
    if (!userExists) {
      // The message is in Persian, as there is no account that could tell another language.
      const link = inviteLink(request, group.inviteCode!);
      network.send(
        mobile,
        `${callOf(own, textsIn.fa)} تو را به گروه دنگ «${group.title}» در وارنو دعوت کرده است:\n${link}`,
      );
    }
    // notified is true either way, be it by a notification or by the message with the link.
    return { data: { userExists, notified: true } };
  });

  for (const [answer, status] of [
    ['accept', 'accepted'],
    ['reject', 'rejected'],
  ] as const) {
    app.post<ById>(`/dong-member/${answer}/:id`, ({ person, params, sessionId }) => {
      // Not through enterGroup, which turns away somebody whose invitation is still open.
      const group = findGroup(db, groupOfMember(db, params.id) ?? '');
      const members = group ? membersOf(db, group.id) : [];
      // The entry must belong to the account that answers. Somebody else's invitation gives the
      // same 404 as one that does not exist.
      const own = members.find(({ id, userId }) => id === params.id && userId === person.id);
      if (!group || !own) throw notFound;
      // The same answer again: the first one got lost on its way back.
      if (own.status === status) return { data: {} };
      // An answer is final on this route: who accepted can't reject later, nor the other way
      // round.
      if (own.status !== 'pending') throw notFound;
      changeMember(db, { ...own, status });
      renewFor(server, members, sessionId);
      if (status === 'accepted') welcome(server, group, own);
      return { data: {} };
    });
  }

  /** A change that only the manager of the group makes. */
  function manage(
    path: string,
    permission: string,
    change: (member: DongMember, members: readonly DongMember[], sent: unknown) => void,
  ) {
    // The group is found through the member in the path, so the right to manage is checked for the
    // very group that the member is in.
    app.post<ById>(`/dong-member/${path}/:id`, ({ person, params, body, sessionId }) => {
      requirePermission(person, permission);
      const { members, isManager } = enterGroup(db, person, groupOfMember(db, params.id) ?? '');
      if (!isManager) throw forbidden;
      // Always found once enterGroup has passed, since the group was looked up by this id.
      const member = members.find(({ id }) => id === params.id)!;
      // A change refuses by throwing; inside the transaction, several writes count together or not
      // at all.
      db.transaction(() => change(member, members, body));
      // members is the list from before the change, so somebody who was just removed is still in
      // it.
      renewFor(server, members, sessionId);
      return { data: {} };
    });
  }

  // Sets the same flag as when the manager invites the number again.
  manage('reactivate', 'dong_member_update', (member) => changeMember(db, { ...member, isActive: true }));

  manage('display-name', 'dong_member_update', (member, _members, sent) => {
    // The body is read by the rules for a member, but only displayName is taken from the result,
    // so other fields that were sent change nothing.
    const { displayName } = edited(DongMember, member, docOf(sent));
    if (!displayName) throw unreadableInvitation;
    changeMember(db, { ...member, displayName });
  });

  manage('make-owner', 'dong_member_update', (member, members) => {
    if (!canManage(member)) throw cannotManage;
    // The old manager steps down first. If the member already manages the group, they are set to
    // false here and back to true below, so the order must stay.
    for (const owner of members.filter(({ isOwner }) => isOwner)) changeMember(db, { ...owner, isOwner: false });
    changeMember(db, { ...member, isOwner: true });
  });

  manage('delete', 'dong_member_delete', (member) => {
    // Managing has to be handed over first, which keeps the group from ending up without a
    // manager.
    if (member.isOwner) throw isManaging;
    // Looks at all expenses of the group, not only at those that the manager sees. Removing
    // somebody who takes part would leave shares that point to nobody.
    const hasShares = expensesOf(db, member.dongId).some((expense) => takesPart(expense, member.id));
    // What was shared with somebody stays true.
    if (hasShares) changeMember(db, { ...member, isActive: false });
    else removeMember(db, member);
  });
};

/**
 * Used for renaming too, where only the name can be what is missing.
 */
const unreadableInvitation = new Refusal(422, (t) =>
  t(
    'نام و یک شماره موبایل معتبر لازم است.',
    'A name and a valid mobile number are needed.',
    'يلزم اسم ورقم جوال صالح.',
  ),
);
const takenOut = new Refusal(409, (t) =>
  t(
    'این عضو از گروه کنار گذاشته شده است. ادمین گروه می‌تواند دوباره فعالش کند.',
    'This member was taken out of the group. Its admin can reactivate them.',
    'أُخرج هذا العضو من المجموعة. يمكن لمشرفها إعادة تفعيله.',
  ),
);
const alreadyInGroup = new Refusal(409, (t) =>
  t('این شماره از قبل در گروه است.', 'This number is already in the group.', 'هذا الرقم موجود في المجموعة بالفعل.'),
);
const cannotManage = new Refusal(409, (t) =>
  t(
    'فقط کسی که دعوت را پذیرفته می‌تواند ادمین شود.',
    'Only somebody who has accepted the invitation can be the admin.',
    'لا يمكن أن يكون مشرفًا إلا من قبل الدعوة.',
  ),
);
const isManaging = new Refusal(409, (t) =>
  t(
    'ادمین گروه را نمی‌شود حذف کرد؛ اول کس دیگری را ادمین کن.',
    'The admin can’t be removed; make somebody else admin first.',
    'لا يمكن إزالة المشرف؛ عيّن مشرفًا آخر أولًا.',
  ),
);
