// Saving together: invitations, their answers, and the share that each member puts in.
import { isOpenGoal } from '#core/model/goals/goal.ts';
import type { GoalSaver, SharedGoal } from '#core/model/goals/sharing.ts';
import { newId } from '#core/model/ids.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { docOf, textOf, textOrNull } from '#core/model/json.ts';
import { amountText, rialCurrencyId } from '#core/model/money.ts';
import { isoText } from '#core/model/record.ts';
import { roundAway } from '#core/model/round.ts';
import { type News, notifyInLanguages } from '#server/api/notifications.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { notFound, Refusal } from '#server/http/refusal.ts';
import { type Household, householdOf } from '#server/people/household.ts';
import {
  findPerson,
  findPersonByMobile,
  isMobile,
  type Person,
  requirePermission,
  shortened,
} from '#server/people/people.ts';
import { amountOrNull } from '#server/store/amounts.ts';
import { changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { findStored } from '#server/store/records.ts';
import {
  findMember,
  fullName,
  type GoalMember,
  inviteMember,
  membershipsOf,
  membersOfGoal,
  setMembership,
} from './goal-members.ts';
import { findEarlierGoal, findGoal, worthOfShare } from './goals.ts';

/**
 * Rejected, left and removed memberships are not active: they vanish from the list of shared
 * goals, can't be answered any more, and their number may be invited again.
 */
const isActive = ({ status }: GoalMember) => status === 'accepted' || status === 'pending';
/** For the others, somebody who was removed has left. */
const shownStatus = ({ status }: GoalMember) => (status === 'removed' ? 'left' : status);

/** The goals of others that this person saves for, or was asked to. */
export const sharedGoalsOf = (db: Database, { mobile }: Pick<Person, 'mobile'>): readonly SharedGoal[] =>
  membershipsOf(db, mobile)
    .filter(isActive)
    .flatMap((member): SharedGoal | never[] => {
      // findGoal would lose deleted goals here, and with them what the member gave.
      const found = findEarlierGoal(db, member.owner, member.goalId);
      const owner = findPerson(db, member.owner);
      if (!found || !owner) return [];
      const { goal, deposits, value, ending } = found;
      // A deposit names the membership it came from, not the person. The deposit route below
      // writes that id.
      const mine = deposits.filter(({ contributorId }) => contributorId === member.id);
      // Of a goal that is gone only what somebody gave matters, and to them alone.
      if (ending?.how === 'deleted' && mine.length === 0) return [];
      return {
        hadafId: goal.id,
        memberId: member.id,
        onvan: goal.onvan,
        icon: goal.icon,
        ownerName: fullName(owner),
        status: shownStatus(member),
        targetRial: Math.round(value.target),
        savedRial: Math.round(value.current),
        pct: roundAway(value.progress * 100),
        myContributionRial: worthOfShare(db, found, mine),
        ended: ending?.how ?? null,
        deadline: goal.tarikhHadaf && isoDateText(goal.tarikhHadaf),
      };
    });

/**
 * Memberships hang on a mobile number, while goals and all deposits, also those of members, lie in
 * the owner's books. Each handler therefore finds the membership by the caller's number first and
 * then reads or writes under the owner's id.
 */
export const sharedGoalRoutes: Routes = (app, server) => {
  const { db, limits, realtime, network } = server;

  /** Everybody who sees the members of the goal reads them again. */
  function tellMembers({ owner, goalId }: Pick<GoalMember, 'owner' | 'goalId'>, exceptSession?: string) {
    // Somebody invited without an account has nobody to tell yet, and the empty list drops them.
    const people = membersOfGoal(db, owner, goalId).flatMap(({ mobile }) => findPersonByMobile(db, mobile)?.id ?? []);
    for (const id of [owner, ...people]) {
      realtime.tell(id, 'notification.table', { tableName: 'goal_member' }, exceptSession);
    }
  }

  /** The goal of somebody else that this person belongs to. */
  function membershipIn(goalId: string, { mobile }: Person, otherwise = notFound): GoalMember {
    // A pending invitation doesn't open the goal; only an accepted one does.
    const member = membershipsOf(db, mobile).find((held) => held.goalId === goalId && held.status === 'accepted');
    // A deleted goal is refused just like a missing membership, so callers may rely on findGoal
    // succeeding for the member they get back.
    if (!member || !findGoal(db, member.owner, goalId)) throw otherwise;
    return member;
  }

  app.get('/hadaf/shared', ({ person }) => ({ data: { items: sharedGoalsOf(db, person) } }));

  app.get<ById>('/hadaf/:id/members', ({ person, params }) => {
    const goalId = params.id;
    // The caller's own books come first. Only if the goal isn't there is it looked for among the
    // memberships, which throws for strangers.
    const ownerId = findGoal(db, person.id, goalId) ? person.id : membershipIn(goalId, person).owner;
    const found = findGoal(db, ownerId, goalId)!;
    const owner = findPerson(db, ownerId)!;
    // Null stands for the owner, whose own deposits carry no contributor. For a member it is the
    // id of the membership.
    const shareOf = (id: string, contributorId: string | null) => {
      const own = found.deposits.filter((deposit) => deposit.contributorId === contributorId);
      return { id, contributionRial: worthOfShare(db, found, own), count: own.length };
    };
    const members: readonly GoalSaver[] = [
      {
        ...shareOf(owner.id, null),
        displayName: fullName(owner),
        role: 'owner',
        status: 'accepted',
        isMe: owner.id === person.id,
      },
      ...membersOfGoal(db, ownerId, goalId).map(
        (member): GoalSaver => ({
          ...shareOf(member.id, member.id),
          displayName: member.name,
          role: 'member',
          status: shownStatus(member),
          isMe: member.mobile === person.mobile,
        }),
      ),
    ];
    return { data: { members } };
  });

  app.post<ById>('/hadaf/:id/members/invite', ({ person, params, body, sessionId }) => {
    requirePermission(person, 'hadaf_update');
    const goalId = params.id;
    // Looked up in the caller's own books only, so a member can't invite others to somebody else's
    // goal.
    const found = findGoal(db, person.id, goalId);
    if (!found) throw notFound;
    const sent = docOf(body);
    const [name, mobile] = [shortened(textOf(sent.displayName)), textOf(sent.mobile)];
    if (!name || !isMobile(mobile)) throw unreadableInvitation;
    if (mobile === person.mobile) throw ownNumber;
    // A number whose membership has ended passes this check and can be asked again.
    const known = membersOfGoal(db, person.id, goalId).find((member) => member.mobile === mobile);
    if (known && isActive(known)) throw alreadyInvited;
    // Counted only after all refusals above, so a mistyped number or a repeated invitation doesn't
    // use up the allowance.
    limits.invitations.check(person.id);
    limits.invitations.count(person.id);

    const member = { owner: person.id, goalId, mobile, name };
    inviteMember(db, member);
    tellMembers(member, sessionId);
    // Decides the way the news takes: a notification for somebody with an account, a message to
    // the phone for everybody else.
    const invited = findPersonByMobile(db, mobile);
    const [who, what] = [fullName(person), found.goal.onvan];
    if (invited) {
      tellInLanguages(invited, ({ t }) => ({
        event: 'hadaf.member_invite',
        title: t('دعوت به یک هدف مشترک', 'Invitation to a shared goal', 'دعوة إلى هدف مشترك'),
        message: t(
          `${who} تو را دعوت کرده با هم برای «${what}» پس‌انداز کنید.`,
          `${who} invited you to save for “${what}” together.`,
          `دعاك ${who} للادخار معًا من أجل «${what}».`,
        ),
        // The goal itself is not among the records of who is invited.
        payload: { hadafId: goalId, route: '/app/shared-goals' },
      }));
    } else {
      // Without an account there is no language to go by, so this text exists in Persian only. It
      // names the number as the key, because the invitation is found by it.
      const text = `${who} تو را دعوت کرده در وارنو با هم برای «${what}» پس‌انداز کنید. با همین شماره وارد شو.`;
      network.send(mobile, text);
    }
    return { data: { userExists: invited !== undefined, notified: true } };
  });

  // The household is that of the reader and not of the sender, so amounts and words follow the
  // settings of whoever gets the news.
  const tellInLanguages = (person: Person, newsFor: (household: Household) => News) =>
    notifyInLanguages(server, person.id, (language) => newsFor(householdOf(db, person, language)));

  function tellOfNewMember({ owner: ownerId, goalId, name }: GoalMember) {
    const goal = findGoal(db, ownerId, goalId)?.goal.onvan ?? '';
    tellInLanguages(findPerson(db, ownerId)!, ({ t }) => ({
      event: 'hadaf.member_joined',
      type: 'success',
      title: t('یک هم‌پس‌انداز تازه', 'A new co-saver', 'شريك ادخار جديد'),
      message: t(`${name} به «${goal}» پیوست.`, `${name} joined “${goal}”.`, `انضم ${name} إلى «${goal}».`),
      payload: { hadafId: goalId, route: `/app/hadaf/${goalId}` },
    }));
  }

  // Both answers share one handler and differ only in the status they set. The id in the path is
  // that of the membership, not of the goal.
  for (const [path, status] of [
    ['accept', 'accepted'],
    ['reject', 'rejected'],
  ] as const) {
    app.post<ById>(`/hadaf/members/${path}/:id`, ({ person, params, sessionId }) => {
      const member = findMember(db, params.id);
      // Somebody else's invitation and one that has ended get the same answer as one that doesn't
      // exist.
      if (!member || member.mobile !== person.mobile || !isActive(member)) throw notFound;
      // Repeating an answer is harmless: an accepted membership stays as it is on either path, and
      // the owner isn't told twice.
      if (member.status === 'pending') {
        setMembership(db, member, status);
        tellMembers(member, sessionId);
        if (status === 'accepted') tellOfNewMember(member);
      }
      return { data: {} };
    });
  }

  app.post<{ Params: { id: string; memberId: string } }>(
    '/hadaf/:id/members/remove/:memberId',
    ({ person, params, sessionId }) => {
      requirePermission(person, 'hadaf_update');
      const member = findMember(db, params.memberId);
      // The membership is found by its id alone, so it must also be tied to the caller and to the
      // goal in the path. Otherwise one owner could remove members of another.
      if (!member || member.owner !== person.id || member.goalId !== params.id) throw notFound;
      setMembership(db, member, 'removed');
      tellMembers(member, sessionId);
      return { data: {} };
    },
  );

  app.post<ById>('/hadaf/:id/members/leave', ({ person, params, sessionId }) => {
    // membershipIn is not used because it demands that the goal still exists, and people may also
    // leave one that was deleted.
    const member = membershipsOf(db, person.mobile).find(
      ({ goalId, status }) => goalId === params.id && status === 'accepted',
    );
    if (!member) throw notFound;
    setMembership(db, member, 'left');
    tellMembers(member, sessionId);
    return { data: {} };
  });

  app.post<ById>('/hadaf/:id/members/deposit', ({ person, params, body }) => {
    const member = membershipIn(params.id, person, noMember);
    const { goal } = findGoal(db, member.owner, member.goalId)!;
    const sent = docOf(body);
    // An amount that can't be read becomes 0 and is refused below together with negative and
    // broken ones.
    const rials = amountOrNull(sent.amountRial) ?? 0;
    // A missing or unreadable date counts as now.
    const tarikh = isoText(textOf(sent.tarikh)) ?? new Date().toISOString();
    if (!isOpenGoal(goal)) throw closedGoal;
    if (!(Number.isInteger(rials) && rials > 0)) throw unreadableShare;
    // Ten rials are one toman, and only whole tomans are written as such: 30,000,000 rials become
    // 3,000,000 toman, while 12,345 stay rials.
    const inTomans = rials % 10 === 0;
    const doc = {
      hadafId: goal.id,
      tarikh,
      noe: 'variz',
      vahedType: inTomans ? 'toman' : 'rial',
      meghdar: amountText(inTomans ? rials / 10 : rials),
      description: textOrNull(sent.description)?.slice(0, 500) ?? null,
      contributorId: member.id,
    };
    // With an id from the device a repeated request lands on the same record. Without one, each
    // request makes a new deposit.
    const id = textOf(sent.id) || newId();
    // Searched in the owner's books, where deleted deposits are found as well. They are refused
    // too, so that a late retry can't bring one back.
    const earlier = findStored(db, member.owner, 'hadaf-variz', id);
    // What the member entered before an answer was lost is corrected; whatever else the owner has is none of their business.
    if (earlier && (earlier.deletedAt || earlier.doc.contributorId !== member.id)) throw unreadableShare;
    db.transaction(() => changeRecords(db, member.owner, [{ kind: 'hadaf-variz', id, doc }]));
    // Sent after the transaction, so the owner hears only of money that was really written down.
    tellInLanguages(findPerson(db, member.owner)!, ({ t, money }) => {
      const amount = money.own(rials, rialCurrencyId);
      return {
        event: 'hadaf.member_deposit',
        type: 'success',
        title: t('واریز هم‌پس‌انداز', 'A co-saver added money', 'إيداع من شريك الادخار'),
        message: t(
          `${member.name} ${amount} در «${goal.onvan}» گذاشت.`,
          `${member.name} put ${amount} into “${goal.onvan}”.`,
          `أودع ${member.name} ${amount} في «${goal.onvan}».`,
        ),
        payload: { hadafId: goal.id, route: `/app/hadaf/${goal.id}` },
      };
    });
    return { data: {} };
  });
};

/**
 * Input that can't be used is answered with 422, and a request that no longer fits the state of
 * the goal or the membership with 409.
 */
const unreadableInvitation = new Refusal(422, (t) =>
  t(
    'نام و یک شماره موبایل معتبر لازم است.',
    'A name and a valid mobile number are needed.',
    'يلزم اسم ورقم جوال صالح.',
  ),
);
const ownNumber = new Refusal(422, (t) => t('این شماره‌ی خودت است.', 'This is your own number.', 'هذا رقمك أنت.'));
const alreadyInvited = new Refusal(409, (t) =>
  t('این شماره پیش‌تر دعوت شده است.', 'This number is invited already.', 'هذا الرقم مدعو من قبل.'),
);
const noMember = new Refusal(409, (t) =>
  t('دیگر عضو این هدف نیستی.', 'You are no longer part of this goal.', 'لم تعد عضوًا في هذا الهدف.'),
);
const closedGoal = new Refusal(409, (t) => t('این هدف بسته شده است.', 'This goal is closed.', 'هذا الهدف مغلق.'));
/**
 * Stands for a bad amount as well as for an id that is taken, so the sender doesn't learn what
 * else the owner's books hold.
 */
const unreadableShare = new Refusal(422, (t) =>
  t('این مبلغ را نمی‌شود ثبت کرد.', 'This amount can’t be recorded.', 'لا يمكن تسجيل هذا المبلغ.'),
);
