// From which account this phone records: two phones of one household pay with two cards.
import { atom } from 'jotai';
import type { Transaction } from '#core/model/records/transaction.ts';
import { json, prefAtom } from '#core/state/preferences.ts';
import { busiestAccounts } from '../logic/suggest/busiest-accounts.ts';
import { suggestEngineProvider } from './suggest-engine.ts';

/** By the type of the transaction. */
const chosenProvider = prefAtom<Readonly<Record<string, string>>>(
  'transactions.lastAccounts',
  json((value) => Object.fromEntries(Object.entries(value as object).map(([type, id]) => [type, String(id)]))),
  {},
);

/**
 * The likeliest first: the one that was chosen last, then those that pay most. What was only proposed, since this title is
 * always paid from there, is no choice for the next one.
 */
export const usualAccountsProvider = atom(
  (get) => {
    const chosen = get(chosenProvider);
    const { history } = get(suggestEngineProvider);
    const [spending, earning, moving] = ['hazine', 'daramad', 'enteghal'].map((type) => busiestAccounts(history, type));
    const busiest: Readonly<Record<string, readonly string[] | undefined>> = {
      hazine: spending,
      daramad: earning,
      // What pays for everything else also fills the other accounts, unless the money goes there.
      enteghal: [chosen.hazine ?? [], spending!, moving!].flat(),
    };
    return (type: string): readonly string[] => [chosen[type] ?? [], busiest[type] ?? []].flat();
  },
  (get, set, { id, transactionType: type, hesabBankiId }: Transaction, isCorrection: boolean) => {
    const { history } = get(suggestEngineProvider);
    const isNewest = history.find(({ transaction }) => transaction.transactionType === type)?.transaction.id === id;
    // Who corrects an old transaction says nothing about the next one.
    if (hesabBankiId && (!isCorrection || isNewest))
      set(chosenProvider, { ...get(chosenProvider), [type]: hesabBankiId });
  },
);
