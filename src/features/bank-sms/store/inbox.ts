// What the banks wrote since reading began, as all screens see it. Everything here follows from the phone's messages, the
// linked senders and what was done with each message.
import { atom } from 'jotai';
import { entriesBetween } from '#core/model/newest-first.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { isToldByBank } from '#core/model/told-by-bank.ts';
import { smsTransferWindowProvider } from '#core/state/choices.ts';
import { perKey } from '#core/state/per-key.ts';
import { type Codec, prefAtom } from '#core/state/preferences.ts';
import { collections } from '#core/storage/index.ts';
import { accountMessages, linksOf, type PhoneMessage } from '../logic/account-messages.ts';
import type { BankMessage, InboxMessage } from '../logic/message.ts';
import { repeatedKeys } from '../logic/repeated.ts';
import { findTransfers } from '../logic/transfers.ts';
import { findUnknownSenders } from '../logic/unknown-senders.ts';
import {
  declinedSendersProvider,
  dismissedKeysProvider,
  recordedKeysProvider,
  saidOwnersProvider,
  separatePairsProvider,
} from './marks.ts';
import { accountReadingsProvider } from './readings.ts';
import { linkedSinceProvider, smsSendersProvider } from './senders.ts';

const wholeNumber: Codec<number> = {
  read: (store, key) => Number.parseInt(store.getString(key) ?? '', 10) || undefined,
  write: (store, key, value) => store.setString(key, String(value)),
};
/** When reading began, in epoch milliseconds: what came before is for the import of the history. 0: not yet. */
export const readingSinceProvider = prefAtom('sms.activationFloor', wholeNumber, 0);

/** The ids of those that came while the app was open. What came before waits for the person. */
export const freshMessagesProvider = atom<ReadonlySet<string>>(new Set<string>());

/** Undefined until the phone was looked at; empty while it lets nothing be read. */
export const phoneMessagesProvider = atom<readonly PhoneMessage[] | undefined>(undefined);

const linksProvider = atom((get) => {
  const senders = get(smsSendersProvider);
  const readings = get(accountReadingsProvider);
  const readingSince = get(readingSinceProvider);
  const linkedSince = get(linkedSinceProvider);
  return senders && readings && linksOf(senders, readings, (sender) => Math.max(readingSince, linkedSince(sender)));
});

const readProvider = atom((get) => {
  const messages = get(phoneMessagesProvider);
  const links = get(linksProvider);
  return messages && links && accountMessages(messages, links, get(saidOwnersProvider));
});

/** What the banks told of each account, by its id. */
export const statementsProvider = atom((get) => get(readProvider)?.statements);

/** All that tell of money on an account, the newest first. */
export const bankMessagesProvider = atom((get) =>
  get(readProvider)?.messages.toSorted((a, b) => b.receivedAt - a.receivedAt),
);

/** Without those that were dismissed or say again what another one says; the newest first. Undefined until read. */
export const inboxMessagesProvider = atom((get): readonly InboxMessage[] | undefined => {
  const messages = get(bankMessagesProvider);
  const recorded = get(recordedKeysProvider);
  const dismissed = get(dismissedKeysProvider);
  const repeated = repeatedKeys(messages ?? [], recorded);
  return messages
    ?.filter(({ key }) => !dismissed.has(key) && !repeated.has(key))
    .map((message) => ({ ...message, isRecorded: recorded.has(message.key) }));
});

export const inboxMessagesOf = perKey((accountId) =>
  atom((get) => get(inboxMessagesProvider)?.filter((message) => message.accountId === accountId)),
);

/** How many wait to be recorded or dismissed. */
export const waitingCountProvider = atom(
  (get) => get(inboxMessagesProvider)?.filter(({ isRecorded }) => !isRecorded).length ?? 0,
);

/** Only the app recorded it: it may still turn out to be half of a transfer. */
export const ownRecordOf = (message: BankMessage, transactions: readonly Transaction[]): Transaction | undefined =>
  entriesBetween(transactions, message.receivedAt - 1, message.receivedAt + 1).find(
    (one) =>
      one.transactionType !== 'enteghal' && isToldByBank(one) && one.bankLines?.includes(message.lineId ?? '') === true,
  );

export const transferPairsProvider = atom((get) => {
  const separate = get(separatePairsProvider);
  const transactions = get(collections.transaction.listProvider) ?? [];
  const open = get(inboxMessagesProvider)?.filter(
    (message) => !message.isRecorded || ownRecordOf(message, transactions) !== undefined,
  );
  return findTransfers(open ?? [], get(smsTransferWindowProvider)).filter(
    ({ key, withdrawal, deposit }) => !separate.has(key) && !(withdrawal.isRecorded && deposit.isRecorded),
  );
});

export const transferPairsOf = perKey((accountId) =>
  atom((get) =>
    get(transferPairsProvider).filter(
      ({ withdrawal, deposit }) => withdrawal.accountId === accountId || deposit.accountId === accountId,
    ),
  ),
);

/** Who writes like a bank and is linked to no account. */
export const unknownSendersProvider = atom((get) => {
  const senders = get(smsSendersProvider);
  const readingSince = get(readingSinceProvider);
  const messages = get(phoneMessagesProvider)?.filter(({ date }) => date >= readingSince);
  if (!senders || !messages) return [];
  return findUnknownSenders(messages, [...senders.map(({ sender }) => sender), ...get(declinedSendersProvider)]);
});
