// Of which account a message tells, where its number writes of several.
import { atom } from 'jotai';
import { appStore } from '#core/state/app-store.ts';
import { collections } from '#core/storage/index.ts';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import type { BankMessage } from '../logic/message.ts';
import { activeSenders, areSameSender } from '../logic/senders.ts';
import { sayOwner } from './marks.ts';
import { smsSendersProvider } from './senders.ts';

/** Gives the accounts of which a number writes. */
export const sendersOfNumberProvider = atom((get) => {
  const senders = activeSenders(get(smsSendersProvider) ?? []);
  return (address: string): readonly string[] =>
    senders.filter(({ sender }) => areSameSender(sender, address)).map(({ hesabBankiId }) => hesabBankiId);
});

/**
 * A card or number is asked about once, and other phones hear of the answer.
 * @param accountId empty when the app does not know the account
 */
export async function answerOwner({ messageId, mark, address }: BankMessage, accountId: string) {
  sayOwner(mark ?? messageId, accountId);
  if (!mark || !accountId) return;
  const senders = appStore().get(smsSendersProvider);
  const own = senders?.find(({ sender, hesabBankiId }) => hesabBankiId === accountId && areSameSender(sender, address));
  if (own) await collections['sms-sender'].save({ ...own, marks: [...(own.marks ?? []), mark] }).catch(showSaveFailure);
}
