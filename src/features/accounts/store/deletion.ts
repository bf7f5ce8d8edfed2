// Deleting accounts, and counting what keeps one from being deleted.
import type { Doc } from '#core/model/record.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { collections, laterDeletion, whenRead } from '#core/storage/index.ts';
import { deleteWithUndo, pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { type AccountUsers, accountUsers, countReferences } from '../logic/account-users.ts';

export interface AccountUse {
  readonly users: AccountUsers;
  readonly count: number;
}

/** What refers to the account, without the kinds that do not. What is on its way out counts no more. */
export async function findAccountUses(accountId: string): Promise<readonly AccountUse[]> {
  const uses = await Promise.all(
    accountUsers.map(async (users) => {
      const records = await whenRead<Doc>(collections[users.kind].listProvider);
      const deleted = appStore().get(pendingDeletionIdsProvider);
      const kept = records.filter(({ id }) => !deleted.has(String(id)));
      return { users, count: countReferences(kept, users.keys, accountId) };
    }),
  );
  return uses.filter(({ count }) => count > 0);
}

export const deleteAccount = (id: string) =>
  deleteWithUndo({
    ids: [id],
    message: tr('حساب حذف شد', 'Account deleted', 'تم حذف الحساب'),
    commit: laterDeletion(['remove', 'hesab-banki', [id]]),
  });
