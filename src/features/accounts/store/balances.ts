// The balances of all accounts, in rials.
import { atom } from 'jotai';
import { storedBalanceOf } from '../logic/balance.ts';
import { visibleAccountsProvider } from './lists.ts';

export const accountBalancesProvider = atom(
  (get): ReadonlyMap<string, number> =>
    new Map(get(visibleAccountsProvider).map((account) => [account.id, storedBalanceOf(account)])),
);

export const totalBalanceProvider = atom((get) => {
  const balances = [...get(accountBalancesProvider).values()];
  return balances.reduce((total, balance) => total + balance, 0);
});
