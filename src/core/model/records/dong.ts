// A group of people who split bills: its members, what one of them paid for the others, and what they paid back. The server
// keeps them, since they belong to all members. Every amount is in whole rials.
import { DongMemberStatus } from '../enums.ts';
import { anyTextOrNull, lenient, lenientTextOr, time } from '../lenient-fields.ts';
import { readAmount } from '../money.ts';
import { byServer, flag, id, many, record, text, textOr } from '../record.ts';

export const Dong = record('Dong', { id, title: textOr(''), inviteCode: byServer(text), createdById: byServer(text) });
export type Dong = ReturnType<typeof Dong.read>;

const rials = lenient(readAmount);
const anyId = lenientTextOr('');

export const DongMember = record('DongMember', {
  id: anyId,
  dongId: anyId,
  displayName: textOr(''),
  /** Absent while nobody has signed up with the number. */
  userId: anyTextOrNull,
  mobile: text,
  status: lenient((value) => DongMemberStatus.find((status) => status === value) ?? 'accepted'),
  /** The one who manages the group. */
  isOwner: flag(),
  /** False for who was taken out and still has shares. */
  isActive: flag(true),
  /** What the member owes in the group. */
  bedehkarMablagh: rials,
  /** What the member is owed. */
  bestankarMablagh: rials,
});
export type DongMember = ReturnType<typeof DongMember.read>;

export const DongPayment = record('DongPayment', {
  mablagh: rials,
  payDate: time,
  createdAt: time,
  paidByDongMemberId: anyTextOrNull,
});
export type DongPayment = ReturnType<typeof DongPayment.read>;

/** What one member owes another for an expense. */
export const DongShare = record('DongShare', {
  id: anyId,
  mablagh: rials,
  /** Who paid the expense and is owed the share. */
  fromDongMemberId: anyId,
  toDongMemberId: anyId,
  mablaghPardakhtShode: rials,
  payments: many(() => DongPayment),
});
export type DongShare = ReturnType<typeof DongShare.read>;

/** What the payer kept for himself is the rest of the whole, and no share. */
export const DongExpense = record('DongExpense', {
  id: anyId,
  dongId: anyId,
  title: textOr(''),
  mablagh: rials,
  createdAt: time,
  createdById: text,
  items: many(() => DongShare),
});
export type DongExpense = ReturnType<typeof DongExpense.read>;

const DongBalance = record('DongBalance', { dongId: anyId, net: rials });

/** How somebody stands in all groups together: above 0 for who is owed more than they owe. */
export const DongSummary = record('DongSummary', {
  totalBedehkarMablagh: rials,
  totalBestankarMablagh: rials,
  net: rials,
  groups: many(() => DongBalance),
});
export type DongSummary = ReturnType<typeof DongSummary.read>;
