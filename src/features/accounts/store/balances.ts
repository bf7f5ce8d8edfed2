// What all accounts hold. What this phone recorded since the server last spoke counts already.
import { atom } from 'jotai';
import { selectAtom } from 'jotai/utils';
import { countedIn } from '#core/model/account-balance.ts';
import { equal } from '#core/model/equal.ts';
import { readAmount } from '#core/model/money.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { collections, queuedChangesProvider } from '#core/storage/index.ts';
import { balanceHere } from '../logic/balance.ts';
import { bankAccountsProvider, visibleAccountsProvider } from './lists.ts';

export interface Held {
  readonly amount: number;
  /** The rial, or the account's own where that is a foreign one. */
  readonly currencyId: string;
}

const countedProvider = atom((get): ReadonlyMap<string, Held> => {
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
      return [account.id, { amount: balanceHere(account, { ...sources, server }), currencyId: countedIn(account) }];
    }),
  );
});

/** The very same while nothing moves them: the queue changes also when something of it is sent. */
export const heldByAccountProvider = selectAtom(countedProvider, (held) => held, equal);

/** In rials, at the rates of today. */
export const accountBalancesProvider = atom((get): ReadonlyMap<string, number> => {
  const held = get(heldByAccountProvider);
  const rates = get(currencyRatesProvider);
  return new Map(
    get(bankAccountsProvider).map(({ id, mojodi }) => {
      const { amount, currencyId } = held.get(id)!;
      // Without a rate there are still the rials of the days on which money moved.
      return [id, rates.inRials(amount, currencyId) ?? readAmount(mojodi)];
    }),
  );
});

/** The total lacks an account, for nobody knows what its currency is worth. */
export const isTotalPartialProvider = atom((get) => {
  const [held, rates] = [get(heldByAccountProvider), get(currencyRatesProvider)];
  return get(visibleAccountsProvider).some(({ id }) => {
    const { amount, currencyId } = held.get(id)!;
    return amount !== 0 && rates.inRials(amount, currencyId) === null;
  });
});

export const totalBalanceProvider = atom((get) => {
  const balances = get(accountBalancesProvider);
  return get(visibleAccountsProvider).reduce((total, { id }) => total + balances.get(id)!, 0);
});
