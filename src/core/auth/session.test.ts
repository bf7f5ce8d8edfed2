/*
 * Runs signing in, signing out, a refusal by the server and the next start against stores held in
 * memory, and checks what is left on the device. The preferences and secrets outlive the app
 * store, which is renewed when a session ends. The owner mark and the wipe mark in the preferences
 * carry the outcome of one step to the next, so the order of calls within a test matters.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { AuthSession, sessionRefusal } from '#core/network/index.ts';
import { TokenStore, tokenStoreProvider } from '#core/network/token-store.ts';
import { type KeyValueStore, loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { phone } from '#core/platform/phone.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, buildEnvironment } from '#core/state/environment.ts';
import { kvStoreProvider, plainText, prefAtom } from '#core/state/preferences.ts';
import { sessionControllerProvider } from '#core/state/session.ts';
import { finishLogOut, LeftToOwner, loadInitialSession, othersChanges, signIn, signOut } from './session.ts';

/**
 * vi.mock is lifted above the imports, so what its factory uses must be hoisted too. session.ts
 * imports the storage on demand, in claimDevice and wipeDevice, and gets these two there.
 */
const { countUnsent, wipeLocalData } = vi.hoisted(() => ({
  countUnsent: vi.fn(async () => 0),
  wipeLocalData: vi.fn(async () => {}),
}));
vi.mock('#core/storage/index.ts', () => ({ countUnsent, wipeLocalData }));

const sessionOf = (userId: string) =>
  AuthSession.read({
    userId,
    firstName: 'سارا',
    mobile: '09120000000',
    token: `token of ${userId}`,
    refreshToken: 'r',
  });

let preferences: KeyValueStore;
let tokens: TokenStore;
let secrets: Map<string, string>;

beforeEach(() => {
  wipeLocalData.mockReset();
  vi.stubGlobal('fetch', async () => new Response());
  preferences = loadKeyValueStore({ length: 0, setItem() {}, removeItem() {} } as unknown as Storage);
  secrets = new Map();
  tokens = new TokenStore({
    read: async (name) => secrets.get(name),
    write: async (name, value) => void (value === undefined ? secrets.delete(name) : secrets.set(name, value)),
  });
  startAppStore([
    override(appEnvironmentProvider, buildEnvironment('http://varnu.test')),
    override(kvStoreProvider, preferences),
    override(tokenStoreProvider, tokens),
  ]);
});

/**
 * Asks appStore() anew each time, because a sign-out replaces the store and an old reference would
 * still show the person as signed in.
 */
const present = () => appStore().get(sessionControllerProvider).kind;

test('a session that the server ends keeps the unsent work for its owner', async () => {
  await signIn(sessionOf('sara'));
  await preferences.setString('assistant.chat.sessions', 'private');
  await sessionRefusal.handle();
  expect(present()).toBe('signedOut');
  expect(secrets.size).toBe(0);
  await signIn(sessionOf('sara'));
  expect(wipeLocalData).not.toHaveBeenCalled();
  expect(preferences.getString('assistant.chat.sessions')).toBe('private');
});

test('whoever comes next finds no choice of the last person, also where the sign-in page had read it', async () => {
  const currency = prefAtom('onboarding.pendingCurrency', plainText, '');
  await signIn(sessionOf('sara'));
  appStore().set(currency, 'rial');
  await sessionRefusal.handle();
  // This read belongs to the test: it brings 'rial' into the renewed store. Removing the key from
  // the preferences would not be enough then, which is why claimDevice also sets
  // rereadPreferencesProvider.
  expect(appStore().get(currency)).toBe('rial');
  await signIn(sessionOf('reza'));
  expect(appStore().get(currency)).toBe('');
});

test('what the last person never sent goes only when the next one agrees', async () => {
  await signIn(sessionOf('sara'));
  await preferences.setString('assistant.chat.sessions', 'private');
  await sessionRefusal.handle();
  countUnsent.mockResolvedValue(3);
  const fetch = vi.fn(async (_url: string, _init: RequestInit) => new Response());
  vi.stubGlobal('fetch', fetch);
  othersChanges.mayGo = vi.fn(async () => false);
  // The refusal makes claimDevice give false before it marks or removes anything, and storeSession
  // throws before it saves the token.
  await expect(signIn(sessionOf('reza'))).rejects.toThrow(LeftToOwner);
  expect(othersChanges.mayGo).toHaveBeenCalledWith(3);
  expect([present(), secrets.size, wipeLocalData.mock.calls.length]).toEqual(['signedOut', 0, 0]);
  expect(preferences.getString('assistant.chat.sessions')).toBe('private');
  // The session that nobody uses is over on the server, too.
  const [[url, { headers }]] = fetch.mock.calls as [[string, { headers: Headers }]];
  // Reza's token was never stored, so storeSession has to hand it over in the header itself.
  expect([url, headers.get('authorization')]).toEqual([expect.stringMatching(/logout$/), 'Bearer token of reza']);

  othersChanges.mayGo = async () => true;
  await signIn(sessionOf('reza'));
  expect([present(), wipeLocalData.mock.calls.length]).toEqual(['signedIn', 1]);
  // beforeEach resets wipeLocalData but not this mock. Left at 3, it would make a later sign-in of
  // a second person ask othersChanges.mayGo.
  countUnsent.mockResolvedValue(0);
});

test('who logs out leaves nothing to read on the phone but what belongs to the phone', async () => {
  await signIn(sessionOf('sara'));
  await preferences.setString('category.corrections.v1', 'نان سنگک');
  await preferences.setString('a preference of next year', 'private');
  await preferences.setString('pref.language', 'en');
  await signOut();
  // The unknown key goes too, since isPersonal holds for whatever does not begin like a key of the
  // phone. That filter spares session.wiping, which is removed once the wipe is done.
  expect(preferences.keys().sort()).toEqual(['pref.language', 'session.owner']);
});

test('a second tap on log out ends with the first: it cannot wipe the next person', async () => {
  await signIn(sessionOf('sara'));
  await Promise.all([signOut(), signOut()]);
  expect(wipeLocalData).toHaveBeenCalledTimes(1);
});

test('another person finds nothing of the last one, and no token is stored before that is sure', async () => {
  await signIn(sessionOf('sara'));
  await preferences.setString('assistant.chat.sessions', 'private');
  await preferences.setString('pref.language', 'en');
  await sessionRefusal.handle();
  // The failure comes after the wipe mark is set and before the token is saved. The mark makes the
  // next sign-in wipe again, hence 2 calls in the end.
  wipeLocalData.mockRejectedValueOnce(new Error('disk'));
  await expect(signIn(sessionOf('reza'))).rejects.toThrow('disk');
  expect(secrets.size).toBe(0);
  await signIn(sessionOf('reza'));
  expect(wipeLocalData).toHaveBeenCalledTimes(2);
  expect(preferences.getString('assistant.chat.sessions')).toBeUndefined();
  expect(preferences.getString('pref.language')).toBe('en');
});

test('a wipe that was cut short is finished before anybody gets in, even the same person', async () => {
  await signIn(sessionOf('sara'));
  wipeLocalData.mockRejectedValueOnce(new Error('the tab was closed'));
  const complaint = vi.spyOn(console, 'error').mockImplementation(() => {});
  await signOut();
  expect(complaint).toHaveBeenCalledOnce();
  complaint.mockRestore();
  expect(present()).toBe('signedOut');
  // Puts credentials back as if they had outlived the log-out that was cut short; the wipe mark
  // must outweigh them.
  await tokens.saveSession(sessionOf('sara'));
  expect(await loadInitialSession(tokens, preferences)).toEqual({ kind: 'signedOut' });
  expect(secrets.size).toBe(0);
  await finishLogOut();
  expect(wipeLocalData).toHaveBeenCalledTimes(2);
  // finishLogOut made the second wipe and removed the mark, so neither this sign-in of the same
  // owner nor another finishLogOut adds a third.
  await signIn(sessionOf('sara'));
  await finishLogOut();
  expect(wipeLocalData).toHaveBeenCalledTimes(2);
});

test('a tab that is closed while the server is still being told has logged out', async () => {
  await signIn(sessionOf('sara'));
  const told = Promise.withResolvers<Response>();
  vi.stubGlobal('fetch', () => told.promise);
  const leaving = signOut();
  // fetch stays unanswered until told resolves, so this wait succeeds only because sayGoodbye
  // wipes before it tells the server.
  await vi.waitFor(() => expect(wipeLocalData).toHaveBeenCalledOnce());
  expect(await loadInitialSession(tokens, preferences)).toEqual({ kind: 'signedOut' });
  told.resolve(new Response());
  await leaving;
});

test.each([
  ['a whole session', {}, 'signedIn'],
  ['no token', { 'auth.accessToken': '' }, 'signedOut'],
  ['no person', { 'auth.userId': '' }, 'signedOut'],
])('the next start with %s', async (_, changed, kind) => {
  await tokens.saveSession(sessionOf('sara'));
  for (const [name, value] of Object.entries(changed)) secrets.set(name, value);
  // The secrets were changed behind the token store's back, so it has to read them again before
  // hasAccessToken can follow.
  await tokens.load();
  expect((await loadInitialSession(tokens, preferences)).kind).toBe(kind);
});

test.each([
  [true, '{"step":"password"}'],
  [false, undefined],
])('registration questions left open come again at the next start: %s', async (online, kept) => {
  await tokens.saveSession(sessionOf('sara'));
  await preferences.setString('onboarding.resume', '{"step":"password"}');
  // Without a network loadInitialSession drops the open questions, yet the person is signed in
  // either way.
  phone.online = online;
  expect((await loadInitialSession(tokens, preferences)).kind).toBe('signedIn');
  phone.online = undefined;
  expect(preferences.getString('onboarding.resume')).toBe(kept);
});
