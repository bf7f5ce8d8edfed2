// Puts transactions under another category, which may be made for them, and back again.
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { collections, whenRead } from '#core/storage/index.ts';

/**
 * @param to the id of a category, or one that is new
 * @returns the way back. When it fails, nothing was changed.
 */
export async function refileTransactions(
  ids: ReadonlySet<string>,
  to: string | TransactionCategory,
): Promise<() => Promise<void>> {
  const { transaction: transactions, 'transaction-category': categories } = collections;
  // As they are by then: what was changed or deleted meanwhile stays so.
  const present = async () => (await whenRead(transactions.listProvider)).filter(({ id }) => ids.has(id));
  const before = new Map((await present()).map(({ id, categoryId }) => [id, categoryId]));
  const created = typeof to === 'string' ? undefined : to;
  const categoryId = typeof to === 'string' ? to : to.id;

  if (created) await categories.create(created);
  try {
    await transactions.save(...(await present()).map((transaction) => ({ ...transaction, categoryId })));
  } catch (error) {
    if (created) await categories.remove(created.id);
    throw error;
  }
  return async () => {
    const moved = (await present()).filter((transaction) => transaction.categoryId === categoryId);
    await transactions.save(
      ...moved.map((transaction) => ({ ...transaction, categoryId: before.get(transaction.id) ?? null })),
    );
    if (created) await categories.remove(created.id);
  };
}
