// What a person has entered about a recurring payment, and the record that it stands for.

import { newId } from '#core/model/ids.ts';
import { addMonths, dayInMonth, jalaliMonthLength, toJalali } from '#core/model/jalali.ts';
import { readAmount, rialCurrencyId } from '#core/model/money.ts';
import { nextOccurrence } from '#core/model/occurrences.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { recordsItself } from '#core/model/recurring.ts';
import { fromTodayOn } from './occurrences.ts';

export interface RuleForm {
  /** hazine (expense) or daramad (income); an older payment may be a transfer */
  readonly type: string;
  readonly title: string;
  /** fixed or variable */
  readonly amountMode: string;
  /** Plain text: Latin digits, "." before a fraction. */
  readonly amountText: string;
  readonly currencyId: string;
  /** roozane, haftegi, mahane or salane */
  readonly interval: string;
  readonly intervalCount: number;
  readonly startDate: Date;
  readonly endDate: Date | null;
  readonly categoryId: string | null;
  readonly accountId: string | null;
  readonly description: string;
  /** auto or manual */
  readonly confirmMode: string;
}

export const newRuleForm = (now: Date, currencyId: string, prefill: Partial<RuleForm> = {}): RuleForm => ({
  type: 'hazine',
  title: '',
  amountMode: 'fixed',
  amountText: '',
  currencyId,
  interval: 'mahane',
  intervalCount: 1,
  startDate: now,
  endDate: null,
  categoryId: null,
  accountId: null,
  description: '',
  confirmMode: 'manual',
  ...prefill,
});

export const formOfRule = (rule: RecurringTransaction): RuleForm => ({
  type: rule.transactionType,
  title: rule.title ?? '',
  amountMode: rule.amountMode,
  amountText: rule.mablagh,
  // An amount without a currency is one in rials.
  currencyId: rule.currencyId || rialCurrencyId,
  interval: rule.interval,
  intervalCount: Math.max(rule.intervalCount, 1),
  startDate: new Date(rule.startDate),
  endDate: rule.endDate ? new Date(rule.endDate) : null,
  categoryId: rule.categoryId,
  accountId: rule.hesabBankiId,
  description: rule.description ?? '',
  confirmMode: rule.confirmMode,
});

/** An amount that changes is asked for each time, so such a payment cannot record itself. */
export const withAmountMode = (form: RuleForm, amountMode: string): RuleForm => ({
  ...form,
  amountMode,
  confirmMode: amountMode === 'variable' ? 'manual' : form.confirmMode,
});

export const withType = (form: RuleForm, type: string): RuleForm =>
  type === form.type ? form : { ...form, type, categoryId: null };

/** A payment that records itself has to know everything. */
export const missingInRule = ({ amountMode, amountText, confirmMode, categoryId, accountId }: RuleForm) => ({
  amount: amountMode !== 'variable' && !(readAmount(amountText) > 0),
  category: confirmMode === 'auto' && !categoryId,
  account: confirmMode === 'auto' && !accountId,
});

/**
 * @param held the payment as it was; undefined for a new one
 * @param isGuess the form was filled in from the past, not by the person
 */
export function recordOfRule(
  form: RuleForm,
  held: RecurringTransaction | undefined,
  isGuess: boolean,
  now: Date,
): RecurringTransaction {
  const { interval, intervalCount, startDate, endDate } = form;
  const start = startDate.toISOString();
  const base = held ?? RecurringTransaction.read({ id: newId(), startDate: start, nextRunAt: start });
  const isSameStart = Date.parse(base.startDate) === +startDate;
  const rule = {
    ...base,
    title: form.title.trim() || null,
    transactionType: form.type,
    mablagh: form.amountText.trim() || '0',
    currencyId: form.currencyId,
    categoryId: form.categoryId,
    hesabBankiId: form.accountId,
    description: form.description.trim() || null,
    interval,
    intervalCount,
    startDate: isSameStart ? base.startDate : start,
    endDate: endDate?.toISOString() ?? null,
    confirmMode: form.confirmMode,
    amountMode: form.amountMode,
  };
  const isSameSchedule = isSameStart && base.interval === interval && Math.max(base.intervalCount, 1) === intervalCount;
  const scheduled = isSameSchedule ? rule : { ...rule, nextRunAt: firstAfterLastRun(rule, base).toISOString() };
  // Only a first day that the person chose brings payments of the past with it.
  const mayCatchUp = held ? recordsItself(held) : !isGuess;
  return mayCatchUp ? scheduled : fromTodayOn(scheduled, now);
}

/**
 * A payment of every month, due from now on. Told in a month that lacks its day it begins in an earlier one: its first day says on
 * which day of longer months it is due.
 */
export function ruleOfMonthDay(form: RuleForm, day: number, now: Date): RecurringTransaction {
  const today = toJalali(now);
  const next = day < today.day ? addMonths(today, 1) : today;
  const monthsBefore = [0, -1, -2, -3, -4, -5, -6].map((count) => addMonths(next, count));
  const begins = monthsBefore.find(({ year, month }) => jalaliMonthLength(year, month) >= day) ?? next;
  const rule = recordOfRule({ ...form, startDate: dayInMonth(begins, day) }, undefined, true, now);
  return { ...rule, nextRunAt: dayInMonth(next, day).toISOString() };
}

const mostSteps = 2000;

/** The first time of a schedule that is not over by then. */
function firstFrom(rule: RecurringTransaction, isOver: (date: Date) => boolean): Date {
  let next = new Date(rule.startDate);
  for (let step = 0; step < mostSteps && isOver(next); step++) next = nextOccurrence(rule, next);
  return next;
}

/** A new schedule goes on where the old one had come to: what was paid early is not due again. */
function firstAfterLastRun(rule: RecurringTransaction, before: RecurringTransaction): Date {
  const open = Date.parse(before.nextRunAt);
  if (!before.lastRunAt) {
    return rule.startDate === before.startDate ? firstFrom(rule, (date) => +date < open) : new Date(rule.startDate);
  }
  const settled = firstFrom(before, (date) => +nextOccurrence(before, date) < open);
  const last = Math.max(Date.parse(before.lastRunAt), +settled);
  return firstFrom(rule, (date) => +date <= last);
}
