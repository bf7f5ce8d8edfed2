// How the person stands in all groups together, for whoever looks at the money of the whole household.
import { atom } from 'jotai';
import type { Books, GroupStanding } from '#core/model/advice/books.ts';
import { balanceOf, ownPartIn } from '#core/model/dong/standing.ts';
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

/**
 * The groups' expenses are asked for only by who split transactions in them. As text, since equal texts are one value: an answer
 * that says nothing new sets nobody calculating.
 */
const ownPartsProvider = atom((get): string => {
  if (!get(isAnythingSplitProvider)) return '[]';
  const parts = get(ownMembersProvider).flatMap(({ id, dongId }) =>
    (get(expensesOf(dongId)).value ?? none).map((expense) => [expense.id, ownPartIn(expense, id)]),
  );
  return JSON.stringify(parts);
});

const sumOf = (side: 'bedehkarMablagh' | 'bestankarMablagh') =>
  atom((get) => get(ownMembersProvider).reduce((sum, member) => sum + member[side], 0));
const [owesProvider, isOwedProvider] = [sumOf('bedehkarMablagh'), sumOf('bestankarMablagh')];
const toPayProvider = atom((get) =>
  get(ownMembersProvider).reduce((sum, member) => sum + Math.max(-balanceOf(member), 0), 0),
);

export const groupBooksProvider = atom((get): Pick<Books, 'groups'> => {
  const parts = new Map<string, number>(JSON.parse(get(ownPartsProvider)));
  const groups: GroupStanding = {
    owes: get(owesProvider),
    isOwed: get(isOwedProvider),
    toPay: get(toPayProvider),
    ownPartOf: (id) => parts.get(id),
  };
  return { groups };
});
