// The currencies that exist, the one of the person's profile and the one in which amounts are shown.
import { atom } from 'jotai';
import { profileProvider } from '#core/auth/profile.ts';
import { isHomeCurrency, rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import type { Currency } from '#core/model/records/currency.ts';
import { kvStoreProvider, oneOf, plainText, prefAtom } from '#core/state/preferences.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { collections } from '#core/storage/index.ts';

const noCurrencies: readonly Currency[] = [];
/** The next start knows them before the store answers: a dollar must not be shown as a rial for a moment. */
export const currencyListProvider = atom((get) => get(collections.currency.beginningProvider) ?? noCurrencies);

/** What the person chose before the server knew them; empty for no choice. */
export const pendingCurrencyProvider = prefAtom<string>(
  'onboarding.pendingCurrency',
  oneOf([rialCurrencyId, tomanCurrencyId]),
  '',
);

const lastKnown = 'auth.profileCurrency';
const lastKnownProvider = prefAtom(lastKnown, plainText, '');

/** Undefined until the profile was read; keeps a copy for the next start. */
const loadedCurrency = atom((get) => {
  const profile = get(profileProvider);
  if (!profile) return;
  const preferences = get(kvStoreProvider);
  const { currencyId } = profile;
  const kept = currencyId ? preferences.setString(lastKnown, currencyId) : preferences.remove(lastKnown);
  // A full storage must not take the amounts from every screen.
  kept.catch(() => {});
  return currencyId;
});

export const profileCurrencyProvider = atom((get): string | null => {
  const pending = get(pendingCurrencyProvider);
  if (pending || !get(signedInUserProvider)) return pending || null;
  const loaded = get(loadedCurrency);
  return (loaded === undefined ? get(lastKnownProvider) : loaded) || null;
});

/** The currency in which amounts are shown; null while no currency is known. */
export const displayCurrencyProvider = atom((get): string | null => {
  const chosen = get(profileCurrencyProvider);
  const currencies = get(collections.currency.listProvider);
  // The first amounts must not change tenfold when the currencies have arrived.
  if (!currencies?.length) return isHomeCurrency(chosen) ? chosen : null;
  const known = (id: string | null) => currencies.some((currency) => currency.id === id);
  if (known(chosen)) {
    if (isHomeCurrency(chosen)) return chosen;
    if (known(rialCurrencyId)) return rialCurrencyId;
  }
  const named = (...words: readonly string[]) =>
    currencies.find((currency) => words.every((word) => currency.name.includes(word)));
  return (named('تومان') ?? named('ریال', 'ایران') ?? named('ایران') ?? currencies[0])?.id ?? null;
});

export interface CurrencyScale {
  readonly currencyId: string;
  /** Rials in one unit. */
  readonly factor: 1 | 10;
}

/** The home currency in which a person thinks who sees amounts in the display currency. */
export const currencyScaleProvider = atom((get): CurrencyScale | null => {
  const currencyId = get(displayCurrencyProvider);
  if (!currencyId) return null;
  return currencyId === tomanCurrencyId ? { currencyId, factor: 10 } : { currencyId: rialCurrencyId, factor: 1 };
});
