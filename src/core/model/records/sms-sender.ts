// The address from which a bank sends its messages, linked to an account. A bank may write of several from one address.
import { byServer, date, flag, id, record, text, textOr, textsOrNull, unlessEmpty } from '../record.ts';

export const SmsSender = record('SmsSender', {
  id,
  name: textOr(''),
  sender: textOr(''),
  isActive: flag(true),
  description: text,
  hesabBankiId: textOr(''),
  /** The last digits of the account's cards and numbers, as its messages name them. */
  marks: unlessEmpty(textsOrNull),
  createdAt: byServer(date),
});
export type SmsSender = ReturnType<typeof SmsSender.read>;
