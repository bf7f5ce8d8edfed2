/*
 * Checks that prompts run one after another, wait while something holds the top layer, and do not
 * outlive the store they were asked in. Promises settled by hand stand for open prompts, and
 * `renewAppStore` plays the change of person.
 */
import { createElement } from 'react';
import { expect, test, vi } from 'vitest';
import { appStore, renewAppStore } from '#core/state/app-store.ts';
import { promptInTurn, waitingPromptsProvider } from './prompt-queue.ts';
import { topLayerProvider } from './top-layer.ts';

const waiting = () => appStore().get(waitingPromptsProvider);

test('a prompt waits until the one before it is closed, even when that one failed', async () => {
  const first = Promise.withResolvers<void>();
  const second = vi.fn(async () => 'answer');
  const failing = promptInTurn(() => first.promise);
  const answered = promptInTurn(second);
  await Promise.resolve();
  // The count is 2 because the prompt whose turn it is counts until it settles, along with the one
  // behind it.
  expect([waiting(), second.mock.calls.length]).toEqual([2, 0]);
  first.reject(new Error('the code of the sheet did not come'));
  await expect(failing).rejects.toThrow();
  expect(await answered).toBe('answer');
  expect(waiting()).toBe(0);
});

test('a prompt does not come in the middle of a tour, and one that a person left holds up nobody else', async () => {
  const dues = vi.fn(async () => 'shown');
  const tour = createElement('aside');
  appStore().set(topLayerProvider, tour);
  const told = promptInTurn(dues);
  // A timer runs only after the pending promise steps, so a prompt that was free to start would
  // have done so by now.
  await new Promise((later) => setTimeout(later));
  expect(dues).not.toHaveBeenCalled();
  appStore().set(topLayerProvider, null);
  expect(await told).toBe('shown');

  appStore().set(topLayerProvider, tour);
  void promptInTurn(dues);
  renewAppStore();
  expect(await promptInTurn(dues)).toBe('shown');
});

test('what waits for one person is not shown to the next', async () => {
  const open = Promise.withResolvers<void>();
  const dues = vi.fn(async () => {});
  void promptInTurn(() => open.promise);
  const late = promptInTurn(dues);
  // Renewed before `open` resolves, so the turn of `late` comes under another store. Its promise
  // must still settle, or the await below would hang.
  renewAppStore();
  open.resolve();
  await late;
  expect(dues).not.toHaveBeenCalled();
});
