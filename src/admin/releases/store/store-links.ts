// The app's pages in the stores, to which every release leads.
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { type AppStoreName, type StorePages, usualStorePages } from '#core/model/releases.ts';
import { type Attempt, guardApiCall, post, sendEdit } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { revisionOf } from '../../common/index.ts';

export interface StoreLink {
  readonly store: AppStoreName;
  readonly url: string;
  readonly defaultUrl: string;
  readonly domain: string;
  readonly isCustom: boolean;
}

const path = '/admin/android-version/store-links';

/**
 * Stores that usualStorePages does not know are dropped, and that is what makes the cast to
 * AppStoreName hold. Anything but a literal true counts as not custom.
 */
const readLinks = (answer: unknown): readonly StoreLink[] =>
  listOf(docOf(answer).stores, ({ store, url, defaultUrl, domain, isCustom }) => ({
    store: textOf(store) as AppStoreName,
    url: textOf(url),
    defaultUrl: textOf(defaultUrl),
    domain: textOf(domain),
    isCustom: isCustom === true,
  })).filter(({ store }) => store in usualStorePages);

export const storeLinksProvider = serverSnapshot({
  load: (client) => guardApiCall(readLinks, () => client.get(path)),
  freshFor: 60_000,
  basis: revisionOf('android-version'),
});

/** @param opened the link that the form was opened with; the same object at each try */
export async function saveStoreLink(opened: StoreLink, url: string, attempt: Attempt) {
  const { store } = opened;
  // Both sides of the edit have the store's name as their single key, so a change to one store
  // says nothing of the other.
  const answer = await sendEdit(opened, { [store]: opened.url }, { [store]: url }, (body) =>
    post(readLinks, path, body, attempt),
  );
  // The server answers a save with the list in the same shape as a load, so it goes straight into
  // the provider. After a failure the provider keeps what it had.
  if (answer.ok) void appStore().set(storeLinksProvider, { value: answer.value });
  return answer;
}

/**
 * Links from the server override the usual pages store by store. With no links, as before the
 * first load, the usual pages stand; with a link for myket alone, bazaar keeps its usual one.
 */
export const pagesOf = (links: readonly StoreLink[] = []): StorePages => ({
  ...usualStorePages,
  ...Object.fromEntries(links.map(({ store, url }) => [store, url])),
});
