// On a phone that holds nothing yet the newest transactions come first: reading all of them begins with the oldest.
import { atom } from 'jotai';
import { docOf } from '#core/model/json.ts';
import { resourceApi } from '#core/network/index.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { collections, syncStatusProvider, takeServerRecords, whenRead } from '#core/storage/index.ts';

const newest = { sort: '-tarikh', limit: 45 };

/** Without its category an expense would look like a transfer. */
const firstCategoriesProvider = atom((get) => {
  const categories = get(collections['transaction-category'].listProvider);
  return categories?.length ? categories : undefined;
});

async function fetchNewest(store: AppStore) {
  const wasSynced = () => store.get(syncStatusProvider).lastSynced !== undefined;
  const held = await whenRead(collections.transaction.listProvider);
  if (held.length > 0 || wasSynced()) return;
  const answer = await resourceApi('transaction', docOf).fetchAll(newest);
  await whenRead(firstCategoriesProvider);
  // What the synchronisation has read meanwhile is newer.
  if (answer.ok && !wasSynced()) await takeServerRecords('transaction', answer.value);
}

/** Without an answer they come with all the others. */
export const fetchNewestFirst = (store: AppStore): undefined => void fetchNewest(store).catch(() => {});
