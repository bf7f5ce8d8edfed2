// Whether this browser could put the app among those of the phone, and whether the person still wants to hear of it.
import { atom } from 'jotai';
import type { AppEffect } from '#core/navigation/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { booleans, kvStoreProvider, prefAtom, wholeNumber } from '#core/state/preferences.ts';
import { afterDismissal, type Invitation, isInvited } from '../logic/invitation.ts';

const dismissals = prefAtom('pwa.install.dismissals', wholeNumber, 0);
const restsUntil = prefAtom('pwa.install.snoozeUntil', wholeNumber, 0);
const isOver = prefAtom('pwa.install.done', booleans, false);

const invitationProvider = atom(
  (get): Invitation => ({ dismissals: get(dismissals), restsUntil: get(restsUntil), isOver: get(isOver) }),
  (_get, set, next: Invitation) => {
    set(dismissals, next.dismissals);
    set(restsUntil, next.restsUntil);
    set(isOver, next.isOver);
  },
);

const possibleKey = 'pwa.install.possible';

/** The browser says so by itself once it is sure. It counts from the next start on: nothing on home moves for it. */
export const watchInstalling: AppEffect = (store) => {
  const note = () => void store.get(kvStoreProvider).setBool(possibleKey, true);
  addEventListener('beforeinstallprompt', note);
  return () => removeEventListener('beforeinstallprompt', note);
};

/** An iPhone's browser tells no page of it, but always can. Only there it says whether the app was opened as one. */
export const isOnIphone = 'standalone' in navigator;

const isPossibleProvider = atom(
  (get) =>
    (isOnIphone || (get(kvStoreProvider).getBool(possibleKey) ?? false)) &&
    !matchMedia('(display-mode: standalone)').matches,
);

export const isInstallOfferedProvider = atom(
  (get) => get(isPossibleProvider) && isInvited(get(invitationProvider), now()),
);

export function dismissInvitation() {
  const store = appStore();
  store.set(invitationProvider, afterDismissal(store.get(invitationProvider), now()));
}
