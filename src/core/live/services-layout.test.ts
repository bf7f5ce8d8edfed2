/*
 * Opens sections on one day and reads the counts on that day and the next, to show that the
 * numbers stand still until the day changes.
 */
import { createStore } from 'jotai';
import { afterEach, expect, test } from 'vitest';
import { KeyValueStore } from '#core/platform/key-value-store.ts';
import { phone } from '#core/platform/phone.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { servicesUsageProvider } from './services-layout.ts';

afterEach(() => {
  phone.now = undefined;
});

test('what is opened today counts from tomorrow on, also beside what an earlier version kept', () => {
  // A bare number is the older form; it is read as 2 uses from before today.
  const kept = new Map([['services.usage', '{"/app/reports":2}']]);
  const storage = { setItem() {}, removeItem() {} } as unknown as Storage;
  const store = createStore();
  store.set(kvStoreProvider, new KeyValueStore(kept, storage));
  const uses = () => Object.fromEntries(store.get(servicesUsageProvider));
  phone.now = Date.parse('2026-03-21T12:00');
  const leave = store.sub(servicesUsageProvider, () => {});
  for (const route of ['/app/budgets', '/app/budgets', '/app/budgets', '/app/reports'])
    store.set(servicesUsageProvider, route);
  expect(uses()).toEqual({ '/app/budgets': 0, '/app/reports': 2 });
  phone.setNow(Date.parse('2026-03-22T08:00'));
  store.set(servicesUsageProvider, '/app/reports');
  // The three openings of budgets now count. Reports had reached 3 yesterday; today's opening
  // makes it 4 inside but still shows 3.
  expect(uses()).toEqual({ '/app/budgets': 3, '/app/reports': 3 });
  leave();
});
