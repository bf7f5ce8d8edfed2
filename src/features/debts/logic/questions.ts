// What is worth asking about an open debt: whether it was paid, and when it will be.
import { isDebtOverdue, paymentTypeOf, type RepaymentProgress } from '#core/model/debts.ts';
import type { TalabQuestion } from '#core/model/enums.ts';
import type { When } from '#core/model/jalali.ts';
import type { ExpectedPayment } from '#core/model/payment-matches.ts';
import type { Talab } from '#core/model/records/talab.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { overdueKey } from '#core/state/hidden-questions.ts';

/** Names of the questions, as the answers to them are remembered. */
export const dueDateKey = ({ id }: Talab) => `talab.due.${id}`;
export const matchKey = (debt: Talab, transaction: Transaction) => `match.talab.${debt.id}.${transaction.id}`;

/** Without a due date it may have been paid at any time of the last months. */
const daysBefore = { withDueDate: 14, without: 120 };

export function awaitedRepayment(
  debt: Talab,
  { settled, remaining }: RepaymentProgress,
  today: When,
): ExpectedPayment | undefined {
  if (settled) return;
  const { sarResid, currencyId, hesabBankiId: accountId } = debt;
  return {
    transactionType: paymentTypeOf(debt),
    amount: remaining,
    currencyId,
    accountId,
    categoryId: debt.categoryId,
    due: sarResid ?? today,
    daysBefore: sarResid ? daysBefore.withDueDate : daysBefore.without,
  };
}

export function chooseDebtQuestion(
  debt: Talab,
  progress: RepaymentProgress,
  hasMatch: boolean,
  isHidden: (question: string) => boolean,
  today: When,
): TalabQuestion | undefined {
  const { id, sarResid } = debt;
  if (progress.settled) return;
  if (sarResid && isDebtOverdue(debt, progress, today) && !isHidden(overdueKey('talab', id, sarResid))) {
    return 'overdue';
  }
  if (hasMatch) return 'match';
  return sarResid || isHidden(dueDateKey(debt)) ? undefined : 'dueDate';
}
