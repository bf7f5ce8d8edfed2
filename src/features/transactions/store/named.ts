// What the bank calls a transfer is the rent, a cheque or what a cousin had lent: the record to which a transaction turns out
// to belong knows it better. What a person filed or named stays.
import { isUnfiled } from '#core/model/advice/meaning.ts';
import { lateEdit } from '#core/model/edits.ts';
import { equal } from '#core/model/equal.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { isToldByBank } from '#core/model/told-by-bank.ts';
import { appStore } from '#core/state/app-store.ts';
import { collections } from '#core/storage/index.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';

type Name = Partial<Pick<Transaction, 'categoryId' | 'description'>>;

export function namedBy({ categoryId, description }: Name, transaction: Transaction): Transaction {
  const isFiled = !isUnfiled(transaction.categoryId, appStore().get(categoriesByIdProvider));
  return {
    ...transaction,
    categoryId: isFiled ? transaction.categoryId : (categoryId ?? transaction.categoryId),
    description: (isToldByBank(transaction) && description?.trim()) || transaction.description,
  };
}

/** Completes with the way to undo it. */
export async function nameTransaction(name: Name, transaction: Transaction): Promise<() => Promise<void>> {
  const named = namedBy(name, transaction);
  if (!equal(named, transaction)) await collections.transaction.save(named);
  return async () => {
    const held = await collections.transaction.find(transaction.id);
    if (held) await collections.transaction.save(lateEdit(Transaction, transaction, named, held));
  };
}
