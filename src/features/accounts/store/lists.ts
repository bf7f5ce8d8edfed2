// The household's accounts as all screens read them.
import { atom } from 'jotai';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { collections } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';

const noAccounts: readonly HesabBanki[] = [];

export const bankAccountsProvider = atom(
  (get): readonly HesabBanki[] => get(collections['hesab-banki'].listProvider) ?? noAccounts,
);

export const bankAccountsByIdProvider = atom(
  (get): ReadonlyMap<string, HesabBanki> => new Map(get(bankAccountsProvider).map((account) => [account.id, account])),
);

/** Without those whose deletion waits for its undo. */
export const visibleAccountsProvider = atom((get) => {
  const deleted = get(pendingDeletionIdsProvider);
  return get(bankAccountsProvider).filter(({ id }) => !deleted.has(id));
});

/** Nobody has to choose where there is one account. */
export const onlyAccountIdProvider = atom((get): string | null => {
  const [account, ...others] = get(visibleAccountsProvider);
  return account && others.length === 0 ? account.id : null;
});
