// A bank's message as the app understands it: one movement of money on one account. Its amounts are in rials.

import type { Line, Says } from '#core/model/statement/line.ts';
import type { Direction } from '#core/model/told-by-bank.ts';

export type { Direction };

/** What the bank wrote of an account that is kept in foreign money. */
export interface ForeignFigures {
  readonly currencyId: string;
  readonly amount: number;
  readonly balance: number | null;
}

export interface BankMessage {
  /** Names it everywhere: the account and the message. */
  readonly key: string;
  readonly messageId: string;
  /** Who sent it, as the phone says; empty for a text that was pasted. */
  readonly address: string;
  readonly senderLabel: string;
  readonly accountId: string;
  /** What the account lost or gained, as far as it is known with the fee. */
  readonly amount: number;
  readonly fee: number;
  readonly direction: Direction;
  /** What the account held afterwards; null when the message does not say it in rials. */
  readonly balance: number | null;
  /** Then the amount is what that is worth today, and this is what counts. */
  readonly foreign?: ForeignFigures;
  /** It brought a one-time password: the purchase may still not have happened. */
  readonly fromOtp: boolean;
  /** An advert, a notice or money that is said to come back: it counts only when a person says so. */
  readonly isDoubtful: boolean;
  /** A transaction seems to tell of it already. Only for a text that was pasted: others are left out then. */
  readonly isWritten?: boolean;
  /** Its words leave no doubt, once it is known that it speaks of this account. */
  readonly isClear: boolean;
  /** It can be nothing but a receipt, and is recorded without asking if the person wants that. */
  readonly isCertain: boolean;
  /** What it says that the money was. */
  readonly says: Says;
  /** The last digits of the card or the number that it names. */
  readonly mark: string | null;
  /** A sign says which way the money went, not only a word. */
  readonly isSigned: boolean;
  /** The line that it is on the statement of the account; none for what moved no money or says again what another one says. */
  readonly lineId?: string;
  /** It came from a number that writes of several accounts, and may be of another one, or is of none that the app knows. */
  readonly owner?: 'unsure' | 'unknown';
  /** In epoch milliseconds. */
  readonly receivedAt: number;
  readonly body: string;
}

export interface InboxMessage extends BankMessage {
  readonly isRecorded: boolean;
}

/** A withdrawal and a like deposit on another account of the household. */
export interface TransferPair<M extends BankMessage = BankMessage> {
  readonly key: string;
  readonly withdrawal: M;
  readonly deposit: M;
}

/** Somebody who writes like a bank and is linked to no account. */
export interface UnknownSender {
  readonly address: string;
  /** The latest message. */
  readonly body: string;
  readonly count: number;
  readonly receivedAt: number;
  /** One of the messages stated a balance, as only banks do. */
  readonly isDecisive: boolean;
}

export const messageKey = (accountId: string, messageId: string): string => `${accountId}|${messageId}`;

/** Keys are parted by the sign that stands in the names of lines. */
const inKeys = '~';

/** The message that was lost, as far as the balances before and after it tell. */
export function messageOfGap({ id, accountId, amount, fee, at }: Line): InboxMessage {
  const messageId = id.replaceAll('|', inKeys);
  return {
    ...{ key: messageKey(accountId, messageId), messageId, accountId, lineId: id, receivedAt: at, fee },
    ...{
      amount: Math.abs(amount),
      direction: amount < 0 ? 'hazine' : 'daramad',
      balance: null,
      says: null,
      mark: null,
    },
    ...{ address: '', senderLabel: '', body: '' },
    ...{ fromOtp: false, isDoubtful: false, isClear: true, isCertain: true, isSigned: true, isRecorded: true },
  };
}

export const lineOfGap = (messageId: string): string => messageId.replaceAll(inKeys, '|');
