// The people with whom the household has debts, cheques and installments.
import { atom } from 'jotai';
import type { Contract } from '#core/model/records/contract.ts';
import { collections } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';

const noContacts: readonly Contract[] = [];

/** Without those whose deletion waits for its undo. */
export const contactsProvider = atom((get): readonly Contract[] => {
  const deleted = get(pendingDeletionIdsProvider);
  const contacts = get(collections.contract.listProvider) ?? noContacts;
  return deleted.size > 0 ? contacts.filter(({ id }) => !deleted.has(id)) : contacts;
});

export const contactsByIdProvider = atom(
  (get): ReadonlyMap<string, Contract> => new Map(get(contactsProvider).map((contact) => [contact.id, contact])),
);
