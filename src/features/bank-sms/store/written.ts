// Whether the household has written down what messages tell of that are about to be recorded together.
import { atom } from 'jotai';
import { appStore } from '#core/state/app-store.ts';
import { bootstrappedProvider, collections } from '#core/storage/index.ts';
import type { BankMessage } from '../logic/message.ts';
import { coveredKeys } from './ledger.ts';
import { recordedKeysProvider } from './marks.ts';

const kinds = [
  ...(['sms-sender', 'hesab-banki', 'transaction', 'transaction-category', 'currency', 'aghsat', 'chek'] as const),
  ...(['talab', 'talab-pardakht', 'hadaf-variz', 'daraei-foroush', 'recurring-transaction'] as const),
];

/**
 * For `whenRead`: what decides over a message. On a new phone that is after the first fetch: with half of the records
 * every message would look new.
 */
export const recordsProvider = atom((get) => {
  const lists = kinds.map((kind) => get<readonly object[] | undefined>(collections[kind].listProvider));
  return get(bootstrappedProvider) && lists.every(Boolean) ? lists : undefined;
});

/** Marks those pasted texts of which a transaction seems to tell already, also one that was made of the same text. */
export function withWritten(pasted: readonly BankMessage[]): readonly BankMessage[] {
  const store = appStore();
  if (pasted.length === 0 || !store.get(recordsProvider)) return pasted;
  const [covered, recorded] = [coveredKeys(store, pasted), store.get(recordedKeysProvider)];
  return pasted.map((message) =>
    covered.has(message.key) || recorded.has(message.key) ? { ...message, isWritten: true } : message,
  );
}
