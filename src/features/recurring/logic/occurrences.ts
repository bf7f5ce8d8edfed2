// When a recurring payment falls due, and the transaction that each occurrence becomes.
import { dayNumber } from '#core/model/day-number.ts';
import { idFromName } from '#core/model/ids.ts';
import { addJalaliMonths, jalaliMonthLength, jalaliToDate, toJalali } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Transaction } from '#core/model/records/transaction.ts';

const months: Readonly<Record<string, number>> = { salane: 12 };
const days: Readonly<Record<string, number>> = { roozane: 1, haftegi: 7 };

/** The occurrence after that one. What is due on the 31st is due on the last day of a shorter month, and then again on the 31st. */
export function nextOccurrence(rule: RecurringTransaction, due: Date): Date {
  const count = Math.max(rule.intervalCount, 1);
  const stride = days[rule.interval];
  if (stride) {
    const next = new Date(due);
    next.setDate(next.getDate() + stride * count);
    return next;
  }
  const next = addJalaliMonths(due, (months[rule.interval] ?? 1) * count);
  const from = toJalali(due);
  const usualDay = toJalali(rule.startDate).day;
  const wasCut = from.day < usualDay && from.day === jalaliMonthLength(from.year, from.month);
  if (!wasCut) return next;
  const { year, month } = toJalali(next);
  const full = jalaliToDate(year, month, Math.min(usualDay, jalaliMonthLength(year, month)));
  full.setHours(due.getHours(), due.getMinutes(), due.getSeconds(), due.getMilliseconds());
  return full;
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

const occurrences = '6f9619ff-8b86-4011-b42d-00cf4fc964ff';

/** The same on every device, so that no occurrence is recorded twice. */
export const occurrenceKey = (ruleId: string, due: Date): Promise<string> =>
  idFromName(occurrences, `${ruleId}|${due.toISOString()}`);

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

/** Such a payment records itself on its day; the others wait for the person. */
export const recordsItself = ({ confirmMode, amountMode }: RecurringTransaction): boolean =>
  confirmMode !== 'manual' && amountMode !== 'variable';
