// Questions that a person does not want to hear again, some for good and some for a while.
import { atom } from 'jotai';
import { now } from '#core/platform/phone.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';

const forGood = -1;
const keyOf = (question: string) => `oq.hide.${question}`;
const answers = atom(0);

/** Tells whether a question is hidden. Set it to hide one, until a moment or for good, or to ask it again. */
export const hiddenQuestionsProvider = atom(
  (get) => {
    get(answers);
    const store = get(kvStoreProvider);
    return (question: string): boolean => {
      const until = store.getInt(keyOf(question));
      return until === forGood || (until !== undefined && now() < until);
    };
  },
  async (get, set, question: string, hidden: 'forGood' | 'no' | { readonly until: number }) => {
    const store = get(kvStoreProvider);
    const key = keyOf(question);
    if (hidden === 'no') await store.remove(key);
    else await store.setInt(key, hidden === 'forGood' ? forGood : hidden.until);
    set(answers, get(answers) + 1);
  },
);
