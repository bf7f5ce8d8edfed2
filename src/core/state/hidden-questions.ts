// Questions that a person does not want to hear again, some for good and some for a while.
import { atom } from 'jotai';
import type { ObligationKind } from '#core/model/enums.ts';
import { now } from '#core/platform/phone.ts';
import { kvStoreProvider } from './preferences.ts';
import { todayProvider } from './today.ts';

const forGood = -1;
const keyOf = (question: string) => `oq.hide.${question}`;
const answers = atom(0);

/** Tells whether a question is hidden. Set it to hide one, until a moment or for good, or to ask it again. */
export const hiddenQuestionsProvider = atom(
  (get) => {
    get(answers);
    // What was put off comes back on its day, also on a page that stayed open.
    get(todayProvider);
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

/** Stands in the name of a question that comes back with the next due date. */
export function dueDayOf(moment: string): string {
  const date = new Date(moment);
  return [date.getFullYear(), date.getMonth() + 1, date.getDate()].join('-');
}

/** The question what became of something that fell due. */
export const overdueKey = (kind: ObligationKind, id: string, due: string) => `overdue.${kind}.${id}.${dueDayOf(due)}`;
