// Finds the expense that an income probably gives back.
import { dayMs } from '#core/model/day-number.ts';
import { readAmount } from '#core/model/money.ts';
import { momentOf } from '#core/model/newest-first.ts';
import type { Transaction } from '#core/model/records/transaction.ts';

const refundWords = /برگشت|استرداد|عودت|refund/i;
export const speaksOfRefund = (title: string): boolean => refundWords.test(title);

const longestWait = 45 * dayMs;

export interface Income {
  readonly id: string;
  readonly title: string;
  readonly amount: number;
  readonly currencyId: string;
  readonly date: Date;
}

/**
 * The latest expense of the same amount, or of a larger one when the title speaks of a refund.
 * @param newest newest first
 */
export function findRefundedExpense(income: Income, newest: readonly Transaction[]): Transaction | undefined {
  if (income.amount <= 0) return;
  const latest = +income.date + dayMs;
  const earliest = +income.date - longestWait;
  const mayBePart = speaksOfRefund(income.title);
  let part: Transaction | undefined;
  for (const expense of newest) {
    const moment = momentOf(expense);
    if (moment < earliest) break;
    if (moment > latest || expense.transactionType !== 'hazine' || expense.id === income.id) continue;
    if ((expense.currencyId ?? '') !== income.currencyId) continue;
    const amount = readAmount(expense.mablagh);
    if (Math.abs(amount - income.amount) < 0.5) return expense;
    if (mayBePart && income.amount < amount) part ??= expense;
  }
  return part;
}
