// Deleting a category: what is filed under it goes to another one, or goes with it.
import { atom } from 'jotai';
import { ExplainedError } from '#core/model/explained-error.ts';
import type { Texts } from '#core/model/language.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { tr } from '#core/state/language.ts';
import {
  bootstrappedProvider,
  changeTogether,
  collections,
  type JointChange,
  type LaterDeletion,
  laterDeletion,
  whenRead,
} from '#core/storage/index.ts';
import { deleteWithUndo } from '#core/ui/messages/undo.tsx';
import { lastPlaceAmong } from '../logic/category-form.ts';
import { childCategoriesOf, topLevelCategoriesOfType } from '../logic/category-tree.ts';

/** What is filed under categories beside the transactions. It outlives its category. */
const filedKinds = ['recurring-transaction', 'chek', 'talab', 'talab-pardakht'] as const;

interface Filed {
  readonly id: string;
  readonly categoryId: string | null;
}

async function filedUnder(id: string, kind: 'transaction' | (typeof filedKinds)[number]): Promise<readonly Filed[]> {
  const records = await whenRead<Filed>(collections[kind].listProvider);
  return records.filter(({ categoryId }) => categoryId === id);
}

const refiled = (records: readonly Filed[], categoryId: string | null) =>
  records.map((record) => ({ ...record, categoryId }));

type Ids = readonly string[];

async function removalOf(id: string, replacementId: string | null, seen?: Ids): Promise<readonly JointChange[]> {
  const categories = await whenRead(collections['transaction-category'].listProvider);
  const has = (categoryId: string) => categories.some((category) => category.id === categoryId);
  // It was deleted on another device meanwhile.
  if (!has(id)) return [];
  if (replacementId && !has(replacementId)) throw new Error('the replacement is gone');

  const known = seen && new Set(seen);
  const transactions = (await filedUnder(id, 'transaction')).filter(
    (transaction) => known?.has(transaction.id) ?? true,
  );
  const others = await Promise.all(
    filedKinds.map(
      async (kind): Promise<JointChange> => ['save', kind, refiled(await filedUnder(id, kind), replacementId)],
    ),
  );
  const children = childCategoriesOf(categories, id);
  const last = lastPlaceAmong(topLevelCategoriesOfType(categories, children[0]?.type ?? ''));
  const raised = children.map((child, index) => ({ ...child, parentId: null, sortOrder: last + index }));
  return [
    replacementId
      ? ['save', 'transaction', refiled(transactions, replacementId)]
      : ['remove', 'transaction', transactions.map((transaction) => transaction.id)],
    ...others,
    ['save', 'transaction-category', raised],
    ['remove', 'transaction-category', [id], replacementId],
  ];
}

class CategoryStaysError extends ExplainedError {
  explain(t: Texts) {
    return t('حذف دسته ناموفق بود', 'Failed to delete category', 'فشل حذف الفئة');
  }
}

/**
 * Without a replacement the category's transactions go with it. All of it happens, or nothing.
 * @param seen the transactions that were in it when the person decided, if that was earlier; the server finds others a place
 */
export async function removeCategory(id: string, replacementId: string | null, seen?: Ids) {
  try {
    await changeTogether(...(await removalOf(id, replacementId, seen)));
  } catch (cause) {
    throw new CategoryStaysError(undefined, { cause });
  }
}

/** Gives the ids of what is filed under a category; undefined until this device has read all transactions once. */
export const filedTransactionsProvider = atom((get): ((categoryId: string) => Ids | undefined) => {
  const transactions = get(collections.transaction.listProvider);
  if (!transactions || !get(bootstrappedProvider)) return () => undefined;
  return (id) => transactions.filter(({ categoryId }) => categoryId === id).map((transaction) => transaction.id);
});

const whatHappens = (replacementId: string | null) =>
  replacementId
    ? tr(
        'تراکنش‌ها به دسته‌ی دیگر منتقل می‌شوند',
        'Transactions will be moved to another category',
        'ستُنقل المعاملات إلى فئة أخرى',
      )
    : tr(
        'تراکنش‌های این دسته هم حذف می‌شوند و موجودیِ حساب‌ها تغییر می‌کند',
        'This category’s transactions will also be deleted, and account balances change',
        'ستُحذف معاملات هذه الفئة أيضًا وتتغير أرصدة الحسابات',
      );

/** @param filed the transactions that the person saw in it, when all are known */
export function deleteCategory({ id, name }: TransactionCategory, replacementId: string | null, filed?: Ids) {
  const seen = replacementId ? undefined : filed;
  const deletion = laterDeletion(
    ['remove', 'transaction-category', [id], replacementId],
    ...(seen ? [['remove', 'transaction', seen, null, {}] as const] : []),
  );
  deleteWithUndo({
    ids: [id],
    message: tr(`دسته «${name}» حذف شد`, `Category “${name}” deleted`, `تم حذف الفئة «${name}»`),
    detail: filed?.length === 0 ? undefined : whatHappens(replacementId),
    commit: categoryDeletion(deletion, id, replacementId, seen),
  });
}

/** Also after the app was closed meanwhile, only what the person saw in the category goes with it. */
export const categoryDeletion = (
  deletion: LaterDeletion,
  id: string,
  replacementId: string | null,
  seen?: Ids,
): LaterDeletion => ({
  ...deletion,
  async carryOut() {
    await removeCategory(id, replacementId, seen).finally(deletion.takeBack);
  },
});
