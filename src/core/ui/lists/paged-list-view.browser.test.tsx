/*
 * Checks in a real browser that a paged list which failed offline loads by itself once the network
 * is back.
 */
import { afterEach, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { phone } from '#core/platform/phone.ts';
import { showForTest } from '../testing.tsx';
import type { PageFetcher } from './paged-list.ts';
import { PagedListView, usePagedList } from './paged-list-view.tsx';

// The `phone` is shared, so a test that fails while offline must not leave it so.
afterEach(() => phone.setOnline(true));

/**
 * Reads `phone.online` at each call, so the second attempt can succeed.
 */
const fetchNames: PageFetcher<string> = async () =>
  phone.online
    ? { ok: true, value: { items: ['Bread'], total: 1, lastPage: 1 } }
    : { ok: false, error: { kind: 'network' } };

function Names() {
  const list = usePagedList(fetchNames);
  return <PagedListView controller={list} emptyView="Nothing" itemBuilder={(name) => name} />;
}

// The failure has to be on screen before the network returns: `usePagedList` only reloads if an
// error is already recorded.
test('a list that could not be read comes with the network', async () => {
  phone.setOnline(false);
  showForTest(<Names />, 'en');
  await expect.element(page.getByText('No local data found')).toBeVisible();
  phone.setOnline(true);
  await expect.element(page.getByText('Bread')).toBeVisible();
});
