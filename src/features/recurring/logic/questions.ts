// What is worth asking about a payment that waits for its person: whether a recorded transaction was it, and whether it
// is still paid at all.

import { dayNumber } from '#core/model/day-number.ts';
import type { RecurringQuestion } from '#core/model/enums.ts';
import { readAmount, rialCurrencyId } from '#core/model/money.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { dueDayOf } from '#core/state/hidden-questions.ts';
import { dueOccurrences } from './occurrences.ts';
import { isRuleEnded } from './schedule.ts';

/** Names of the questions, as the answers to them are remembered. The first comes back with the next due date. */
export const stillPayingKey = ({ id, nextRunAt }: RecurringTransaction) =>
  `recurring.still.${id}.${dueDayOf(nextRunAt)}`;
export const matchKey = (rule: RecurringTransaction, transaction: Transaction) =>
  `match.recurring.${rule.id}.${transaction.id}`;

export const unpaidOccurrenceCount = (rule: RecurringTransaction, now: Date): number =>
  rule.confirmMode === 'manual' && !isRuleEnded(rule) ? dueOccurrences(rule, now).length : 0;

const mostDaysApart = 7;
const mostMatches = 3;

/** Transactions that may have been the payment that is due, the most likely first. */
export function matchingTransactions(
  rule: RecurringTransaction,
  transactions: readonly Transaction[],
  now: Date,
): readonly Transaction[] {
  const expected = readAmount(rule.mablagh);
  const isAsked = rule.confirmMode === 'manual' && rule.amountMode !== 'variable' && !isRuleEnded(rule);
  if (!isAsked || rule.transactionType === 'enteghal' || new Date(rule.nextRunAt) > now || !(expected > 0)) return [];
  const due = dayNumber(rule.nextRunAt);
  const today = dayNumber(now);
  const tolerance = Math.max(20_000, expected / 100);
  const found: { transaction: Transaction; days: number; difference: number }[] = [];
  for (const transaction of transactions) {
    const { transactionType, recurringTransactionId, dongTransactionId, hesabBankiId, currencyId, tarikh } =
      transaction;
    if (transactionType !== rule.transactionType || recurringTransactionId || dongTransactionId || !tarikh) continue;
    if (rule.hesabBankiId && hesabBankiId !== rule.hesabBankiId) continue;
    if ((currencyId || rialCurrencyId) !== (rule.currencyId || rialCurrencyId)) continue;
    const difference = Math.abs(readAmount(transaction.mablagh) - expected);
    if (difference > tolerance) continue;
    const day = dayNumber(tarikh);
    const days = Math.abs(day - due);
    if (day <= today && days <= mostDaysApart) found.push({ transaction, days, difference });
  }
  return found
    .sort((a, b) => a.days - b.days || a.difference - b.difference)
    .slice(0, mostMatches)
    .map(({ transaction }) => transaction);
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
