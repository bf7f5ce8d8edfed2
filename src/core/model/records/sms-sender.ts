// The address from which a bank sends its messages, linked to an account.
import { byServer, date, flag, id, record, text, textOr } from '../record.ts';

export const SmsSender = record('SmsSender', {
  id,
  name: textOr(''),
  sender: textOr(''),
  isActive: flag(true),
  description: text,
  hesabBankiId: textOr(''),
  createdAt: byServer(date),
});
export type SmsSender = ReturnType<typeof SmsSender.read>;
