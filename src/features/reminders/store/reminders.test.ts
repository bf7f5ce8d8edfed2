import { afterAll, beforeAll, expect, test } from 'vitest';
import { apiClientProvider, type TokenStore, tokenStoreProvider } from '#core/network/index.ts';
import { clientTo } from '#core/network/testing.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { phone } from '#core/platform/phone.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, buildEnvironment } from '#core/state/environment.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { storeIsOpen } from '#core/storage/connection.ts';
import { memoryPort } from '#core/storage/testing.ts';
import { startServer } from '#server/testing.ts';
import { reminderDuesProvider } from './reminders.ts';

let world: Awaited<ReturnType<typeof startServer>>;
let device: Awaited<ReturnType<typeof world.device>>;
beforeAll(async () => {
  world = await startServer();
  device = await world.device('09121110064');
});
afterAll(() => world.app.close());

const preferences = loadKeyValueStore({ length: 0, setItem() {} } as unknown as Storage);

/** Somebody looks at the dues on a phone that starts with an empty store; gives what they see. */
function lookAtDues() {
  startAppStore([
    override(kvStoreProvider, preferences),
    override(appEnvironmentProvider, buildEnvironment('http://localhost')),
    override(tokenStoreProvider, {} as TokenStore),
  ]);
  appStore().set(apiClientProvider, clientTo(device.send));
  const user = { userId: 'sara', firstName: '', lastName: null, mobile: '', hasPassword: false };
  appStore().set(sessionControllerProvider, SignedIn(user));
  storeIsOpen(memoryPort());
  appStore().sub(reminderDuesProvider, () => {});
  return () => appStore().get(reminderDuesProvider);
}

test('nobody says that nothing is due before the server was heard once', async () => {
  phone.online = false;
  const unheard = lookAtDues();
  expect(unheard()).toBeUndefined();
  await expect.poll(unheard).toBe('failed');

  phone.online = true;
  const at = new Date(Date.now() + 86_400_000).toISOString();
  await device.send('/reminder/custom', { id: 'insurance', title: 'Insurance', at });
  await expect.poll(lookAtDues()).toMatchObject([{ kind: 'reminder', id: 'insurance', flow: 'none' }]);
});
