/*
 * Drives deletions through deleteWithUndo and watches two things: the ids that the lists leave
 * out, read from the app store, and what the commits have done, kept in arrays. The module holds
 * one message at a time, so two deletions in a row are enough to carry out the first without
 * waiting for its countdown.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { appStore } from '#core/state/app-store.ts';
import { showForTest } from '../testing.tsx';
import { deleteWithUndo, pendingDeletionIdsProvider } from './undo.tsx';

const hidden = () => [...appStore().get(pendingDeletionIdsProvider)];
const deleted: string[] = [];
const remove = (id: string) =>
  deleteWithUndo({
    ids: [id],
    message: `${id} deleted`,
    // Pushes before anything is awaited, so the id is there as soon as the deletion is carried
    // out.
    commit: async () => void deleted.push(id),
  });

beforeEach(() => {
  deleted.length = 0;
  showForTest(null);
});

test('a new deletion carries out the one before it; an undone one never happens', async () => {
  remove('a');
  remove('b');
  expect(deleted).toEqual(['a']);
  // 'a' is let go only after its commit has been awaited, so for a moment both ids are hidden.
  await vi.waitFor(() => expect(hidden()).toEqual(['b']));
  await page.getByRole('button', { name: 'Undo' }).click();
  expect(hidden()).toEqual([]);
  await expect.element(page.getByText('b deleted')).not.toBeInTheDocument();
  expect(deleted).toEqual(['a']);
});

test('the keyboard reaches the undo, also past a sheet that waits for its page', async () => {
  const waiting = document.createElement('div');
  waiting.hidden = true;
  waiting.dataset.reactAriaTopLayer = '';
  waiting.append(document.createElement('button'));
  // It comes first in the body, ahead of the message, but being hidden its button cannot take the
  // focus.
  document.body.prepend(waiting);
  try {
    remove('a');
    await expect.element(page.getByText('a deleted')).toBeVisible();
    await userEvent.keyboard('{F6}');
    await expect.element(page.getByRole('button', { name: 'Undo' })).toHaveFocus();
    await userEvent.keyboard('{Enter}');
    expect(hidden()).toEqual([]);
    expect(deleted).toEqual([]);
  } finally {
    waiting.remove();
  }
});

test('a failed deletion says so and shows the record again', async () => {
  deleteWithUndo({ ids: ['a'], message: 'Deleted', showUndo: false, commit: () => Promise.reject(new Error('no')) });
  // The rejection is handled in a later microtask, so right after the call the record is still
  // hidden.
  expect(hidden()).toEqual(['a']);
  await expect.element(page.getByRole('alert')).toBeVisible();
  // The toast and the release follow each other without a wait, so once the alert is seen the id
  // is back.
  expect(hidden()).toEqual([]);
});

test('a deletion that can be remembered is remembered at the tap, until it happens or is taken back', async () => {
  const steps: string[] = [];
  const step = (name: string) => async () => void steps.push(name);
  const commit = {
    hold: (message: string) => void steps.push(`hold ${message}`),
    carryOut: step('carry out'),
    takeBack: step('take back'),
  };
  deleteWithUndo({ ids: ['a'], message: 'a deleted', commit });
  deleteWithUndo({ ids: ['b'], message: 'b deleted', commit });
  await page.getByRole('button', { name: 'Undo' }).click();
  // 'hold b' precedes 'carry out' because a deletion is held before its message replaces the one
  // on screen.
  expect(steps).toEqual(['hold a deleted', 'hold b deleted', 'carry out', 'take back']);
});
