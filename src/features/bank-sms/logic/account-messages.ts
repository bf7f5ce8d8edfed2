// Which messages tell of money on which account.
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { SmsSender } from '#core/model/records/sms-sender.ts';
import { roundAway } from '#core/model/round.ts';
import { type BankMessage, messageKey } from './message.ts';
import { withProof } from './proof.ts';
import { directionByCard } from './reading/cards.ts';
import { namesForeignMoney } from './reading/own-money.ts';
import { type BankReceipt, readBankMessage } from './reading/read-message.ts';
import { activeSenders, areSameSender } from './senders.ts';

export interface PhoneMessage {
  readonly id: string;
  readonly address: string;
  readonly body: string;
  /** In epoch milliseconds. */
  readonly date: number;
  /** 2: the person sent it. */
  readonly type: number;
}

/** How the messages of an account are read. */
export interface AccountReading {
  readonly accountId: string;
  /** The account's bank sends nothing but one-time passwords: they count as purchases. */
  readonly readsOtp: boolean;
  /** The digits of its card, as far as they are known. */
  readonly card: string;
  /** The currency in which the account is kept, unless that is a home one, and the rials in one unit; 0 if nobody knows. */
  readonly foreign?: { readonly currencyId: string; readonly name: string; readonly rials: number };
}

/** @param account undefined while none is chosen yet */
export const readingOf = (account: HesabBanki | undefined): AccountReading => ({
  accountId: account?.id ?? '',
  readsOtp: account?.parseOtpSms ?? false,
  card: account?.shomareCard ?? '',
});

/** Whose messages belong to which account. */
export interface SenderLink extends AccountReading {
  readonly address: string;
  readonly label: string;
  /** Earlier messages do not count, in epoch milliseconds. */
  readonly since: number;
}

export const linksOf = (
  senders: readonly SmsSender[],
  readings: ReadonlyMap<string, AccountReading>,
  sinceOf: (sender: SmsSender) => number = () => 0,
): readonly SenderLink[] =>
  activeSenders(senders).flatMap((sender) => {
    const reading = readings.get(sender.hesabBankiId);
    if (!reading) return [];
    return { ...reading, address: sender.sender.trim(), label: sender.name, since: sinceOf(sender) };
  });

const sentByPerson = 2;

const receipts = new WeakMap<PhoneMessage, Map<string | undefined, BankReceipt | undefined>>();

/**
 * Each message is taken apart once.
 * @param currency as `readBankMessage` takes it
 */
export function receiptOf(message: PhoneMessage, currency?: string): BankReceipt | undefined {
  const known = receipts.get(message) ?? new Map<string | undefined, BankReceipt | undefined>();
  receipts.set(message, known);
  if (!known.has(currency)) known.set(currency, readBankMessage(message.body, currency));
  return known.get(currency);
}

/** Nobody knows yet of which account it tells, nor in which money that is kept. */
export const receiptOfStranger = (message: PhoneMessage): BankReceipt | undefined =>
  receiptOf(message) ?? (namesForeignMoney(message.body) ? receiptOf(message, '') : undefined);

/** A number that is linked to two accounts gives two messages: nobody can tell whose it is. */
export const accountMessages = (
  messages: readonly PhoneMessage[],
  links: readonly SenderLink[],
): readonly BankMessage[] =>
  withProof(
    messages.flatMap((message) => {
      const { id: messageId, address, body, date: receivedAt, type } = message;
      const own = links.filter((link) => receivedAt >= link.since && areSameSender(address, link.address));
      if (type === sentByPerson) return [];
      return own.flatMap((link) => {
        const receipt = receiptOf(message, link.foreign?.name);
        if (!receipt || (receipt.fromOtp && !link.readsOtp)) return [];
        return bankMessage(receipt, link, { messageId, address, senderLabel: link.label || address, receivedAt, body });
      });
    }),
  );

type Origin = Pick<BankMessage, 'messageId' | 'address' | 'senderLabel' | 'receivedAt' | 'body'>;

export function bankMessage(
  { amount, fee, balance, fromOtp, isDoubtful, isClear, isCertain, isForeign, cards, ...receipt }: BankReceipt,
  { accountId, readsOtp, card, foreign }: AccountReading,
  origin: Origin,
): BankMessage {
  const key = messageKey(accountId, origin.messageId);
  const isAwaited = fromOtp && readsOtp;
  const direction = (cards && directionByCard(cards, card)) ?? receipt.direction;
  const read = { amount, fee, direction, balance, fromOtp, isDoubtful: isDoubtful && !isAwaited, isClear, isCertain };
  const message = { ...origin, ...read, key, accountId };
  if (!isForeign || !foreign) return message;
  const { currencyId, rials } = foreign;
  return {
    ...message,
    ...{ amount: roundAway(amount * rials), fee: roundAway(fee * rials), balance: null },
    foreign: { currencyId, amount, balance },
  };
}
