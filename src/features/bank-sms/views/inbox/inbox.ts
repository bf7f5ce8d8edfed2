// What the inbox shows of one account, or of all: messages that stand in a card of their own are left out of the list.
import { atom } from 'jotai';
import { perKey } from '#core/state/per-key.ts';
import type { InboxMessage } from '../../logic/message.ts';
import { inboxMessagesOf, inboxMessagesProvider, transferPairsOf, transferPairsProvider } from '../../store/inbox.ts';
import { installmentMatchesProvider } from '../../store/installments.ts';

/** Stands for every account. */
export const everyAccount = 'all';

export const messagesIn = (accountId: string) =>
  accountId === everyAccount ? inboxMessagesProvider : inboxMessagesOf(accountId);
export const transfersIn = (accountId: string) =>
  accountId === everyAccount ? transferPairsProvider : transferPairsOf(accountId);

/** One of each card or number of which nobody knows the account. */
export const unsureOwnersProvider = atom((get): readonly InboxMessage[] => {
  const unsure = get(inboxMessagesProvider)?.filter(({ owner, isRecorded }) => owner && !isRecorded) ?? [];
  return [...new Map(unsure.map((message) => [message.mark ?? message.key, message])).values()];
});

/** Newest first; undefined until they are read. */
export const looseMessagesIn = perKey((accountId) =>
  atom((get) => {
    const inCards = new Set([
      ...get(transferPairsProvider).flatMap(({ withdrawal, deposit }) => [withdrawal.key, deposit.key]),
      ...get(installmentMatchesProvider).map(({ message }) => message.key),
    ]);
    return get(messagesIn(accountId))?.filter(
      ({ key, owner, isRecorded }) => !inCards.has(key) && (isRecorded || !owner),
    );
  }),
);

/** Those that nobody has recorded yet. */
export const waitingIn = perKey((accountId) =>
  atom((get) => get(looseMessagesIn(accountId))?.filter(({ isRecorded }) => !isRecorded) ?? []),
);
