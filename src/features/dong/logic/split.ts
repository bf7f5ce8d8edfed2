// Who paid an expense, who takes part in it and how it is divided, while somebody enters it.
import { type Shares, splitEqually } from '#core/model/dong/shares.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import type { DongExpense, DongMember } from '#core/model/records/dong.ts';

export interface Split {
  readonly payerId: string;
  /** Those who take part, in the order of the group; the payer is always one of them. */
  readonly memberIds: readonly string[];
  /** What each bears, as it was typed. Null: all bear the same. */
  readonly texts: Readonly<Record<string, string>> | null;
}

type Members = readonly Pick<DongMember, 'id'>[];

const inOrder = (members: Members, chosen: ReadonlySet<string>) =>
  members.map(({ id }) => id).filter((id) => chosen.has(id));

export const splitAmongAll = (members: Members, payerId: string): Split => ({
  payerId,
  memberIds: members.map(({ id }) => id),
  texts: null,
});

const textsOf = (shares: Shares) => Object.fromEntries([...shares].map(([id, share]) => [id, amountText(share)]));

/** The fields of a split by hand, filled so that they make up the whole. */
export const splitByHand = (split: Split, total: number): Split => ({
  ...split,
  texts: textsOf(splitEqually(split.memberIds, total)),
});

/** Shares of which nobody changed any follow the total. */
export function withTotal(split: Split, before: number, after: number): Split {
  if (!split.texts) return split;
  const [held, equal] = [sharesOf(split, before), splitEqually(split.memberIds, before)];
  return split.memberIds.every((id) => held.get(id) === equal.get(id)) ? splitByHand(split, after) : split;
}

/** What was typed for the old company says nothing about the new one. */
const withMembers = (split: Split, memberIds: readonly string[], total: number): Split =>
  split.texts ? splitByHand({ ...split, memberIds }, total) : { ...split, memberIds };

export function withPayer(split: Split, payerId: string, members: Members, total: number): Split {
  const paid = { ...split, payerId };
  if (split.memberIds.includes(payerId)) return paid;
  return withMembers(paid, inOrder(members, new Set([...split.memberIds, payerId])), total);
}

/** Takes the member in or out; the payer stays. */
export function withMemberToggled(split: Split, id: string, members: Members, total: number): Split {
  if (id === split.payerId) return split;
  const chosen = new Set(split.memberIds);
  if (!chosen.delete(id)) chosen.add(id);
  return withMembers(split, inOrder(members, chosen), total);
}

export const sharesOf = ({ memberIds, texts }: Split, total: number): Shares =>
  texts ? new Map(memberIds.map((id) => [id, readAmount(texts[id])])) : splitEqually(memberIds, total);

/** How a recorded expense was divided. What the payer bears is what the others do not. */
export function splitOfExpense({ mablagh, items }: DongExpense, members: Members): Split {
  const payerId = items[0]?.fromDongMemberId ?? members[0]!.id;
  const owed = items.reduce((sum, share) => sum + share.mablagh, 0);
  const shares = new Map([[payerId, Math.max(mablagh - owed, 0)]]);
  for (const share of items) shares.set(share.toDongMemberId, (shares.get(share.toDongMemberId) ?? 0) + share.mablagh);
  return { payerId, memberIds: inOrder(members, new Set(shares.keys())), texts: textsOf(shares) };
}
