/*
 * Checks under faked time that the start of the day held in a store follows midnight, a resume and
 * a clock set back, and that no timer outlives the last listener.
 */
import { createStore } from 'jotai';
import { afterEach, expect, test, vi } from 'vitest';
import { phone } from '#core/platform/phone.ts';
import { todayProvider } from './today.ts';

afterEach(() => {
  phone.now = undefined;
  vi.useRealTimers();
});

const midnightOf = (day: string) => Date.parse(`${day}T00:00`);

test('the day moves on at midnight, and on return after a night in the background', () => {
  vi.useFakeTimers({ now: Date.parse('2026-03-20T23:59:30') });
  const store = createStore();
  const days: number[] = [];
  const stop = store.sub(todayProvider, () => days.push(store.get(todayProvider)));
  expect(store.get(todayProvider)).toBe(midnightOf('2026-03-20'));
  // The timer waits 60,000 ms less the 30,000 already gone of this minute, so it goes off exactly
  // at midnight.
  vi.advanceTimersByTime(30_000);
  expect(days).toEqual([midnightOf('2026-03-21')]);

  phone.now = Date.parse('2026-03-23T07:00');
  phone.resume();
  expect(store.get(todayProvider)).toBe(midnightOf('2026-03-23'));
  phone.setNow(Date.parse('2026-03-22T23:00'));
  expect(store.get(todayProvider)).toBe(midnightOf('2026-03-22'));
  stop();
  expect(vi.getTimerCount()).toBe(0);
});
