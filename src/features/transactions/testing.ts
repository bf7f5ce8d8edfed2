// A signed-in person with an empty phone and no network, for browser tests that use the real store.
import { newId } from '#core/model/ids.ts';
import { openTokenStore, tokenStoreProvider } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { openLocalStore } from '#core/storage/index.ts';
import { showForTest } from '#core/ui/testing.tsx';

export async function signInForTest() {
  globalThis.fetch = () => Promise.reject(new TypeError('No network'));
  showForTest(null);
  appStore().set(tokenStoreProvider, await openTokenStore());
  appStore().set(
    sessionControllerProvider,
    SignedIn({ userId: newId(), firstName: 'Test', lastName: null, mobile: '', hasPassword: false }),
  );
  await openLocalStore();
}
