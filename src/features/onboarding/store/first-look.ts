// What a new person sees of their own money before the first home.
import { atom } from 'jotai';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { trackEvent } from '#core/telemetry/index.ts';
import { amountInRialsProvider, transactionsProvider } from '#features/transactions/index.ts';
import { spendingSummaryOf } from '../logic/spending-summary.ts';

export const spendingSummaryProvider = atom((get) =>
  spendingSummaryOf(get(transactionsProvider) ?? [], get(amountInRialsProvider), now()),
);

/** Once for each person on this phone. */
export function noteFirstLook(kind: 'history' | 'safe') {
  const store = appStore();
  const preferences = store.get(kvStoreProvider);
  const key = `onboarding.firstAha.${store.get(signedInUserProvider)?.userId ?? ''}`;
  if (preferences.getBool(key)) return;
  void preferences.setBool(key, true);
  trackEvent('first_aha', { kind });
}
