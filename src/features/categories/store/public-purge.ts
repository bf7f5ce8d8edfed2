// Early versions kept the categories that are offered to everybody on the phone. They are taken off it once.
import { appStore } from '#core/state/app-store.ts';
import { booleans, prefAtom } from '#core/state/preferences.ts';
import { collections, forgetRecords, whenRead } from '#core/storage/index.ts';

const isPurgedProvider = prefAtom('category.publicPurge.v1', booleans, false);

export async function purgePublicCategories() {
  const store = appStore();
  if (store.get(isPurgedProvider)) return;
  const categories = await whenRead(collections['transaction-category'].listProvider);
  const offered = categories.filter(({ isPublic }) => isPublic).map(({ id }) => id);
  await forgetRecords('transaction-category', offered);
  store.set(isPurgedProvider, true);
}
