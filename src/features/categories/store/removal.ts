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

async function removalOf(id: string, replacementId: string | null): Promise<readonly JointChange[]> {
  const categories = await whenRead(collections['transaction-category'].listProvider);
  const has = (categoryId: string) => categories.some((category) => category.id === categoryId);
  // It was deleted on another device meanwhile.
  if (!has(id)) return [];
  if (replacementId && !has(replacementId)) throw new Error('the replacement is gone');

  const transactions = await filedUnder(id, 'transaction');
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

/** Without a replacement the category's transactions go with it. All of it happens, or nothing. */
export async function removeCategory(id: string, replacementId: string | null) {
  try {
    await changeTogether(...(await removalOf(id, replacementId)));
  } catch (cause) {
    throw new CategoryStaysError(undefined, { cause });
  }
}

/** Gives how many transactions are filed under a category; undefined until this device has read them all once. */
export const transactionCountProvider = atom((get) => {
  const transactions = get(collections.transaction.listProvider);
  if (!transactions || !get(bootstrappedProvider)) return () => undefined;
  return (id: string) => transactions.filter(({ categoryId }) => categoryId === id).length;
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

export function deleteCategory({ id, name }: TransactionCategory, replacementId: string | null, isEmpty: boolean) {
  const deletion = laterDeletion(['remove', 'transaction-category', [id], replacementId]);
  deleteWithUndo({
    ids: [id],
    message: tr(`دسته «${name}» حذف شد`, `Category "${name}" deleted`, `تم حذف الفئة «${name}»`),
    detail: isEmpty ? undefined : whatHappens(replacementId),
    commit: categoryDeletion(deletion, id, replacementId),
  });
}

/** What is filed under the category by then goes with it, also when the app was closed meanwhile. */
export const categoryDeletion = (deletion: LaterDeletion, id: string, replacementId: string | null): LaterDeletion => ({
  ...deletion,
  async carryOut() {
    await removeCategory(id, replacementId).finally(deletion.takeBack);
  },
});
