// What lies on the phone from one sender or another, for a person who is about to link them.
import { atom } from 'jotai';
import { ownSender } from '#core/model/own-sender.ts';
import { readInbox, watchInbox } from '#core/platform/sms-inbox.ts';
import { appStore } from '#core/state/app-store.ts';
import { accountMessages, type PhoneMessage, readingOf, receiptOfStranger } from '../logic/account-messages.ts';
import type { BankMessage } from '../logic/message.ts';
import { activeSenders, areSameSender } from '../logic/senders.ts';
import { looksLikeBank } from '../logic/unknown-senders.ts';
import { earlierMessages } from './access.ts';
import { accountReadingsProvider } from './readings.ts';
import { smsSendersProvider } from './senders.ts';

const allMessages = (): readonly PhoneMessage[] => readInbox().map((message) => ({ ...message, id: `${message.id}` }));

export interface SenderCheck {
  readonly messageCount: number;
  /** Those that tell of money, the newest first. */
  readonly messages: readonly BankMessage[];
}

/** Looks at all times. An account need not be chosen yet. */
export function checkSenders(senders: readonly { readonly sender: string; readonly accountId: string }[]): SenderCheck {
  const given = senders.filter(({ sender }) => sender.trim());
  const messages = allMessages().filter(({ address }) => given.some(({ sender }) => areSameSender(sender, address)));
  const readings = appStore().get(accountReadingsProvider);
  const links = given.map(({ sender, accountId }) => ({
    ...(readings?.get(accountId) ?? readingOf(undefined)),
    ...{ accountId, address: sender, label: '', marks: [], since: 0 },
  }));
  return { messageCount: messages.length, messages: accountMessages(messages, links).messages.toReversed() };
}

/** 0 until all that lies on the phone is here; then one more with each message. */
const looks = atom(0);
looks.onMount = (set) => {
  const look = () => set((count) => count + 1);
  void earlierMessages().then(look);
  return watchInbox(look);
};

/**
 * The linked accounts of which a message on this phone told already: until then nobody knows whether the number is right.
 * Undefined until the phone was looked at.
 */
export const heardAccountIdsProvider = atom((get): ReadonlySet<string> | undefined => {
  if (get(looks) === 0) return;
  const messages = allMessages();
  const heard = activeSenders(get(smsSendersProvider) ?? []).filter(({ sender }) =>
    messages.findLast((message) => areSameSender(sender, message.address) && receiptOfStranger(message)),
  );
  return new Set(heard.map(({ hesabBankiId }) => hesabBankiId));
});

export interface RecentSender {
  readonly address: string;
  /** The latest message. */
  readonly preview: string;
  /** In epoch milliseconds. */
  readonly receivedAt: number;
  readonly count: number;
  readonly isBankLike: boolean;
}

const mostShown = 150;

/** Who wrote last stands first, and banks before all others. */
export function recentSenders(): readonly RecentSender[] {
  const bySender = Map.groupBy(
    // Codes and news of the app itself are nobody's bank.
    allMessages().filter(({ type, address }) => type !== 2 && address !== ownSender),
    ({ address }) => address,
  );
  const senders = Array.from(bySender, ([address, messages]) => {
    const latest = messages.at(-1)!;
    const receipt = receiptOfStranger(latest);
    const isBankLike = receipt !== undefined && looksLikeBank(receipt);
    return { address, preview: latest.body, receivedAt: latest.date, count: messages.length, isBankLike };
  });
  return senders
    .sort((a, b) => Number(b.isBankLike) - Number(a.isBankLike) || b.receivedAt - a.receivedAt)
    .slice(0, mostShown);
}
