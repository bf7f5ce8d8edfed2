// How a person stands in all groups together, for whoever looks at the money of the whole household.
import type { GroupStanding } from '#core/model/advice/books.ts';
import { balanceIn, ownPartIn } from '#core/model/dong/standing.ts';
import { findPerson } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { expensesSeenBy } from './group-access.ts';
import { groupIdsOf, membersOf } from './groups.ts';

/**
 * Adds up a person's money over the groups in which they accepted, counting for a member who was
 * taken out only the expenses they still take part in. `ownPartOf` answers from the map filled on
 * the way and gives undefined for an expense outside it.
 */
export function groupStandingOf(db: Database, owner: string): GroupStanding {
  const mobile = findPerson(db, owner)?.mobile ?? '';
  const parts = new Map<string, number>();
  let [owes, isOwed, toPay] = [0, 0, 0];
  for (const groupId of groupIdsOf(db, mobile)) {
    const own = membersOf(db, groupId).find(({ userId }) => userId === owner);
    if (own?.status !== 'accepted') continue;
    const expenses = expensesSeenBy(db, own);
    const balance = balanceIn(expenses, own.id);
    owes += balance.bedehkarMablagh;
    isOwed += balance.bestankarMablagh;
    // Taken per group, so that credit in one pays no debt in another: owing 500 against 200 and
    // 100 against 400 gives 300 + 0 = 300.
    toPay += Math.max(balance.bedehkarMablagh - balance.bestankarMablagh, 0);
    for (const expense of expenses) parts.set(expense.id, ownPartIn(expense, own.id));
  }
  return { owes, isOwed, toPay, ownPartOf: (id) => parts.get(id) };
}
