/*
 * Checks in a browser what a person sees and what really happens when records are deleted with a
 * chance to undo. `hidden` reads the ids that the app's store holds back from view, while
 * `deleted` collects what `commit` carried out, so each test can compare the two. The waiting
 * deletions are also kept as text under `waitingKey`, which the last test reads to imitate a
 * restart.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { appStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { showForTest } from './testing.tsx';
import { deleteWithUndo, finishWaitingDeletions, pendingDeletionIdsProvider } from './undo.tsx';

const hidden = () => [...appStore().get(pendingDeletionIdsProvider)];
const waitingKey = 'pref.waitingDeletions';
const deleted: string[] = [];
const remove = (id: string, replacementId?: string | null) =>
  deleteWithUndo({
    ids: [id],
    replacementId,
    message: `${id} deleted`,
    kind: 'transaction',
    commit: async () => void deleted.push(id),
  });

beforeEach(() => {
  deleted.length = 0;
  showForTest(null);
});

test('a new deletion carries out the one before it; an undone one never happens', async () => {
  remove('a');
  remove('b');
  // Checked without waiting: the commit of `a` has to run within the second call itself.
  expect(deleted).toEqual(['a']);
  await vi.waitFor(() => expect(hidden()).toEqual(['b']));
  await page.getByRole('button', { name: 'Undo' }).click();
  expect(hidden()).toEqual([]);
  await expect.element(page.getByText('b deleted')).not.toBeInTheDocument();
  expect(deleted).toEqual(['a']);
});

test('a failed deletion says so and shows the record again', async () => {
  deleteWithUndo({ ids: ['a'], message: 'Deleted', showUndo: false, commit: () => Promise.reject(new Error('no')) });
  expect(hidden()).toEqual(['a']);
  await expect.element(page.getByRole('alert')).toBeVisible();
  expect(hidden()).toEqual([]);
});

test('a deletion that was waiting when the app was closed is finished at the next start, as it was meant', async () => {
  remove('a', null);
  // Taken before `showForTest` and written back after it, so that `finishWaitingDeletions` finds
  // it as it would at a start.
  const remembered = appStore().get(kvStoreProvider).getString(waitingKey)!;
  showForTest(null);
  appStore().get(kvStoreProvider).setString(waitingKey, remembered);
  const finished: unknown[] = [];
  await finishWaitingDeletions(async (deletion) => {
    expect(hidden()).toEqual(['a']);
    finished.push(deletion);
  });
  // The functions given to `deleteWithUndo` cannot be kept as text; kind, ids and replacement come
  // back as plain data, and null stays null.
  expect(finished).toEqual([{ kind: 'transaction', ids: ['a'], replacementId: null }]);
  expect(hidden()).toEqual([]);
  expect(deleted).toEqual([]);
  await finishWaitingDeletions(() => Promise.reject(new Error('nothing may be left')));
});
