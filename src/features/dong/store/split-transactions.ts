// Makes an expense of a group out of recorded transactions.
import { atom } from 'jotai';
import { ApiException } from '#core/model/api-error.ts';
import { isActiveMember } from '#core/model/dong/members.ts';
import { ExplainedError } from '#core/model/explained-error.ts';
import { newId } from '#core/model/ids.ts';
import type { Texts } from '#core/model/language.ts';
import { rialsOf } from '#core/model/money.ts';
import type { DongExpense } from '#core/model/records/dong.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { roundAway } from '#core/model/round.ts';
import { words } from '#core/model/words.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { isOnline } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { perKey } from '#core/state/per-key.ts';
import { collections, requestSync, syncFresh } from '#core/storage/index.ts';
import { type Split, sharesOf, splitAmongAll } from '../logic/split.ts';
import { addExpense } from './changes.ts';
import { expensesOf, groupsProvider, membersOf, ownMemberOf } from './groups.ts';

/** Those who share a new expense of the group. */
export const sharersOf = perKey((groupId) => atom((get) => (get(membersOf(groupId)) ?? []).filter(isActiveMember)));

/** Where the person can add expenses. */
export const ownGroupsProvider = atom((get) =>
  (get(groupsProvider).value ?? []).filter(({ id }) => {
    const own = get(ownMemberOf(id));
    return own?.status === 'accepted' && own.isActive;
  }),
);

/** Where there is somebody to share with. */
export const sharingGroupsProvider = atom((get) =>
  get(ownGroupsProvider).filter(({ id }) => get(sharersOf(id)).length >= 2),
);

class UnknownWorth extends ExplainedError {
  explain = (t: Texts) =>
    t(
      'نرخِ این ارز را نداریم؛ نمی‌شود تقسیمش کرد.',
      'There is no exchange rate for this currency, so it can’t be split.',
      'لا يوجد سعر صرف لهذه العملة، فلا يمكن تقسيمها.',
    );
}

/** Groups count in whole rials. Throws where nobody knows what a foreign amount is worth. */
export function worthOf(transactions: readonly Transaction[]): number {
  const rates = appStore().get(currencyRatesProvider);
  const worth = transactions.reduce((sum, transaction) => {
    const rials = rialsOf(transaction, rates);
    if (rials === null) throw new UnknownWorth();
    return sum + rials;
  }, 0);
  return roundAway(worth);
}

const titleOf = (transactions: readonly Transaction[]) =>
  transactions.length === 1
    ? transactions[0]!.description?.trim() || tr(...words.expense)
    : tr(`${transactions.length} تراکنش`, `${transactions.length} transactions`, `${transactions.length} معاملات`);

export async function shareTransactions(groupId: string, transactions: readonly Transaction[], split: Split) {
  const total = worthOf(transactions);
  if (!isOnline()) throw new ApiException({ kind: 'network' });
  // The server can share only what it knows.
  const { pushError } = await syncFresh();
  if (pushError) throw new ApiException(pushError);
  const id = newId();
  const entry = { title: titleOf(transactions), payerId: split.payerId, shares: sharesOf(split, total), total };
  const ids = transactions.map((transaction) => transaction.id);
  try {
    await addExpense(groupId, id, entry, id, ids);
  } finally {
    // Brings the mark that each of them carries now, also when only the answer was lost.
    requestSync({ now: true });
  }
}

interface OutdatedExpense {
  readonly expense: DongExpense;
  /** What was spent by now. */
  readonly total: number;
}

/**
 * The expense that was made from recorded transactions, when the others owe shares of another amount by now.
 * @param becomeOf what becomes of such a transaction; undefined for one that is deleted
 */
export async function findOutdatedExpense(
  expenseId: string,
  becomeOf: (held: Transaction) => Transaction | undefined,
): Promise<OutdatedExpense | undefined> {
  const { get, set } = appStore();
  const groups = get(groupsProvider).value ?? [];
  await Promise.all(groups.map(({ id }) => set(expensesOf(id), 'whenOld')));
  const expense = groups.flatMap(({ id }) => get(expensesOf(id)).value ?? []).find(({ id }) => id === expenseId);
  if (!expense) return;
  const shared = (get(collections.transaction.listProvider) ?? []).filter(
    ({ dongTransactionId }) => dongTransactionId === expenseId,
  );
  const total = worthOf(shared.flatMap((transaction) => becomeOf(transaction) ?? []));
  return total === expense.mablagh ? undefined : { expense, total };
}

/** Among all who are in the group, paid by the person who is signed in. */
export const shareEqually = (groupId: string, transaction: Transaction) => {
  const { get } = appStore();
  return shareTransactions(
    groupId,
    [transaction],
    splitAmongAll(get(sharersOf(groupId)), get(ownMemberOf(groupId))!.id),
  );
};
