/*
 * Drives two delayed copies of plain atoms through one sentence that joins them, under faked
 * timers and in a fresh app store, since the delayed step writes to that store.
 */
import { atom } from 'jotai';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { appStore, renewAppStore } from './app-store.ts';
import { unhurried } from './unhurried.ts';

beforeEach(() => {
  vi.useFakeTimers();
  renewAppStore();
});
afterEach(() => {
  vi.useRealTimers();
});

const spent = atom<number | undefined>(undefined);
const left = atom(100);
const told = { spent: unhurried(spent), left: unhurried(left) };
const sentence = atom((get) => `${get(told.spent)} spent, ${get(told.left)} left`);

test('what tells of records follows them together a moment later; whoever asks by the way hears the latest', () => {
  const store = appStore();
  const heard: string[] = [];
  const stop = store.sub(sentence, () => heard.push(store.get(sentence)));
  // Known for the first time.
  store.set(spent, 0);
  expect(heard).toEqual(['0 spent, 100 left']);

  store.set(spent, 30);
  store.set(left, 70);
  expect(store.get(sentence)).toBe('0 spent, 100 left');
  vi.runAllTimers();
  // Both sources changed within one wait, so one write moves both copies; a sentence with 30 and
  // 100 would be a further entry here.
  expect(heard.slice(1)).toEqual(['30 spent, 70 left']);

  store.set(left, 60);
  stop();
  // Without a watcher the held value is dropped, so 60 comes straight from the source.
  expect(store.get(sentence)).toBe('30 spent, 60 left');
  vi.runAllTimers();
  store.set(left, 50);
  expect(store.get(sentence)).toBe('30 spent, 50 left');
});
