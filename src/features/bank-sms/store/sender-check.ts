// What lies on the phone from one sender or another, for a person who is about to link them.
import { readInbox } from '#core/platform/sms-inbox.ts';
import { appStore } from '#core/state/app-store.ts';
import { accountMessages, type PhoneMessage, readingOf, receiptOfStranger } from '../logic/account-messages.ts';
import type { BankMessage } from '../logic/message.ts';
import { areSameSender } from '../logic/senders.ts';
import { looksLikeBank } from '../logic/unknown-senders.ts';
import { accountReadingsProvider } from './readings.ts';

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
    ...{ accountId, address: sender, label: '', since: 0 },
  }));
  return { messageCount: messages.length, messages: accountMessages(messages, links).toReversed() };
}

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
    allMessages().filter(({ type }) => type !== 2),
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
