// Money that came back: neither it nor what it takes back was spent or earned.
import { atom } from 'jotai';
import { isUnfiled } from '#core/model/advice/meaning.ts';
import { dayMs } from '#core/model/day-number.ts';
import { nilId } from '#core/model/ids.ts';
import { rialsOf } from '#core/model/money.ts';
import { entriesBetween, momentOf } from '#core/model/newest-first.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { Ledger } from '#core/model/statement/ledger.ts';
import { isToldByBank } from '#core/model/told-by-bank.ts';
import { now } from '#core/platform/phone.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { hiddenQuestionsProvider } from '#core/state/hidden-questions.ts';
import { collections } from '#core/storage/index.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { changeTransactions } from './change-transactions.ts';

export interface Return {
  readonly back: Transaction;
  readonly former: Transaction;
}

const linked = ({ back, former }: Return): readonly Transaction[] => [
  { ...back, refundOfId: former.id, includeInReport: false },
  { ...former, includeInReport: false },
];

/** Completes with the way to undo it. */
export async function linkReturn(store: AppStore, found: Return): Promise<() => Promise<void>> {
  await changeTransactions(store, { saved: linked(found) });
  return () => changeTransactions(store, { saved: [{ ...found.back, refundOfId: '' }, found.former] });
}

/** The bank says that it takes something back. Who changes the link has the last word. */
export async function linkToldReturns(store: AppStore, { books, holders }: Ledger): Promise<void> {
  const transactions = new Map(store.get(collections.transaction.listProvider)?.map((one) => [one.id, one]));
  const find = (line: string | undefined) => transactions.get(holders.get(line ?? '') ?? '');
  const saved = books.lines.flatMap(({ id, takesBackId }) => {
    const [back, former] = [find(id), find(takesBackId)];
    // Empty where a person took the link away.
    const isLinked = ['', nilId].includes(back?.refundOfId ?? 'none') || transactions.has(back?.refundOfId ?? '');
    return back && former && back !== former && !isLinked ? linked({ back, former }) : [];
  });
  await changeTransactions(store, { saved });
}

const asked = 14 * dayMs;
const longestWait = 7 * dayMs;
/** In rials. Round sums come and go for many reasons. */
const round = 500_000;

export const returnQuestion = ({ id }: Transaction): string => `bank.return.${id}`;

/** Without a word the bank brought the very odd sum that it had taken some days before. */
export const likelyReturnsProvider = atom((get): readonly Return[] => {
  const [categories, isHidden, moment] = [get(categoriesByIdProvider), get(hiddenQuestionsProvider), now()];
  const all = get(collections.transaction.listProvider) ?? [];
  const told = entriesBetween(all, moment - asked - longestWait, moment + dayMs).filter(
    (one) => isToldByBank(one) && one.refundOfId === null && one.includeInReport,
  );
  return told.flatMap((back) => {
    const rials = rialsOf(back) ?? 0;
    const isOpen = back.transactionType === 'daramad' && isUnfiled(back.categoryId, categories);
    if (!isOpen || rials % round === 0 || isHidden(returnQuestion(back))) return [];
    const former = told.find(
      (one) =>
        one.transactionType === 'hazine' &&
        one.hesabBankiId === back.hesabBankiId &&
        rialsOf(one) === rials &&
        momentOf(one) < momentOf(back) &&
        momentOf(back) - momentOf(one) <= longestWait,
    );
    return former ? [{ back, former }] : [];
  });
});
