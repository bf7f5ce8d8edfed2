// What somebody sees of a group and may do in it, and how its members hear of what others did.
import { managesGroup } from '#core/model/dong/members.ts';
import { takesPart } from '#core/model/dong/standing.ts';
import type { Texts } from '#core/model/language.ts';
import type { Dong, DongMember } from '#core/model/records/dong.ts';
import { type News, notifyInLanguages } from '#server/api/notifications.ts';
import type { Server } from '#server/api/server.ts';
import { notFound } from '#server/http/refusal.ts';
import { type Household, householdOf } from '#server/people/household.ts';
import { findPerson, type Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { expensesOf, findGroup, membersOf } from './groups.ts';

export interface GroupSeen {
  readonly group: Dong;
  readonly members: readonly DongMember[];
  /** Who asks, as a member. */
  readonly own: DongMember;
  readonly isManager: boolean;
}

/** Only members see a group, also those who were taken out and still have something to pay. */
export function enterGroup(db: Database, { id: userId, role }: Person, dongId: string): GroupSeen {
  const group = findGroup(db, dongId);
  const members = group ? membersOf(db, dongId) : [];
  const own = members.find((member) => member.userId === userId);
  if (!group || own?.status !== 'accepted') throw notFound;
  return { group, members, own, isManager: managesGroup(own, { isRoot: role === 'root' }) };
}

/** What the others spend is no business of who was taken out or has not accepted yet. */
export const expensesSeenBy = (db: Database, { dongId, id, isActive, status }: DongMember) =>
  status === 'accepted' ? expensesOf(db, dongId).filter((expense) => isActive || takesPart(expense, id)) : [];

/**
 * Whoever has the group open sees the change at once. The device that made it knows, unless the change waited in its queue,
 * as deletions do.
 */
export function renewFor(
  { realtime }: Pick<Server, 'realtime'>,
  members: readonly DongMember[],
  exceptSession?: string,
) {
  for (const { userId } of members) {
    if (userId) realtime.tell(userId, 'notification.table', { tableName: 'dong' }, exceptSession);
  }
}

type GroupNews = Pick<News, 'event' | 'title' | 'message' | 'type'>;

/** Tells each of them in their own language; who has no account yet hears nothing. */
export function notifyMembers(
  server: Server,
  members: readonly DongMember[],
  newsFor: (household: Household, member: DongMember) => GroupNews,
) {
  for (const member of members) {
    const person = member.userId && findPerson(server.db, member.userId);
    if (!person) continue;
    notifyInLanguages(server, person.id, (language) => ({
      ...newsFor(householdOf(server.db, person, language), member),
      payload: { dongId: member.dongId },
    }));
  }
}

/** What a message calls a member. */
export const callOf = ({ displayName }: DongMember, t: Texts): string =>
  displayName || t('یکی از اعضا', 'A member', 'أحد الأعضاء');

export function welcome(server: Server, group: Dong, member: DongMember) {
  const others = membersOf(server.db, group.id).filter(({ id, status }) => id !== member.id && status === 'accepted');
  notifyMembers(server, others, ({ t }) => ({
    event: 'dong.member_joined',
    type: 'success',
    title: t('عضو تازه‌ی گروه دنگ', 'A new member of your Dong group', 'عضو جديد في مجموعة الدونغ'),
    message: t(
      `${callOf(member, t)} به «${group.title}» پیوست.`,
      `${callOf(member, t)} joined “${group.title}”.`,
      `انضم ${callOf(member, t)} إلى «${group.title}».`,
    ),
  }));
}
