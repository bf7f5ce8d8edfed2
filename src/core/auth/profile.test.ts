/*
 * Checks that a decision made right after signing in waits for the server's profile, and that this
 * profile also corrects the signed-in user. Both tests stub fetch first, sign in second, and then
 * await permissionsOnceLoaded, which resolves once the profile has been read and followed.
 */
import { expect, test, vi } from 'vitest';
import { TokenStore, tokenStoreProvider } from '#core/network/token-store.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, buildEnvironment } from '#core/state/environment.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider, signedInUserProvider } from '#core/state/session.ts';
import { permissionSetProvider, permissionsOnceLoaded } from './profile.ts';

/**
 * Sets the session state directly instead of going through signIn, so no device is claimed and no
 * profile is asked for yet. The preferences start empty, so there is no copy of the permissions to
 * fall back on.
 */
function signInHere() {
  startAppStore([
    override(appEnvironmentProvider, buildEnvironment('http://varnu.test')),
    override(tokenStoreProvider, new TokenStore({ read: async () => 'token', write: async () => {} })),
    override(kvStoreProvider, loadKeyValueStore({ length: 0, setItem() {} } as unknown as Storage)),
  ]);
  const user = { userId: 'sara', firstName: 'سارا', mobile: '', lastName: null, hasPassword: false };
  appStore().set(sessionControllerProvider, SignedIn(user));
}

test('what is decided right after signing in waits for what the role allows', async () => {
  vi.stubGlobal('fetch', async () => Response.json({ data: { id: 'sara', permissions: ['hadaf_variz_create'] } }));
  signInHere();
  expect(appStore().get(permissionSetProvider).loaded).toBe(false);
  expect((await permissionsOnceLoaded()).allows('hadaf_variz_create')).toBe(true);
});

test('a name and a password that were set on another device reach this one', async () => {
  const profile = { id: 'sara', firstName: 'Sara', lastName: 'Karimi', hasPassword: true };
  vi.stubGlobal('fetch', async () => Response.json({ data: profile }));
  signInHere();
  await permissionsOnceLoaded();
  // The profile answer is given only after followProfile has awaited updateUser, so the user is
  // already changed here.
  expect(appStore().get(signedInUserProvider)).toMatchObject({
    firstName: 'Sara',
    lastName: 'Karimi',
    hasPassword: true,
  });
});
