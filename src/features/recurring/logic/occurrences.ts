// How the occurrences of a recurring payment are recorded.
import { dayAsHeld, dayNumber } from '#core/model/day-number.ts';
import { idFromName } from '#core/model/ids.ts';
import { nextOccurrence } from '#core/model/occurrences.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { recordsItself } from '#core/model/recurring.ts';

const occurrences = '6f9619ff-8b86-4011-b42d-00cf4fc964ff';

/** The same on every device, so that no occurrence is recorded twice. */
export const occurrenceKey = (ruleId: string, due: Date): Promise<string> =>
  idFromName(occurrences, `${ruleId}|${dayAsHeld(due.toISOString())}`);

const soonDays = 7;

/** What fell due within a week was probably paid on its day. */
export function defaultPaymentDate(due: Date, now: Date): Date {
  const late = dayNumber(now) - dayNumber(due);
  return late >= 0 && late <= soonDays ? due : now;
}

/** Nobody asked a payment to record itself before today, so nothing that fell due earlier becomes a transaction. */
export function fromTodayOn(rule: RecurringTransaction, now: Date): RecurringTransaction {
  if (!recordsItself(rule)) return rule;
  const today = new Date(now).setHours(0, 0, 0, 0);
  let next = new Date(rule.nextRunAt);
  while (+next < today) next = nextOccurrence(rule, next);
  return { ...rule, nextRunAt: next.toISOString() };
}
