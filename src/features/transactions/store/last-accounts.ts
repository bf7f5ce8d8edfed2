// From which account this phone recorded last: two phones of one household pay with two cards.
import { atom } from 'jotai';
import type { Transaction } from '#core/model/records/transaction.ts';
import { json, prefAtom } from '#core/state/preferences.ts';
import { suggestEngineProvider } from './suggest-engine.ts';

/** By the type of the transaction. */
const chosenProvider = prefAtom<Readonly<Record<string, string>>>(
  'transactions.lastAccounts',
  json((value) => Object.fromEntries(Object.entries(value as object).map(([type, id]) => [type, String(id)]))),
  {},
);

/** The likeliest first; a phone that recorded nothing yet follows the others. */
export const lastAccountsProvider = atom(
  (get) => {
    const chosen = get(chosenProvider);
    const { history } = get(suggestEngineProvider);
    const lastOf = (type: string) => {
      const newest = history.find(
        ({ transaction }) => transaction.transactionType === type && transaction.hesabBankiId,
      );
      return [chosen[type], newest?.transaction.hesabBankiId].filter((id) => id != null);
    };
    // What goes to the account of the last transfer comes from the one that pays for everything else.
    return (type: string): readonly string[] => (type === 'enteghal' ? [type, 'hazine'] : [type]).flatMap(lastOf);
  },
  (get, set, { transactionType, hesabBankiId }: Transaction) => {
    if (hesabBankiId) set(chosenProvider, { ...get(chosenProvider), [transactionType]: hesabBankiId });
  },
);
