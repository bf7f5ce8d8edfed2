// Messages from banks and what is read from them.

export const SmsEnableResult = ['denied', 'granted', 'permanentlyDenied', 'unsupported'] as const;
/**
 * Every outcome is a non-empty string, so 'denied' is as truthy as 'granted': compare with the
 * name.
 */
export type SmsEnableResult = (typeof SmsEnableResult)[number];

export const BankReceiptSignal = [
  'accountRef',
  'balance',
  'gluedAmount',
  'maskedCard',
  'signedAmount',
  'timestamp',
  'traceRef',
] as const;
export type BankReceiptSignal = (typeof BankReceiptSignal)[number];

export const SmsMockup = ['appInfoPerm', 'autostart', 'battery', 'restricted', 'sms'] as const;
export type SmsMockup = (typeof SmsMockup)[number];

/**
 * 'notBankSms' is a verdict like the others, not a missing one, so a test for presence does not
 * filter it out.
 */
export const UnknownSenderVerdict = ['decisive', 'likely', 'notBankSms'] as const;
export type UnknownSenderVerdict = (typeof UnknownSenderVerdict)[number];
