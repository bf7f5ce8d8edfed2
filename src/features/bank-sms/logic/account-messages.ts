// Which messages tell of money on which account.
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { SmsSender } from '#core/model/records/sms-sender.ts';
import { type BankMessage, messageKey } from './message.ts';
import { withProof } from './proof.ts';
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

/** Whose messages belong to which account. */
export interface SenderLink {
  readonly address: string;
  readonly label: string;
  readonly accountId: string;
  /** The account's bank sends nothing but one-time passwords: they count as purchases. */
  readonly readsOtp: boolean;
  /** Earlier messages do not count, in epoch milliseconds. */
  readonly since: number;
}

export const linksOf = (
  senders: readonly SmsSender[],
  accounts: ReadonlyMap<string, HesabBanki>,
  sinceOf: (sender: SmsSender) => number = () => 0,
): readonly SenderLink[] =>
  activeSenders(senders)
    .filter(({ hesabBankiId }) => accounts.has(hesabBankiId))
    .map((sender) => ({
      address: sender.sender.trim(),
      label: sender.name,
      accountId: sender.hesabBankiId,
      readsOtp: accounts.get(sender.hesabBankiId)?.parseOtpSms ?? false,
      since: sinceOf(sender),
    }));

const sentByPerson = 2;

const receipts = new WeakMap<PhoneMessage, { readonly read: BankReceipt | undefined }>();

/** Each message is taken apart once. */
export function receiptOf(message: PhoneMessage): BankReceipt | undefined {
  const known = receipts.get(message) ?? { read: readBankMessage(message.body) };
  receipts.set(message, known);
  return known.read;
}

/** A number that is linked to two accounts gives two messages: nobody can tell whose it is. */
export const accountMessages = (
  messages: readonly PhoneMessage[],
  links: readonly SenderLink[],
): readonly BankMessage[] =>
  withProof(
    messages.flatMap((message) => {
      const { id: messageId, address, body, date: receivedAt, type } = message;
      const own = links.filter((link) => receivedAt >= link.since && areSameSender(address, link.address));
      const receipt = type !== sentByPerson && own.length > 0 ? receiptOf(message) : undefined;
      if (!receipt) return [];
      return own
        .filter(({ readsOtp }) => readsOtp || !receipt.fromOtp)
        .map(({ accountId, label }) =>
          bankMessage(receipt, { messageId, address, senderLabel: label || address, accountId, receivedAt, body }),
        );
    }),
  );

type Origin = Pick<BankMessage, 'messageId' | 'address' | 'senderLabel' | 'accountId' | 'receivedAt' | 'body'>;

export function bankMessage(receipt: BankReceipt, origin: Origin): BankMessage {
  const { amount, fee, direction, balance, fromOtp, isDoubtful, isCertain } = receipt;
  const key = messageKey(origin.accountId, origin.messageId);
  return { ...origin, key, amount, fee, direction, balance, fromOtp, isDoubtful, isCertain };
}
