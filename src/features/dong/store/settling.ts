// How the person stands with each single member, and the money that came in when somebody paid them back.
import { atom } from 'jotai';
import { dayMs } from '#core/model/day-number.ts';
import { balanceBetween, balanceOf } from '#core/model/dong/standing.ts';
import { isHomeCurrency, wholeRials } from '#core/model/money.ts';
import type { DongMember } from '#core/model/records/dong.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { perKey } from '#core/state/per-key.ts';
import { collections } from '#core/storage/index.ts';
import { expensesOf, membersOf, ownMemberOf } from './groups.ts';

export interface PairBalance {
  readonly member: DongMember;
  /** Above 0: the member owes the person, in rials. */
  readonly net: number;
}

/** Those with whom something is open, the largest first. */
export const openPairsOf = perKey((groupId) =>
  atom((get): readonly PairBalance[] => {
    const own = get(ownMemberOf(groupId));
    const { value: expenses } = get(expensesOf(groupId));
    if (!own || !expenses) return [];
    return (get(membersOf(groupId)) ?? [])
      .filter(({ id }) => id !== own.id)
      .map((member) => ({ member, net: balanceBetween(expenses, own.id, member.id) }))
      .filter(({ net }) => net !== 0)
      .sort((a, b) => b.net - a.net);
  }),
);

/**
 * By member, above 0 for who is owed more: the person stands so with the group, and each of the others with the person, so
 * that their figures make up the own one. Who belongs to nobody there sees how all stand with the group.
 */
export const balancesIn = perKey((groupId) =>
  atom((get): ReadonlyMap<string, number> => {
    const own = get(ownMemberOf(groupId));
    const members = get(membersOf(groupId)) ?? [];
    const isKnown = get(expensesOf(groupId)).value !== undefined;
    const nets = new Map(get(openPairsOf(groupId)).map(({ member, net }) => [member.id, net]));
    return new Map(
      members
        .filter(({ id }) => isKnown || !own || id === own.id)
        .map((member) => [member.id, !own || member.id === own.id ? balanceOf(member) : -(nets.get(member.id) ?? 0)]),
    );
  }),
);

/** Who was paid back may say so weeks later, and who paid does it at once. */
const longestWaits = { daramad: 60 * dayMs, hazine: 3 * dayMs };

/** What was booked of just that amount: most likely it is what was paid back. */
export function bookedAs(type: keyof typeof longestWaits, rials: number): Transaction | undefined {
  const since = now() - longestWaits[type];
  return appStore()
    .get(collections.transaction.listProvider)
    ?.find(
      ({ transactionType, includeInReport, recurringTransactionId, mablagh, currencyId, tarikh }) =>
        transactionType === type &&
        includeInReport &&
        !recurringTransactionId &&
        Date.parse(tarikh ?? '') > since &&
        (!currencyId || isHomeCurrency(currencyId)) &&
        wholeRials(mablagh, currencyId) === rials,
    );
}

/** Money that came back was never earned: it stays on its account and out of what reports call income. */
export const setAsideIncome = (income: Transaction) =>
  collections.transaction.save({ ...income, includeInReport: false });
