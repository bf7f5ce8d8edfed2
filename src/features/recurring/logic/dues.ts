// What a recurring payment adds to the dues of the coming year.
import { type DueEntry, daysUntilDue } from '#core/model/due.ts';
import { duesOfRule as timesDue } from '#core/model/dues.ts';
import type { When } from '#core/model/jalali.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { recordsItself } from '#core/model/recurring.ts';

function sameDayNextYear(today: When): Date {
  const end = new Date(today);
  end.setDate(end.getDate() + 366);
  end.setHours(23, 59, 59, 999);
  return end;
}

/**
 * What records itself is never late: it waits until its phone has heard from the others.
 * @param payments what was paid for it, the newest first
 */
export const duesOfRule = (
  rule: RecurringTransaction,
  payments: readonly Transaction[],
  today: When,
  opens: DueEntry['opens'],
): readonly DueEntry[] =>
  timesDue(rule, payments, sameDayNextYear(today))
    .filter((due) => !recordsItself(rule) || daysUntilDue(due, today) >= 0)
    .map((due) => ({ ...due, opens }));
