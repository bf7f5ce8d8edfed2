// The suggestions of the server, page by page.
import { atom } from 'jotai';
import { insightsProvider } from '#core/live/insights.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { type ApiError, apiClientProvider, guardApiCall, post } from '#core/network/index.ts';
import { now, onlineChanged } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { trackEvent } from '#core/telemetry/index.ts';
import { type FeedEntry, readPage, readSuggestion } from '../logic/suggestion.ts';

interface Feed {
  /** Undefined before the first answer. */
  readonly entries: readonly FeedEntry[] | undefined;
  readonly nextCursor: string | null;
  readonly isLoading: boolean;
  readonly error: ApiError | undefined;
}

const feed = atom<Feed>({ entries: undefined, nextCursor: null, isLoading: false, error: undefined });
export const feedProvider = atom((get) => get(feed));

const path = '/assistant/suggestions';
const pageSize = 20;

/** A refresh makes every older request worthless. */
let latest = 0;

async function load(cursor: string | null): Promise<boolean> {
  const store = appStore();
  const request = ++latest;
  store.set(feed, (held) => ({ ...held, isLoading: true, error: undefined }));
  const query = { limit: pageSize, ...(cursor && { cursor }) };
  const page = await guardApiCall(readPage, () => store.get(apiClientProvider).get(path, query));
  if (request !== latest) return true;
  store.set(feed, (held) => {
    if (!page.ok) return { ...held, isLoading: false, error: page.error };
    const before = cursor ? (held.entries ?? []) : [];
    return { ...page.value, entries: [...before, ...page.value.items], isLoading: false, error: undefined };
  });
  return page.ok;
}

export const refreshFeed = () => load(null);

/** Goes on where reading failed. */
export const retryFeed = () => (appStore().get(feed).entries ? loadMore() : refreshFeed());

const strangeCards = () => appStore().get(insightsProvider).value?.report?.transfers.length;

/**
 * What could not be read without a network comes with it, and whoever said whose a card is has one suggestion less. Until
 * the returned function is called.
 */
export function openFeed(): () => void {
  void refreshFeed();
  let known = strangeCards();
  const closers = [
    onlineChanged.listen((online) => {
      if (online && appStore().get(feed).error) void retryFeed();
    }),
    appStore().sub(insightsProvider, () => {
      const count = strangeCards();
      if (known !== undefined && count !== known) void refreshFeed();
      known = count;
    }),
  ];
  return () => {
    for (const close of closers) close();
  };
}

export async function loadMore() {
  const { isLoading, nextCursor } = appStore().get(feed);
  if (!isLoading && nextCursor) await load(nextCursor);
}

export interface Looked {
  readonly at: number;
  /** By their refs, what matters most first. */
  readonly found: readonly string[];
}

const looked = atom<Looked | null>(null);

/** What the server found when it was last asked to look; null before that. */
export const lookedProvider = atom((get) => get(looked));

/** Lets the server look once more. */
export async function askForSuggestions() {
  const answer = await post((sent) => {
    const { actions, checkedAt } = docOf(sent);
    return { actions: listOf(actions, readSuggestion), at: Date.parse(textOf(checkedAt)) || now() };
  }, `${path}/now`);
  if (!answer.ok) return answer;
  const found = answer.value.actions.filter(({ surface }) => surface === 'now');
  trackEvent('capability_asked', { id: 'suggestions_pulled', count: found.length, nothing: found.length === 0 });
  for (const { id, ref, kind } of found) trackEvent('action_shown', { id, ref, klass: kind, surface: 'pull' });
  await refreshFeed();
  appStore().set(looked, { at: answer.value.at, found: found.map(({ ref }) => ref) });
  return answer;
}
