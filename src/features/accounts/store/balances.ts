// The balances of all accounts, in rials. What this phone recorded since the server last spoke counts already.
import { atom } from 'jotai';
import { queuedChangesProvider } from '#core/storage/index.ts';
import { queuedEffectOn, storedBalanceOf } from '../logic/balance.ts';
import { bankAccountsProvider, visibleAccountsProvider } from './lists.ts';

export const accountBalancesProvider = atom((get): ReadonlyMap<string, number> => {
  const queue = get(queuedChangesProvider('transaction'));
  const accounts = get(bankAccountsProvider);
  return new Map(accounts.map((account) => [account.id, storedBalanceOf(account) + queuedEffectOn(account.id, queue)]));
});

export const totalBalanceProvider = atom((get) => {
  const balances = get(accountBalancesProvider);
  return get(visibleAccountsProvider).reduce((total, { id }) => total + balances.get(id)!, 0);
});
