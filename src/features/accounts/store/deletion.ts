// Deleting accounts, and counting what keeps one from being deleted.
import type { Atom } from 'jotai';
import type { Doc } from '#core/model/record.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { deleteWithUndo, pendingDeletionIdsProvider } from '#core/ui/undo.tsx';
import { type AccountUsers, accountUsers, countReferences } from '../logic/account-users.ts';

export interface AccountUse {
  readonly users: AccountUsers;
  readonly count: number;
}

/** What refers to the account, without the kinds that do not. */
export async function findAccountUses(accountId: string): Promise<readonly AccountUse[]> {
  const uses = await Promise.all(
    accountUsers.map(async (users) => {
      const records = await allOf(collections[users.kind].listProvider);
      return { users, count: countReferences(records, users.keys, accountId) };
    }),
  );
  return uses.filter(({ count }) => count > 0);
}

/** Waits for a list that is still being read. What is on its way out counts no more. */
async function allOf(list: Atom<readonly Doc[] | undefined>): Promise<readonly Doc[]> {
  const store = appStore();
  const records = await new Promise<readonly Doc[]>((resolve) => {
    const take = () => {
      const read = store.get(list);
      if (read) resolve(read);
      return read !== undefined;
    };
    if (take()) return;
    const stop = store.sub(list, () => take() && stop());
  });
  const deleted = store.get(pendingDeletionIdsProvider);
  return records.filter(({ id }) => !deleted.has(String(id)));
}

export const deleteAccount = (id: string) =>
  deleteWithUndo({
    ids: [id],
    kind: 'hesab-banki',
    message: tr('حساب حذف شد', 'Account deleted', 'تم حذف الحساب'),
    commit: () => collections['hesab-banki'].remove(id),
  });
