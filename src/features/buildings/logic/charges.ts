// What somebody owes or paid in buildings.
import type { OwnCharge, ShareStatus } from '#core/model/records/building.ts';

export const sumOfCharges = (charges: readonly Pick<OwnCharge, 'mablagh'>[]): number =>
  charges.reduce((sum, { mablagh }) => sum + mablagh, 0);

const ranks: Readonly<Record<ShareStatus, number>> = { pending: 0, waiting_confirmation: 1, paid: 2 };

const timeOf = ({ transaction }: OwnCharge) => Date.parse(transaction?.tarikh ?? '') || 0;

/** What is to be paid first, each kind with the newest first. */
export const byUrgency = (charges: readonly OwnCharge[]): readonly OwnCharge[] =>
  charges.toSorted((a, b) => ranks[a.status] - ranks[b.status] || timeOf(b) - timeOf(a));
