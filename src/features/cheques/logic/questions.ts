// What is worth asking about an open cheque: what became of it, whether a recorded transaction was it, and which account
// it belongs to.
import { isChequeOverdue, isChequeSettled } from '#core/model/cheques.ts';
import { dayNumber } from '#core/model/day-number.ts';
import type { ChekQuestion } from '#core/model/enums.ts';
import type { When } from '#core/model/jalali.ts';
import type { Chek } from '#core/model/records/chek.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { overdueKey } from '#core/state/hidden-questions.ts';

/** Names of the questions, as the answers to them are remembered. The first comes back with the next due date. */
export const overdueChequeKey = ({ id, tarikhSarRasid }: Chek) => overdueKey('chek', id, tarikhSarRasid);
export const matchKey = (cheque: Chek, transaction: Transaction) => `match.chek.${cheque.id}.${transaction.id}`;
export const accountKey = ({ id }: Chek) => `chek.account.${id}`;

export function chooseChequeQuestion(
  cheque: Chek,
  hasMatch: boolean,
  isHidden: (question: string) => boolean,
  today: When,
): ChekQuestion | undefined {
  if (isChequeSettled(cheque)) return;
  if (isChequeOverdue(cheque, today) && !isHidden(overdueChequeKey(cheque))) return 'overdue';
  if (hasMatch) return 'cleared';
  return cheque.hesabBankiId || isHidden(accountKey(cheque)) ? undefined : 'account';
}

const fewDays = 14;

/** The bank cashes a cheque on its day, whenever somebody says so here. Its message is found by that day. */
export function likelyClearing({ tarikhSarRasid }: Chek, now: Date): Date {
  if (!tarikhSarRasid) return now;
  const late = dayNumber(now) - dayNumber(tarikhSarRasid);
  return late > 0 && late <= fewDays ? new Date(tarikhSarRasid) : now;
}
