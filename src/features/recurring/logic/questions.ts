// What is worth asking about a payment that waits for its person: whether a recorded transaction was it, and whether it
// is still paid at all.

import type { RecurringQuestion } from '#core/model/enums.ts';
import { readAmount } from '#core/model/money.ts';
import { dueOccurrences } from '#core/model/occurrences.ts';
import type { ExpectedPayment } from '#core/model/payment-matches.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { isRuleEnded } from '#core/model/recurring.ts';
import { dueDayOf } from '#core/state/hidden-questions.ts';

/** Names of the questions, as the answers to them are remembered. The first comes back with the next due date. */
export const stillPayingKey = ({ id, nextRunAt }: RecurringTransaction) =>
  `recurring.still.${id}.${dueDayOf(nextRunAt)}`;
export const matchKey = (rule: RecurringTransaction, transaction: Transaction) =>
  `match.recurring.${rule.id}.${transaction.id}`;

export const unpaidOccurrenceCount = (rule: RecurringTransaction, now: Date): number =>
  rule.confirmMode === 'manual' && !isRuleEnded(rule) ? dueOccurrences(rule, now).length : 0;

/** What a recorded transaction would look like that was the payment due; undefined when there is nothing to look for. */
export function awaitedPayment(rule: RecurringTransaction, now: Date): ExpectedPayment | undefined {
  const { transactionType, mablagh, currencyId, hesabBankiId, categoryId, nextRunAt } = rule;
  const isAsked = rule.confirmMode === 'manual' && rule.amountMode !== 'variable' && !isRuleEnded(rule);
  if (!isAsked || transactionType === 'enteghal' || new Date(nextRunAt) > now) return;
  const money = { amount: readAmount(mablagh), currencyId, accountId: hesabBankiId };
  return { transactionType, ...money, categoryId, due: nextRunAt };
}

/** Whoever has let two payments pass is first asked whether there are any. */
export function chooseRecurringQuestion(
  rule: RecurringTransaction,
  hasMatch: boolean,
  isHidden: (question: string) => boolean,
  now: Date,
): RecurringQuestion | undefined {
  if (unpaidOccurrenceCount(rule, now) >= 2 && !isHidden(stillPayingKey(rule))) return 'stillPaying';
  return hasMatch ? 'match' : undefined;
}
