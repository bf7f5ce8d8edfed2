// Transactions that the person recognised as the payment of something that does not name them itself.
import { atom } from 'jotai';
import { kvStoreProvider } from './preferences.ts';

const prefix = 'oq.linked.';
const answers = atom(0);

/** Their ids. Set one to link it or to let it go. */
export const linkedTransactionsProvider = atom(
  (get): ReadonlySet<string> => {
    get(answers);
    const keys = get(kvStoreProvider).keys();
    return new Set(keys.filter((key) => key.startsWith(prefix)).map((key) => key.slice(prefix.length)));
  },
  async (get, set, id: string, isLinked: boolean) => {
    const store = get(kvStoreProvider);
    await (isLinked ? store.setBool(prefix + id, true) : store.remove(prefix + id));
    set(answers, get(answers) + 1);
  },
);
