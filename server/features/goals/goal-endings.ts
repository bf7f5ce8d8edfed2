// Tells friends who saved for a goal that its owner has ended it, and what they had put in.
import { rialCurrencyId } from '#core/model/money.ts';
import type { Source } from '#server/api/telling.ts';
import { findPerson } from '#server/people/people.ts';
import { fullName, membershipsOf } from './goal-members.ts';
import { findEarlierGoal, worthOfShare } from './goals.ts';

/**
 * Runs for the friend, not for the goal's owner: it starts from the memberships under this
 * person's mobile and looks up each goal under member.owner.
 */
export const goalEndings: Source = ({ db, owner, t, money }, { after, until }) => {
  const person = findPerson(db, owner);
  if (!person) return [];
  return membershipsOf(db, person.mobile)
    .filter(({ status }) => status === 'accepted')
    .flatMap((member) => {
      const found = findEarlierGoal(db, member.owner, member.goalId);
      const { ending } = found ?? {};
      // A goal without an ending gets 0 here, which only keeps at a number; the check below drops
      // it by its missing ending.
      const at = ending ? Date.parse(ending.at) : 0;
      const saver = findPerson(db, member.owner);
      // The span leaves out its start and includes its end, so an ending right on the border of
      // two adjoining spans is told once.
      if (!found || !ending || !saver || at <= after || at > until) return [];
      const [who, what] = [fullName(saver), found.goal.onvan];
      const title = {
        deleted: t(`${who} «${what}» را حذف کرد`, `${who} deleted “${what}”`, `حذف ${who} «${what}»`),
        cancelled: t(`${who} «${what}» را لغو کرد`, `${who} cancelled “${what}”`, `ألغى ${who} «${what}»`),
        reached: t(`به «${what}» رسیدید`, `“${what}” is reached`, `تحقق «${what}»`),
      }[ending.how];
      // Deposits of a member carry the id of the membership, not that of the person.
      const own = found.deposits.filter(({ contributorId }) => contributorId === member.id);
      const share = money.own(worthOfShare(db, found, own), rialCurrencyId);
      return {
        key: `goal ended ${member.id} ${ending.how}`,
        news: {
          event: 'hadaf.member_ended',
          title,
          message: t(`سهم تو در آن ${share} است.`, `Your share in it is ${share}.`, `حصتك فيه ${share}.`),
          payload: { route: '/app/shared-goals' },
        },
      };
    });
};
