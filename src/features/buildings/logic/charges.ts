// What somebody owes or paid in buildings, and what is to be charged.
import { equal } from '#core/model/equal.ts';
import { type When, yearMonthOf } from '#core/model/jalali.ts';
import type { OwnCharge, RecurringCharge, ShareStatus } from '#core/model/records/building.ts';

export const sumOfCharges = (charges: readonly Pick<OwnCharge, 'mablagh'>[]): number =>
  charges.reduce((sum, { mablagh }) => sum + mablagh, 0);

const ranks: Readonly<Record<ShareStatus, number>> = { pending: 0, waiting_confirmation: 1, paid: 2 };

const timeOf = ({ transaction }: OwnCharge) => Date.parse(transaction?.tarikh ?? '') || 0;

/** What is to be paid first, each kind with the newest first. */
export const byUrgency = (charges: readonly OwnCharge[]): readonly OwnCharge[] =>
  charges.toSorted((a, b) => ranks[a.status] - ranks[b.status] || timeOf(b) - timeOf(a));

/** Whether it was issued in the month of that day. */
export const isIssuedIn = ({ lastIssuedAt }: RecurringCharge, day: When): boolean =>
  lastIssuedAt !== null && equal(yearMonthOf(lastIssuedAt), yearMonthOf(day));
