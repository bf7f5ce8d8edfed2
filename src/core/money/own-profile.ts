// What a person changes about themselves: told to the server first, then to the rest of the app.
import { authApi, profileProvider, reloadProfileProvider, updateUser } from '#core/auth/index.ts';
import { isHomeCurrency, rialCurrencyId } from '#core/model/money.ts';
import type { ProfileTerms } from '#core/model/records/profile-terms.ts';
import { appStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { type SessionUser, signedInUserProvider } from '#core/state/session.ts';
import { pendingCurrencyProvider } from './currencies.ts';

const signedIn = () => appStore().get(signedInUserProvider)!;

function save(opened: SessionUser, changes: Partial<ProfileTerms>, signal?: AbortSignal) {
  const { firstName, lastName, mobile } = opened;
  const before = { firstName, lastName, currencyId: appStore().get(profileProvider)?.currencyId ?? null };
  return authApi.updateProfile(opened, before, { ...before, ...changes }, { mobile, signal });
}

/** @param opened the person as they were named when they began */
export async function saveName(firstName: string, lastName: string | null, signal?: AbortSignal, opened = signedIn()) {
  // The app shows amounts in one of the two home currencies only.
  const kept = appStore().get(profileProvider)?.currencyId;
  const home = kept && !isHomeCurrency(kept) ? { currencyId: rialCurrencyId } : {};
  const saved = await save(opened, { firstName, lastName, ...home }, signal);
  if (!saved.ok) return saved;
  await updateUser({ firstName, lastName });
  appStore().set(reloadProfileProvider);
  return saved;
}

export async function saveCurrency(currencyId: string) {
  const saved = await save(signedIn(), { currencyId });
  if (!saved.ok) return saved;
  const preferences = appStore().get(kvStoreProvider);
  await preferences.setString('auth.profileCurrency', currencyId);
  await preferences.setBool('profile.currencyConfirmed', true);
  appStore().set(pendingCurrencyProvider, '');
  appStore().set(reloadProfileProvider);
  return saved;
}
