/*
 * Feeds fetchPage four shapes of list answer through a stubbed fetch, and checks that each becomes
 * a proper page and that page and limit join the caller's query in the address.
 */
import { expect, test, vi } from 'vitest';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { override, startAppStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, buildEnvironment } from '#core/state/environment.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { resourceApi } from './resource-api.ts';
import { TokenStore, tokenStoreProvider } from './token-store.ts';

// Pages are two long, so a total of 9 gives 4.5, rounded up to 5 pages. Without a total the items
// that came are counted, and the 0 pages that follow from it are raised to 1.
test.each([
  ['its own count of pages', { data: ['a'], total: 9, lastPage: 5 }, { items: ['a'], total: 9, lastPage: 5 }],
  ['a total, as a text', { items: ['a', 'b'], total: '9' }, { items: ['a', 'b'], total: 9, lastPage: 5 }],
  ['everything at once', ['a', 'b', 'c'], { items: ['a', 'b', 'c'], total: 3, lastPage: 1 }],
  ['nothing that makes sense', 'none', { items: [], total: 0, lastPage: 1 }],
])('a page of two from a server that sends %s', async (_what, data, page) => {
  startAppStore([
    override(appEnvironmentProvider, buildEnvironment('http://varnu.test')),
    override(kvStoreProvider, loadKeyValueStore({ length: 0 } as Storage)),
    override(tokenStoreProvider, new TokenStore({ read: async () => undefined, write: async () => {} })),
  ]);
  const fetch = vi.fn(async (_url: string) => Response.json({ data }));
  vi.stubGlobal('fetch', fetch);
  const answer = await resourceApi('notification', String).fetchPage(3, 2, { status: 'open' });
  vi.unstubAllGlobals();
  expect(answer).toEqual({ ok: true, value: page });
  expect(fetch.mock.calls[0]![0]).toMatch(/\/notification\?status=open&page=3&limit=2$/);
});
