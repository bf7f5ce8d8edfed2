// How the person stands in all groups together, for whoever looks at the money of the whole household.
import { atom } from 'jotai';
import type { Books, GroupStanding } from '#core/model/advice/books.ts';
import { ownPartIn } from '#core/model/dong/standing.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { collections } from '#core/storage/index.ts';
import { expensesOf, membersProvider } from './groups.ts';

const none: readonly never[] = [];

const ownMembersProvider = atom((get) => {
  const userId = get(signedInUserProvider)?.userId;
  return (get(membersProvider).value ?? none).filter(
    (member) => member.userId === userId && member.status === 'accepted',
  );
});

const isAnythingSplitProvider = atom(
  (get) => get(collections.transaction.listProvider)?.some(({ dongTransactionId }) => dongTransactionId) ?? false,
);

/** The groups' expenses are asked for only by who split transactions in them. */
const ownPartsProvider = atom((get): ReadonlyMap<string, number> => {
  if (!get(isAnythingSplitProvider)) return new Map();
  return new Map(
    get(ownMembersProvider).flatMap(({ id, dongId }) =>
      (get(expensesOf(dongId)).value ?? none).map((expense) => [expense.id, ownPartIn(expense, id)] as const),
    ),
  );
});

export const groupBooksProvider = atom((get): Pick<Books, 'groups'> => {
  const own = get(ownMembersProvider);
  const parts = get(ownPartsProvider);
  const groups: GroupStanding = {
    owes: own.reduce((sum, { bedehkarMablagh }) => sum + bedehkarMablagh, 0),
    isOwed: own.reduce((sum, { bestankarMablagh }) => sum + bestankarMablagh, 0),
    ownPartOf: (id) => parts.get(id),
  };
  return { groups };
});
