// Who owes whom in a group, and whether anything is left of it.
import type { DongExpense, DongMember, DongShare } from '../records/dong.ts';

/** Less than a rial is no debt. */
const dust = 0.5;

export type Standing = 'creditor' | 'debtor' | 'settled';

/** @param balance above 0 for who is owed more than they owe */
export const standingOf = (balance: number): Standing =>
  Math.abs(balance) < dust ? 'settled' : balance > 0 ? 'creditor' : 'debtor';

export const balanceOf = ({ bestankarMablagh, bedehkarMablagh }: DongMember): number =>
  bestankarMablagh - bedehkarMablagh;

export const remainingOf = ({ mablagh, mablaghPardakhtShode }: DongShare): number =>
  Math.min(Math.max(mablagh - mablaghPardakhtShode, 0), mablagh);

export const isOpen = (share: DongShare): boolean => remainingOf(share) > dust;

/** A share that somebody owes himself is none. */
const debtsIn = ({ items }: Pick<DongExpense, 'items'>) =>
  items.filter(({ fromDongMemberId, toDongMemberId }) => fromDongMemberId !== toDongMemberId);

export const sharesOwedBy = (expense: DongExpense, memberId: string | undefined): readonly DongShare[] =>
  debtsIn(expense).filter(({ toDongMemberId }) => toDongMemberId === memberId);

/** Who paid, and whoever bears a part. */
export const membersIn = ({ items }: Pick<DongExpense, 'items'>): ReadonlySet<string | null> =>
  new Set(items.flatMap(({ fromDongMemberId, toDongMemberId }) => [fromDongMemberId, toDongMemberId]));

export const takesPart = (expense: Pick<DongExpense, 'items'>, memberId: string): boolean =>
  membersIn(expense).has(memberId);

/** How a member stands in one expense; nothing for who takes no part in it. */
export function standingIn(expense: DongExpense, memberId: string | undefined): Standing | undefined {
  const owes = sharesOwedBy(expense, memberId);
  const isOwed = debtsIn(expense).filter(({ fromDongMemberId }) => fromDongMemberId === memberId);
  if (owes.length + isOwed.length === 0) return;
  return owes.some(isOpen) ? 'debtor' : isOwed.some(isOpen) ? 'creditor' : 'settled';
}

/** From then on it can be neither changed nor deleted. */
export const hasPayments = ({ items }: Pick<DongExpense, 'items'>): boolean =>
  items.some(({ mablaghPardakhtShode, payments }) => mablaghPardakhtShode > 0 || payments.length > 0);

type Balance = Pick<DongMember, 'bedehkarMablagh' | 'bestankarMablagh'>;

/** What a member owes in these expenses and is owed. */
export function balanceIn(expenses: readonly Pick<DongExpense, 'items'>[], memberId: string): Balance {
  const open = expenses.flatMap(debtsIn);
  const sumOf = (side: 'fromDongMemberId' | 'toDongMemberId') =>
    open.reduce((sum, share) => sum + (share[side] === memberId ? remainingOf(share) : 0), 0);
  return { bedehkarMablagh: sumOf('toDongMemberId'), bestankarMablagh: sumOf('fromDongMemberId') };
}

/** The part of an expense that a member bears, from 0 to 1, whoever paid it. */
export function ownPartIn(expense: DongExpense, memberId: string): number {
  const debts = debtsIn(expense);
  const sumOf = (side: 'fromDongMemberId' | 'toDongMemberId') =>
    debts.reduce((sum, share) => sum + (share[side] === memberId ? share.mablagh : 0), 0);
  const total = expense.mablagh;
  if (!(total > 0)) return 1;
  const isPayer = debts.every(({ fromDongMemberId }) => fromDongMemberId === memberId);
  return Math.min((isPayer ? total - sumOf('fromDongMemberId') : sumOf('toDongMemberId')) / total, 1);
}

/** The open shares that one of the two owes the other. */
export const openBetween = ({ items }: Pick<DongExpense, 'items'>, one: string, other: string): readonly DongShare[] =>
  debtsIn({ items }).filter(
    (share) =>
      isOpen(share) && [one, other].includes(share.fromDongMemberId) && [one, other].includes(share.toDongMemberId),
  );

/** What `other` owes `own` on the whole, when both set off what they paid for each other; below 0 the other way round. */
export const balanceBetween = (expenses: readonly Pick<DongExpense, 'items'>[], own: string, other: string): number =>
  expenses
    .flatMap((expense) => openBetween(expense, own, other))
    .reduce((sum, share) => sum + (share.fromDongMemberId === own ? 1 : -1) * remainingOf(share), 0);
