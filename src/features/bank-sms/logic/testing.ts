// Messages for tests.
import { type BankMessage, type Direction, messageKey } from './message.ts';

/** The moment of an hour such as "10:05" on one day, or of "2 10:05" on the second day after it. */
export const at = (time: string): number => {
  const [clock, days = '0'] = time.split(' ').reverse() as [string, string?];
  const [hour, minute] = clock.split(':').map(Number);
  return +new Date(2026, 11, 1 + Number(days), hour, minute);
};

/** As 'a -500000 10:05' or, for one that brought a password, 'a -500000 10:05 otp'. */
export function messageOf(text: string, more: Partial<BankMessage> = {}): BankMessage {
  const [accountId = '', amount = '', time = '', mark] = text.split(' ');
  const messageId = more.messageId ?? time;
  const direction: Direction = amount.startsWith('-') ? 'hazine' : 'daramad';
  return {
    key: messageKey(accountId, messageId),
    messageId,
    address: 'BANK',
    senderLabel: 'BANK',
    accountId,
    amount: Math.abs(Number(amount)),
    fee: 0,
    direction,
    balance: null,
    fromOtp: mark === 'otp',
    isDoubtful: false,
    isClear: true,
    isCertain: true,
    says: null,
    mark: null,
    isSigned: false,
    receivedAt: at(time),
    body: text,
    ...more,
  };
}
