// The balances of all accounts, in rials. What this phone recorded since the server last spoke counts already.
import { atom } from 'jotai';
import { currencyRatesProvider } from '#core/money/index.ts';
import { collections, queuedChangesProvider } from '#core/storage/index.ts';
import { balanceHere } from '../logic/balance.ts';
import { bankAccountsProvider, visibleAccountsProvider } from './lists.ts';

export const accountBalancesProvider = atom((get): ReadonlyMap<string, number> => {
  const sources = {
    waiting: get(queuedChangesProvider('transaction')),
    // They are many: only an account that needs them asks.
    transactions: () => get(collections.transaction.listProvider),
    rates: get(currencyRatesProvider),
  };
  const changed = new Map(get(queuedChangesProvider('hesab-banki')).map(({ here, server }) => [here?.id, server]));
  return new Map(
    get(bankAccountsProvider).map((account) => {
      const server = changed.get(account.id) ?? (changed.has(account.id) || !account.updatedAt ? null : account);
      return [account.id, balanceHere(account, { ...sources, server })];
    }),
  );
});

export const totalBalanceProvider = atom((get) => {
  const balances = get(accountBalancesProvider);
  return get(visibleAccountsProvider).reduce((total, { id }) => total + balances.get(id)!, 0);
});
