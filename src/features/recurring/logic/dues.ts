// What a recurring payment adds to the dues of the coming year.

import type { DueEntry } from '#core/model/due.ts';
import type { When } from '#core/model/jalali.ts';
import { dueOccurrences, expectedAmount } from '#core/model/occurrences.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { flowOfRule } from '#core/model/recurring.ts';

function sameDayNextYear(today: When): Date {
  const end = new Date(today);
  end.setDate(end.getDate() + 366);
  end.setHours(23, 59, 59, 999);
  return end;
}

/** @param payments what was paid for it, the newest first */
export function duesOfRule(
  rule: RecurringTransaction,
  payments: readonly Transaction[],
  today: When,
  opens: DueEntry['opens'],
): readonly DueEntry[] {
  const due = {
    kind: 'recurring',
    id: rule.id,
    title: rule.title?.trim() ?? '',
    ...expectedAmount(rule, payments),
    isEstimate: rule.amountMode === 'variable',
    flow: flowOfRule(rule),
    opens,
  } as const;
  return dueOccurrences(rule, sameDayNextYear(today)).map((date) => ({ ...due, date }));
}
