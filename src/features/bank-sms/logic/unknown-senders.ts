// Somebody writes like a bank, and no account knows them: the person may have forgotten to link that number.
import type { UnknownSenderVerdict } from '#core/model/enums.ts';
import { type PhoneMessage, receiptOfStranger } from './account-messages.ts';
import type { UnknownSender } from './message.ts';
import type { BankReceipt } from './reading/read-message.ts';
import { areSameSender } from './senders.ts';

export function looksLikeBank({ isPromotional, signals }: BankReceipt): boolean {
  if (isPromotional) return false;
  if (signals.has('balance') || signals.size > 2) return true;
  const isTelling = signals.has('gluedAmount') || signals.has('maskedCard') || signals.has('signedAmount');
  return signals.size === 2 && isTelling;
}

function verdictOn(message: PhoneMessage): UnknownSenderVerdict {
  const receipt = receiptOfStranger(message);
  if (!receipt || receipt.fromOtp || !looksLikeBank(receipt)) return 'notBankSms';
  return receipt.signals.has('balance') ? 'decisive' : 'likely';
}

/** @param known the addresses that are linked to an account, and those that the person said are no bank */
export function findUnknownSenders(
  messages: readonly PhoneMessage[],
  known: readonly string[],
): readonly UnknownSender[] {
  const strangers = Map.groupBy(
    messages.filter(({ type }) => type !== 2),
    ({ address }) => address.trim(),
  );
  return [...strangers].flatMap(([address, all]) => {
    if (!address || known.some((other) => areSameSender(address, other))) return [];
    const verdicts = all.map(verdictOn);
    const latest = all.findLast((_, index) => verdicts[index] !== 'notBankSms');
    if (!latest) return [];
    return {
      address,
      body: latest.body,
      count: verdicts.filter((verdict) => verdict !== 'notBankSms').length,
      receivedAt: latest.date,
      isDecisive: verdicts.includes('decisive'),
    };
  });
}
