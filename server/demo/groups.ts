// With whom the demo family splits bills: a trip that is not paid off yet, an evening that is, and an invitation.
import { dayMs } from '#core/model/day-number.ts';
import { owedShares, splitEqually } from '#core/model/dong/shares.ts';
import type { DongMemberStatus } from '#core/model/enums.ts';
import { addMember, membersOf, saveExpense, saveGroup } from '#server/features/dong/groups.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';

/**
 * Founds two of the groups, so this number must have an account before `shareBills` runs.
 * `shareGoals` in goals.ts adds one if it is missing.
 */
const mina = { mobile: '09120000102', displayName: 'مینا' };
/** Has no account. */
const reza = { mobile: '09120000105', displayName: 'رضا' };

type Guest = readonly [member: typeof mina, status: DongMemberStatus];

/**
 * One bill of a group, in the short form that `expenseOf` expands.
 */
interface Bill {
  /**
   * Makes up the expense's id within the group, so it must not occur twice there.
   */
  readonly title: string;
  /**
   * In tomans; `expenseOf` records ten times as much, so 5,400,000 becomes 54,000,000.
   */
  readonly toman: number;
  readonly daysAgo: number;
  /** Place of who paid among the members. */
  readonly payer: number;
  /** What the others have paid back by now, from 0 to 1. */
  readonly paidBack?: number;
}

/** Runs inside a transaction. */
export function shareBills(db: Database, mobile: string) {
  const person = findPersonByMobile(db, mobile)!;
  const own = { mobile, displayName: person.firstName };

  /** The first member founded the group. */
  function provide(title: string, [founder, ...guests]: readonly Guest[], bills: readonly Bill[]) {
    // Whoever founds a group needs an account, as the group's id is derived from theirs. The other
    // members are passed on by mobile number, with or without one.
    const createdById = findPersonByMobile(db, founder![0].mobile)!.id;
    const dongId = idOf(createdById, `group ${title}`);
    saveGroup(db, { id: dongId, title, createdById });
    // The founder is recognised by being the same object, not by an equal number, so the list must
    // hold that very object.
    for (const [member, status] of [founder!, ...guests]) {
      addMember(db, { ...member, dongId, status, isOwner: member === founder![0] });
    }
    // `payer` is a place in this list, so members have to come back in the order in which they
    // were added. In the trip, 0 is the person and 1 is 'mina'.
    const ids = membersOf(db, dongId).map(({ id }) => id);
    for (const bill of bills) saveExpense(db, expenseOf(dongId, createdById, ids, bill));
  }

  provide(
    'سفر شمال',
    [
      [own, 'accepted'],
      [mina, 'accepted'],
      [reza, 'pending'],
    ],
    [
      { title: 'ویلا', toman: 5_400_000, daysAgo: 12, payer: 0 },
      { title: 'بنزین و ناهار راه', toman: 1_280_000, daysAgo: 11, payer: 1 },
    ],
  );
  // `paidBack: 1` settles the bill in full: its 19,000,000 are split between two, and what is owed
  // counts as paid.
  provide(
    'شب یلدا',
    [
      [mina, 'accepted'],
      [own, 'accepted'],
    ],
    [{ title: 'آجیل و هندوانه', toman: 1_900_000, daysAgo: 9, payer: 0, paidBack: 1 }],
  );
  provide(
    'هدیه‌ی تولد سارا',
    [
      [mina, 'accepted'],
      [own, 'pending'],
    ],
    [],
  );
}

/**
 * Splits the amount equally, keeps what is owed to the payer, and records on each such share how
 * much has been paid back.
 */
function expenseOf(
  dongId: string,
  createdById: string,
  memberIds: readonly string[],
  { title, toman, daysAgo, payer, paidBack = 0 }: Bill,
) {
  const at = (days: number) => new Date(Date.now() - days * dayMs).toISOString();
  const mablagh = toman * 10;
  const items = owedShares(splitEqually(memberIds, mablagh), memberIds[payer]!).map((share) => {
    // Rounded to a whole amount. At 0 the list of payments stays empty, so no payment of nothing
    // appears.
    const paid = Math.round(share.mablagh * paidBack);
    // Two days after the bill: for one of 9 days ago, that is 7 days ago. A bill that is paid back
    // must therefore be at least two days old, or its payment would lie in the future.
    const payDate = at(daysAgo - 2);
    const payment = { mablagh: paid, payDate, createdAt: payDate, paidByDongMemberId: share.toDongMemberId };
    return {
      id: idOf(dongId, `${title} ${share.toDongMemberId}`),
      ...share,
      mablaghPardakhtShode: paid,
      payments: paid > 0 ? [payment] : [],
    };
  });
  // Derived from group and title, as the shares' ids are from group, title and member, so the same
  // bill gets the same ids again.
  const id = idOf(dongId, title);
  return { id, dongId, title, mablagh, createdAt: at(daysAgo), createdById, items, transactionIds: [] };
}
