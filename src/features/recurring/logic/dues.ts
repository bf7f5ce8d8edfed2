// What a recurring payment adds to the dues of the coming year.
import type { DueEntry } from '#core/model/due.ts';
import { duesOfRule as timesDue } from '#core/model/dues.ts';
import type { When } from '#core/model/jalali.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Transaction } from '#core/model/records/transaction.ts';

function sameDayNextYear(today: When): Date {
  const end = new Date(today);
  end.setDate(end.getDate() + 366);
  end.setHours(23, 59, 59, 999);
  return end;
}

/** @param payments what was paid for it, the newest first */
export const duesOfRule = (
  rule: RecurringTransaction,
  payments: readonly Transaction[],
  today: When,
  opens: DueEntry['opens'],
): readonly DueEntry[] => timesDue(rule, payments, sameDayNextYear(today)).map((due) => ({ ...due, opens }));
