/*
 * Plays a server that answers when the test decides, to check what the paged list does with late,
 * repeated and failed answers. Each test gets its own list with pages of two rows. Its requests
 * gather in `asked` in the order they were made, and each waits until the test answers it by its
 * index; in between, the test calls the list again. Rows are written as strings, one letter to a
 * row.
 */
import { expect, test } from 'vitest';
import type { PagedPage } from '#core/model/paged-page.ts';
import { PagedListController, type PageResult } from './paged-list.ts';

interface Row {
  readonly id: string;
}

/** A server whose answers the test gives one by one. */
function answered() {
  const asked: { page: number; answer: (result: PageResult<Row>) => Promise<void> }[] = [];
  const list = new PagedListController<Row>(
    (page) =>
      new Promise((resolve) => {
        const answer = async (result: PageResult<Row>) => {
          resolve(result);
          // Gives the list's promises a turn to settle, so that what follows the await sees the
          // new state.
          await new Promise((done) => setTimeout(done));
        };
        // Without a refresh to wait for, the list calls its fetcher at once, so the request stands
        // here right after the call that made it.
        asked.push({ page, answer });
      }),
    2,
  );
  return { list, asked };
}

const rows = (ids: string) => [...ids].map((id) => ({ id }));
/**
 * With 9 pages promised, it takes a short page to end the list: two letters fill a page, one does
 * not.
 */
const page = (ids: string, lastPage = 9): { ok: true; value: PagedPage<Row> } => ({
  ok: true,
  value: { items: rows(ids), lastPage, total: 100 },
});
const shown = (list: PagedListController<Row>) => list.state.items.map(({ id }) => id).join('');

test('pages are appended until one is not full, whatever the server says of its last page', async () => {
  const { list, asked } = answered();
  list.refresh();
  await asked[0]!.answer(page('ab'));
  list.loadMore();
  list.loadMore();
  await asked[1]!.answer(page('c'));
  list.loadMore();
  expect(asked.map((request) => request.page)).toEqual([1, 2]);
  expect(list.state).toMatchObject({ items: rows('abc'), page: 2, lastPage: 2, loading: false });
});

test('a refresh reads all shown pages again and keeps their rows until it has them, and when it fails', async () => {
  const { list, asked } = answered();
  list.refresh();
  await asked[0]!.answer(page('ab'));
  list.loadMore();
  await asked[1]!.answer(page('cd'));
  list.loadMore();
  const renewed = list.refresh();
  // Page 3 was asked for before the refresh, so its rows are dropped.
  await asked[2]!.answer(page('ef'));
  expect(asked.slice(3).map((request) => request.page)).toEqual([1, 2]);
  expect(shown(list)).toBe('abcd');
  await asked[3]!.answer(page('xa'));
  await asked[4]!.answer(page('bc'));
  expect([await renewed, shown(list), list.state.page]).toEqual([true, 'xabc', 2]);

  const failed = list.refresh();
  await asked[5]!.answer(page('yx'));
  await asked[6]!.answer({ ok: false, error: 'no network' });
  expect([await failed, shown(list)]).toEqual([false, 'xabc']);
});

test('after a row was taken out the next page leaves none out and shows none twice', async () => {
  const { list, asked } = answered();
  list.refresh();
  await asked[0]!.answer(page('ab'));
  list.loadMore();
  await asked[1]!.answer(page('cd'));
  list.takeOut('b');
  list.loadMore();
  // Three rows make one whole page of two, so the list goes back to page 1 and reads page 2 again;
  // the d it holds already is skipped.
  expect([shown(list), asked[2]!.page]).toEqual(['acd', 2]);
  await asked[2]!.answer(page('de'));
  expect(shown(list)).toBe('acde');
});

test('a row that was taken out does not come back with an answer that was on its way', async () => {
  const { list, asked } = answered();
  list.refresh();
  await asked[0]!.answer(page('ab'));
  list.refresh();
  list.takeOut('a');
  // Taking out a row during a refresh starts another refresh, which makes this answer an outdated
  // one.
  await asked[1]!.answer(page('ab'));
  expect(shown(list)).toBe('b');
  await asked[2]!.answer(page('bc'));
  expect(shown(list)).toBe('bc');
});

test('after a failed page nothing loads by itself until the person asks for it again', async () => {
  const { list, asked } = answered();
  list.refresh();
  await asked[0]!.answer(page('ab'));
  list.loadMore();
  await asked[1]!.answer({ ok: false, error: 'no network' });
  await list.loadMore();
  expect(list.state).toMatchObject({ items: rows('ab'), error: 'no network' });
  // The failure left the list at page 1, so this asks for page 2 again and keeps both rows.
  list.loadInitial();
  await asked[2]!.answer(page('cd'));
  expect(asked.map((request) => request.page)).toEqual([1, 2, 2]);
  expect(list.state).toMatchObject({ items: rows('abcd'), error: undefined });
});
