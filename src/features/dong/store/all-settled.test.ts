/*
 * Each case starts a store with one member owing 10, begins to watch, replaces the members and
 * counts the calls. The steps have to keep this order, because the watcher reports only a change
 * from a state it has already seen as unsettled.
 */
import { expect, test } from 'vitest';
import { DongMember } from '#core/model/records/dong.ts';
import { type TokenStore, tokenStoreProvider } from '#core/network/index.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, buildEnvironment } from '#core/state/environment.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { watchSettling } from './all-settled.ts';
import { membersProvider } from './groups.ts';

// The numbers are the debts afterwards and the calls expected. An empty list means no members at
// all, which is not the same as settled.
test.each([
  ['the last debt is paid', [0], 1],
  ['the group is deleted with its debts', [], 0],
  ['a part is paid', [5], 0],
])('%s', async (_, debts, celebrations) => {
  startAppStore([
    override(kvStoreProvider, loadKeyValueStore({ length: 0, setItem() {} } as unknown as Storage)),
    override(appEnvironmentProvider, buildEnvironment('http://localhost')),
    override(tokenStoreProvider, {} as TokenStore),
  ]);
  const owing = (amounts: readonly number[]) => ({
    value: amounts.map((bedehkarMablagh) => DongMember.read({ id: 'a', dongId: 'trip', bedehkarMablagh })),
  });
  const store = appStore();
  await store.set(membersProvider, owing([10]));
  let count = 0;
  const stop = watchSettling('trip', () => count++);
  // Gives the watcher's promise callback a turn to record the starting state; until then it
  // ignores changes.
  await Promise.resolve();
  await store.set(membersProvider, owing(debts));
  stop();
  expect(count).toBe(celebrations);
});
