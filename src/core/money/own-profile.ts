// What a person changes about themselves: told to the server first, then to the rest of the app.
import { authApi, profileProvider, reloadProfileProvider, updateUser } from '#core/auth/index.ts';
import { isHomeCurrency, rialCurrencyId } from '#core/model/money.ts';
import { appStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { pendingCurrencyProvider } from './currencies.ts';

export async function saveName(firstName: string, lastName: string | null, signal?: AbortSignal) {
  const { mobile } = appStore().get(signedInUserProvider)!;
  // The app shows amounts in one of the two home currencies only.
  const kept = appStore().get(profileProvider)?.currencyId;
  const currencyId = kept ? (isHomeCurrency(kept) ? kept : rialCurrencyId) : undefined;
  const saved = await authApi.updateProfile({ firstName, lastName, mobile, currencyId }, signal);
  if (!saved.ok) return saved;
  await updateUser({ firstName, lastName });
  appStore().set(reloadProfileProvider);
  return saved;
}

export async function saveCurrency(currencyId: string) {
  const { firstName, lastName, mobile } = appStore().get(signedInUserProvider)!;
  const saved = await authApi.updateProfile({ firstName, lastName, mobile, currencyId });
  if (!saved.ok) return saved;
  const preferences = appStore().get(kvStoreProvider);
  await preferences.setString('auth.profileCurrency', currencyId);
  await preferences.setBool('profile.currencyConfirmed', true);
  appStore().set(pendingCurrencyProvider, '');
  appStore().set(reloadProfileProvider);
  return saved;
}
