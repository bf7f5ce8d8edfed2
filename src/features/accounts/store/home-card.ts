// What the home card shows.
import { atom } from 'jotai';
import { accountMessagesProvider } from '#core/live/account-messages.ts';
import { exchangeRatesProvider } from '#core/money/index.ts';
import { onlineProvider } from '#core/network/index.ts';
import { collections, queueProvider, syncStatusProvider } from '#core/storage/index.ts';
import { accountsInOrder } from '../logic/account-order.ts';
import { isTotalPartialProvider } from './balances.ts';
import { visibleAccountsProvider } from './lists.ts';

export const sortedBankAccountsProvider = atom((get) =>
  accountsInOrder(get(visibleAccountsProvider), get(accountMessagesProvider).waiting),
);

/** The accounts are still being read, or the first ones are on their way here. */
export const accountsLoadingProvider = atom((get): boolean => {
  const accounts = get(collections['hesab-banki'].listProvider);
  if (!accounts || !get(queueProvider)) return true;
  const { lastSynced, phase } = get(syncStatusProvider);
  return accounts.length === 0 && lastSynced === undefined && phase !== 'failure' && get(onlineProvider);
});

/** So are they, or the first rates, without which the total would leave out an account. */
export const totalLoadingProvider = atom((get): boolean => {
  if (get(accountsLoadingProvider)) return true;
  const { value, error } = get(exchangeRatesProvider);
  return !value && !error && get(isTotalPartialProvider);
});
