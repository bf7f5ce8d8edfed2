/*
 * Checks the paged list controller against a fetcher whose promises the tests settle by hand. Each
 * request lands in asked in the order it was made, so a test can hold an answer back, refresh
 * meanwhile and then deliver it late.
 */
import { expect, test } from 'vitest';
import type { PagedPage } from '#core/model/paged-page.ts';
import { PagedListController, type PageResult } from './paged-list.ts';

/** A server whose answers the test gives one by one. */
function answered() {
  // Filled synchronously, as the controller calls its fetcher before it first awaits; an entry
  // exists as soon as refresh returns.
  const asked: { page: number; answer: (result: PageResult<string>) => Promise<void> }[] = [];
  const list = new PagedListController<string>(
    (page) =>
      new Promise((resolve) => {
        // The timer lets the controller's pending promise callbacks run first, so its state is
        // settled once answer has been awaited.
        const answer = async (result: PageResult<string>) => {
          resolve(result);
          await new Promise((done) => setTimeout(done));
        };
        asked.push({ page, answer });
      }),
    2,
  );
  return { list, asked };
}

/**
 * By default claims nine pages, so with a page size of 2 only a short page can end the list early.
 */
const page = (items: string[], lastPage = 9): { ok: true; value: PagedPage<string> } => ({
  ok: true,
  value: { items, lastPage, total: 100 },
});

test('pages are appended until one is not full, whatever the server says of its last page', async () => {
  const { list, asked } = answered();
  list.refresh();
  await asked[0]!.answer(page(['a', 'b']));
  list.loadMore();
  // Ignored, because page 2 is still loading.
  list.loadMore();
  await asked[1]!.answer(page(['c']));
  list.loadMore();
  expect(asked.map((request) => request.page)).toEqual([1, 2]);
  expect(list.state).toMatchObject({ items: ['a', 'b', 'c'], page: 2, lastPage: 2, loading: false });
});

test('an answer that comes after a refresh is dropped, failed or not', async () => {
  const { list, asked } = answered();
  list.refresh();
  await asked[0]!.answer(page(['a', 'b']));
  list.loadMore();
  // Raises the generation, so the answer to asked[1] no longer matches and changes nothing.
  list.refresh();
  await asked[1]!.answer({ ok: false, error: 'late' });
  expect(list.state).toMatchObject({ items: [], loading: true, loadedOnce: false, error: undefined });
  await asked[2]!.answer(page(['new', 'er'], 1));
  expect(list.state).toMatchObject({ items: ['new', 'er'], page: 1, loading: false });
});

test('after a failed page nothing loads by itself until the person asks for it again', async () => {
  const { list, asked } = answered();
  list.refresh();
  await asked[0]!.answer(page(['a', 'b']));
  list.loadMore();
  await asked[1]!.answer({ ok: false, error: 'no network' });
  await list.loadMore();
  expect(list.state).toMatchObject({ items: ['a', 'b'], error: 'no network' });
  // The failure left page at 1 and the rows in place, so this asks for page 2 again.
  list.loadInitial();
  await asked[2]!.answer(page(['c', 'd']));
  expect(asked.map((request) => request.page)).toEqual([1, 2, 2]);
  expect(list.state).toMatchObject({ items: ['a', 'b', 'c', 'd'], error: undefined });
});
