// When a recurring payment falls due, how much it is then, and the transaction that it becomes.
import { addMonths, dayInMonth, toJalali } from './jalali.ts';
import { readAmount } from './money.ts';
import type { RecurringTransaction } from './records/recurring-transaction.ts';
import { Transaction } from './records/transaction.ts';

const months: Readonly<Record<string, number>> = { salane: 12 };
const days: Readonly<Record<string, number>> = { roozane: 1, haftegi: 7 };

/**
 * The occurrence after that one. What is due on the 31st is due on the last day of a shorter month, and then again on the
 * 31st. One that still stood on another day when the first day was corrected is followed by one on the right day.
 */
export function nextOccurrence(rule: RecurringTransaction, due: Date): Date {
  const count = Math.max(rule.intervalCount, 1);
  const stride = days[rule.interval];
  if (stride) {
    const next = new Date(due);
    next.setDate(next.getDate() + stride * count);
    return next;
  }
  const month = addMonths(toJalali(due), (months[rule.interval] ?? 1) * count);
  const next = dayInMonth(month, toJalali(rule.startDate).day);
  next.setHours(due.getHours(), due.getMinutes(), due.getSeconds(), due.getMilliseconds());
  return next;
}

const mostAtOnce = 60;

/** What fell due and was neither recorded nor settled yet, the oldest first. */
export function dueOccurrences(rule: RecurringTransaction, now: Date): readonly Date[] {
  const due: Date[] = [];
  const lastDay = rule.endDate ? new Date(rule.endDate).setHours(23, 59, 59, 999) : Number.POSITIVE_INFINITY;
  let next = new Date(rule.nextRunAt);
  while (rule.active && next <= now && +next <= lastDay && due.length < mostAtOnce) {
    due.push(next);
    next = nextOccurrence(rule, next);
  }
  return due;
}

export const transactionOfOccurrence = (rule: RecurringTransaction, id: string, due: Date): Transaction =>
  Transaction.read({
    id,
    mablagh: rule.mablagh,
    currencyId: rule.currencyId,
    transactionType: rule.transactionType,
    categoryId: rule.categoryId,
    hesabBankiId: rule.hesabBankiId,
    hesabBankiMaghsadId: rule.hesabBankiMaghsadId,
    description: rule.description,
    tags: rule.tags,
    includeInReport: rule.includeInReport,
    tarikh: due.toISOString(),
    recurringTransactionId: rule.id,
    recurringDueAt: due.toISOString(),
  });

export interface ExpectedAmount {
  readonly amount: number;
  readonly currencyId: string | null;
}

/** A changing amount is expected to be what it was the last time. */
export function expectedAmount(rule: RecurringTransaction, payments: readonly Transaction[]): ExpectedAmount {
  const last = rule.amountMode === 'variable' ? payments.find(({ tarikh }) => tarikh) : undefined;
  const { mablagh, currencyId } = last ?? rule;
  return { amount: readAmount(mablagh), currencyId };
}
