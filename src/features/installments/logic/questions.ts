// What is worth asking about an open plan: whether a late installment was paid, whether a recorded transaction was it, and
// what is missing to follow the plan.

import { dayNumber } from '#core/model/day-number.ts';
import type { AghsatQuestion } from '#core/model/enums/installments.ts';
import type { When } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { ExpectedPayment } from '#core/model/payment-matches.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { overdueKey } from '#core/state/hidden-questions.ts';
import type { PlanView } from './plan-view.ts';

/** Names of the questions, as the answers to them are remembered. The first comes back with the next due date. */
const lateKey = ({ id }: Aghsat, due: Date) => overdueKey('aghsat', id, due.toISOString());
export const matchKey = ({ id }: Aghsat, transaction: Transaction) => `match.aghsat.${id}.${transaction.id}`;
export const missingKey = (what: 'taraf' | 'terms' | 'account', { id }: Aghsat) => `aghsat.${what}.${id}`;

/** A late installment may have been paid long after its day. */
const daysAfter = 90;

/** What the payment of the next installment looks like among the transactions; undefined when there is none to look for. */
export function awaitedPayment({ plan, next, isReceived }: PlanView): ExpectedPayment | undefined {
  const { hesabBankiId: accountId, currencyId } = plan;
  if (isReceived || !next?.dueDate || !accountId) return;
  return { transactionType: 'hazine', amount: next.left, currencyId, accountId, due: next.dueDate, daysAfter };
}

/** What was spent before the last payment paid for something else. */
export function sinceLastPayment({ lastPaid }: PlanView, transactions: readonly Transaction[]): readonly Transaction[] {
  const last = lastPaid?.tarikhPardakht;
  return last
    ? transactions.filter(({ tarikh }) => tarikh !== null && new Date(tarikh) > new Date(last))
    : transactions;
}

const needsTerms = ({ aghsatType, aghsatShakhs }: Aghsat) =>
  aghsatType !== 'banki' && !(readAmount(aghsatShakhs?.mablaghMahane) > 0);

export function choosePlanQuestion(
  { plan, next, isReceived, status }: PlanView,
  hasMatch: boolean,
  isHidden: (question: string) => boolean,
  today: When,
): AghsatQuestion | undefined {
  if (status === 'paid') return;
  const due = next?.dueDate;
  if (due && dayNumber(due) < dayNumber(today) && !isHidden(lateKey(plan, due))) return 'overdue';
  if (hasMatch) return 'retroMatch';
  if (!plan.tarafNoe && !isHidden(missingKey('taraf', plan))) return 'taraf';
  if (isReceived) return;
  if (needsTerms(plan) && !isHidden(missingKey('terms', plan))) return 'terms';
  return plan.hesabBankiId || isHidden(missingKey('account', plan)) ? undefined : 'account';
}
