// Signing in and out: credentials, the mark of whose data lies on the device, and the period that ends with a sign-out.
import { atom } from 'jotai';
import {
  type AuthSession,
  accepted,
  apiClientProvider,
  guardApiCall,
  type RequestOptions,
  sessionRefusal,
  type TokenStore,
  tokenStoreProvider,
} from '#core/network/index.ts';
import type { KeyValueStore } from '#core/platform/key-value-store.ts';
import { cancelAllNotifications } from '#core/platform/notifications.ts';
import { isOnline } from '#core/platform/phone.ts';
import { forgetSounds } from '#core/platform/sound.ts';
import { emptyWidgets } from '#core/platform/widget-content.ts';
import { appStore, override, renewAppStore } from '#core/state/app-store.ts';
import { kvStoreProvider, rereadPreferencesProvider } from '#core/state/preferences.ts';
import {
  type SessionState,
  type SessionUser,
  SignedIn,
  SignedOut,
  sessionControllerProvider,
} from '#core/state/session.ts';
import { type OnboardingResume, onboardingResumeKey, registrationProvider } from './onboarding-resume.ts';
import { tellOtherTabs } from './other-tabs.ts';
import { isPersonal } from './personal-preferences.ts';

/** The person whose records lie on the device, also while nobody is signed in. */
const ownerMark = 'session.owner';
/** Stands from the tap on log out until the device is wiped, so that one cut short is finished before anybody gets in. */
const wipeMark = 'session.wiping';

/** True on the sign-in page that follows a session which the server ended. */
export const wasSessionEndedProvider = atom(false);

let leaving: Promise<void> = Promise.resolve();
let signingOut: Promise<void> | undefined;

/** The session that the last run left behind. */
export async function loadInitialSession(tokens: TokenStore, preferences: KeyValueStore): Promise<SessionState> {
  // A log-out that was cut short counts.
  if (preferences.getBool(wipeMark)) await Promise.all([tokens.clear(), forgetPerson(preferences)]);
  if (!tokens.hasAccessToken) return SignedOut;
  const stored = await tokens.readStoredUser();
  if (!stored.userId) return SignedOut;
  // Without a network nobody could answer the registration questions; they come again with the next sign-in.
  if (!isOnline()) await preferences.remove(onboardingResumeKey);
  return SignedIn({
    userId: stored.userId,
    firstName: stored.firstName ?? '',
    mobile: stored.mobile ?? '',
    lastName: stored.lastName || null,
    hasPassword: stored.hasPassword === 'true',
  });
}

/** Changes that somebody else never sent lie on the device: the sign-in page asks whether they may go. */
export const othersChanges = { mayGo: async (_count: number): Promise<boolean> => false };

/** The person left the device to the one whose changes lie on it. */
export class LeftToOwner extends Error {
  override readonly name = 'LeftToOwner';
}

/**
 * Keeps the credentials of a verified session. The device is made ready for its owner first; throws LeftToOwner when it
 * stays with the last one.
 */
export async function storeSession(session: AuthSession) {
  await leaving;
  if (!(await claimDevice(session.userId))) {
    await endOnServer({ headers: { authorization: `Bearer ${session.token}` } });
    throw new LeftToOwner();
  }
  await appStore().get(tokenStoreProvider).saveSession(session);
}

/** @param registration what the person is still asked before they see the app */
export async function signIn(session: AuthSession, registration: OnboardingResume | null = null) {
  await storeSession(session);
  const { userId, firstName, mobile, lastName, hasPassword, rank } = session;
  const preferences = appStore().get(kvStoreProvider);
  if (rank) await preferences.setString('rank.hint', JSON.stringify({ uid: userId, hint: rank }));
  else await preferences.remove('rank.hint');
  appStore().set(registrationProvider, registration);
  appStore().set(sessionControllerProvider, SignedIn({ userId, firstName, mobile, lastName, hasPassword }));
  tellOtherTabs();
}

/** After the person changed something about themselves. */
export async function updateUser(changes: Partial<Omit<SessionUser, 'userId'>>) {
  const session = appStore().get(sessionControllerProvider);
  if (session.kind !== 'signedIn') return;
  const user = { ...session.user, ...changes };
  appStore().set(sessionControllerProvider, SignedIn(user));
  await appStore().get(tokenStoreProvider).saveUser(user);
}

/** The person leaves by choice: their data goes from the device. Asked twice, it happens once. */
export function signOut(): Promise<void> {
  signingOut ??= sayGoodbye().finally(() => {
    signingOut = undefined;
  });
  return signingOut;
}

async function sayGoodbye() {
  const { accessToken } = appStore().get(tokenStoreProvider);
  await markWipe(appStore().get(kvStoreProvider));
  // On a slow line the server hears of it late; by then nothing of the person is left here.
  await leave({ wipe: true });
  if (accessToken) await endOnServer({ headers: { authorization: `Bearer ${accessToken}` } });
}

/** Behind the sign-in page, at a start: what a log-out that was cut short had left on the device. */
export async function finishLogOut() {
  const preferences = appStore().get(kvStoreProvider);
  if (!preferences.getBool(wipeMark)) return;
  leaving = leaving
    .then(() => wipeDevice(preferences))
    .catch((error) => console.error('what the last person left was not removed entirely', error));
  await leaving;
}

function endOnServer(more: RequestOptions = {}) {
  const client = appStore().get(apiClientProvider);
  const options = { skipRetry: true, timeoutMs: 5000, ...more };
  return guardApiCall(accepted, () => client.request('/auth/logout', {}, undefined, options));
}

// The server refuses the session: nobody chose to leave, so what lies here waits, unseen, for its owner. It also refuses
// what is still under way after a logout.
sessionRefusal.handle = async () => {
  if (!signingOut) await leave({ wipe: false });
};

/** One after the other, and all before the next person signs in. */
function leave(how: { readonly wipe: boolean }): Promise<void> {
  leaving = leaving.then(() => endPeriod(how));
  return leaving;
}

async function endPeriod({ wipe }: { readonly wipe: boolean }) {
  const tokens = appStore().get(tokenStoreProvider);
  const preferences = appStore().get(kvStoreProvider);
  if (!wipe && !tokens.hasAccessToken) return;
  try {
    const forgotten = [tokens.clear(), wipe && forgetPerson(preferences)];
    // In the same moment the store is a new one: it reads nothing of the person who left, and every late answer meets
    // the abandoned one, so nothing can fill again what was emptied.
    renewAppStore([override(sessionControllerProvider, SignedOut), override(wasSessionEndedProvider, !wipe)]);
    if (!wipe) clearPhoneScreen();
    await Promise.all(forgotten);
    if (wipe) await wipeDevice(preferences);
  } catch (error) {
    // The mark stays: then the device is wiped before anybody signs in.
    console.error('what the last person left was not removed entirely', error);
  } finally {
    tellOtherTabs();
  }
}

/** Gives false when the device stays with its last owner. */
async function claimDevice(userId: string): Promise<boolean> {
  const preferences = appStore().get(kvStoreProvider);
  const owner = preferences.getString(ownerMark);
  const isOthers = owner !== undefined && owner !== userId;
  const isLeft = preferences.getBool(wipeMark) === true;
  if (isOthers && !isLeft) {
    const { countUnsent } = await import('#core/storage/index.ts');
    const unsent = await countUnsent();
    if (unsent > 0 && !(await othersChanges.mayGo(unsent))) return false;
  }
  if (isOthers || isLeft) {
    await markWipe(preferences);
    await forgetPerson(preferences);
    appStore().set(rereadPreferencesProvider);
    await wipeDevice(preferences);
  }
  await preferences.setString(ownerMark, userId);
  return true;
}

/** Where there is no room left the mark holds for this run only; the wipe itself makes room. */
const markWipe = (preferences: KeyValueStore) => preferences.setBool(wipeMark, true).catch(() => {});

async function wipeDevice(preferences: KeyValueStore) {
  const { wipeLocalData } = await import('#core/storage/index.ts');
  await wipeLocalData();
  await preferences.remove(wipeMark);
}

/** What the phone shows of a person outside the app. */
function clearPhoneScreen() {
  cancelAllNotifications();
  emptyWidgets();
  forgetSounds();
}

/** Gone from memory when it returns. */
function forgetPerson(preferences: KeyValueStore) {
  clearPhoneScreen();
  return Promise.all(
    preferences
      .keys()
      .filter(isPersonal)
      .map((key) => preferences.remove(key)),
  );
}
