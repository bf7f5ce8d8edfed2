// Puts transactions under another category, which may be made for them, and back again.
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { changeTogether, collections, whenRead } from '#core/storage/index.ts';
import { removeCategory } from './removal.ts';

const transactionsNow = () => whenRead(collections.transaction.listProvider);

/** What is left in it when it is taken back goes to its parent. */
export type Subcategory = TransactionCategory & { readonly parentId: string };

/**
 * @param to the id of a category, or one that is new
 * @returns the way back. When it fails, nothing was changed.
 */
export async function refileTransactions(
  ids: ReadonlySet<string>,
  to: string | Subcategory,
): Promise<() => Promise<void>> {
  const created = typeof to === 'string' ? undefined : to;
  const categoryId = typeof to === 'string' ? to : to.id;
  const present = (await transactionsNow()).filter(({ id }) => ids.has(id));
  const before = new Map(present.map((transaction) => [transaction.id, transaction.categoryId]));
  const refiled = present.map((transaction) => ({ ...transaction, categoryId }));
  await changeTogether(['create', 'transaction-category', created ? [created] : []], ['save', 'transaction', refiled]);

  return async () => {
    // As they are by then: what was filed elsewhere or deleted meanwhile stays so.
    const still = (await transactionsNow()).filter(({ id, ...now }) => before.has(id) && now.categoryId === categoryId);
    const returned = still.map((transaction) => ({ ...transaction, categoryId: before.get(transaction.id) ?? null }));
    await collections.transaction.save(...returned);
    if (created) await removeCategory(created.id, created.parentId);
  };
}

/** Puts everything that is in the first category into the second; gives the way back. */
export async function moveTransactions(from: string, to: string): Promise<() => Promise<void>> {
  const inCategory = (await transactionsNow()).filter(({ categoryId }) => categoryId === from);
  return refileTransactions(new Set(inCategory.map(({ id }) => id)), to);
}
