// From which account this phone records: two phones of one household pay with two cards.
import { atom } from 'jotai';
import { busiestAccounts } from '#core/model/filing/busiest-accounts.ts';
import { pursesAmong, usualAccounts } from '#core/model/filing/likely-account.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { json, prefAtom } from '#core/state/preferences.ts';
import { bankAccountsProvider } from '#features/accounts/index.ts';
import { suggestEngineProvider } from './suggest-engine.ts';

/** By the type of the transaction. */
const chosenProvider = prefAtom<Readonly<Record<string, string>>>(
  'transactions.lastAccounts',
  json((value) => Object.fromEntries(Object.entries(value as object).map(([type, id]) => [type, String(id)]))),
  {},
);

const pursesProvider = atom((get) => pursesAmong(get(bankAccountsProvider)));

/** What was only proposed, since this title is always paid from there, is no choice for the next one. */
export const usualAccountsProvider = atom(
  (get) => {
    const chosen = get(chosenProvider);
    const purses = get(pursesProvider);
    const { history } = get(suggestEngineProvider);
    const usual = (type: string) => usualAccounts(history, type, purses, chosen[type]);
    const spending = usual('hazine');
    const accounts: Readonly<Record<string, readonly string[] | undefined>> = {
      hazine: spending,
      // Until some money has come in, it is likely to come to where it is spent from.
      daramad: [usual('daramad'), spending].flat(),
      // What pays for everything else also fills the other accounts, unless the money goes there.
      enteghal: [chosen.enteghal ?? [], spending, busiestAccounts(history, 'enteghal')].flat(),
    };
    return (type: string): readonly string[] => accounts[type] ?? [];
  },
  (get, set, { id, transactionType: type, hesabBankiId }: Transaction, isCorrection: boolean) => {
    const { history } = get(suggestEngineProvider);
    const isNewest = history.find(({ transaction }) => transaction.transactionType === type)?.transaction.id === id;
    // Who corrects an old transaction says nothing about the next one.
    if (!hesabBankiId || (isCorrection && !isNewest)) return;
    // The card that paid before the purse did is still the usual one.
    if (type === 'enteghal' || !get(pursesProvider).has(hesabBankiId))
      set(chosenProvider, { ...get(chosenProvider), [type]: hesabBankiId });
  },
);
