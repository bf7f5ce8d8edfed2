// How the messages of each account are read: its currency decides what the bank's figures are.
import { atom } from 'jotai';
import { countedIn } from '#core/model/account-balance.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { currencyListProvider, currencyRatesProvider } from '#core/money/index.ts';
import { collections } from '#core/storage/index.ts';
import { type AccountReading, readingOf } from '../logic/account-messages.ts';

/** By account; undefined until the accounts are read. */
export const accountReadingsProvider = atom((get): ReadonlyMap<string, AccountReading> | undefined => {
  const accounts = get(collections['hesab-banki'].listProvider);
  return (
    accounts &&
    new Map(
      accounts.map((account) => {
        const currencyId = countedIn(account);
        if (currencyId === rialCurrencyId) return [account.id, readingOf(account)];
        const name = get(currencyListProvider).find(({ id }) => id === currencyId)?.name ?? '';
        const rials = get(currencyRatesProvider).rate(currencyId, rialCurrencyId) ?? 0;
        return [account.id, { ...readingOf(account), foreign: { currencyId, name, rials } }];
      }),
    )
  );
});
