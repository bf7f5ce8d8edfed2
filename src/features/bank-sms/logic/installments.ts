// A debit that looks like the installment which is due on a loan: the bank takes it straight from the account and writes
// of it as of any expense.
import { dayNumber } from '#core/model/day-number.ts';
import { buildInstallmentSchedule } from '#core/model/installments/schedule.ts';
import type { When } from '#core/model/jalali.ts';
import { isHomeCurrency, wholeRials } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import type { BankMessage } from './message.ts';

export interface InstallmentMatch {
  /** The message's key and the plan's id. */
  readonly key: string;
  readonly message: BankMessage;
  readonly planId: string;
  readonly planTitle: string;
  /** From 1. */
  readonly number: number;
  readonly count: number;
  readonly dueDate: Date;
  /** Null after the last one. */
  readonly nextDueDate: Date | null;
}

/** In rials: banks round, and add small fees. */
const dueSlack = 20_000;
/** Who is late pays up to so much of the installment besides. */
const mostPenalty = 0.25;
const mostDaysEarly = 7;
const mostDaysLate = 45;

/** The installment of a bank's loan that is due now; nothing while a part of it is paid. */
function dueOf(plan: Aghsat, now: When) {
  const isTakenByBank = plan.aghsatType === 'banki' && plan.aghsatBanki && plan.hesabBankiId;
  if (!isTakenByBank || (plan.currencyId && !isHomeCurrency(plan.currencyId))) return;
  const schedule = buildInstallmentSchedule(plan, now);
  const due = schedule.find(({ isCurrent }) => isCurrent);
  if (!due?.dueDate || due.partPaid > 0) return;
  return {
    plan,
    rials: wholeRials(due.left, plan.currencyId),
    number: due.index + 1,
    count: schedule.length,
    dueDate: due.dueDate,
    nextDueDate: schedule[due.index + 1]?.dueDate ?? null,
  };
}

/** Each message pays one loan at most, and each loan finds one message. The newest first. */
export function matchInstallments(
  messages: readonly BankMessage[],
  plans: readonly Aghsat[],
  declined: ReadonlySet<string>,
  now: When,
): readonly InstallmentMatch[] {
  const dues = plans.map((plan) => dueOf(plan, now)).filter((due) => due !== undefined);
  const candidates = messages
    .filter(({ direction, fromOtp }) => direction === 'hazine' && !fromOtp)
    .flatMap((message) =>
      dues
        .filter(({ plan }) => plan.hesabBankiId === message.accountId)
        .map((due) => ({
          due,
          message,
          key: `${message.key}|${due.plan.id}`,
          isNamed: /قسط|اقساط|تسهیلات|وام/.test(message.body),
          days: dayNumber(message.receivedAt) - dayNumber(due.dueDate),
          difference: Math.abs(message.amount - due.rials),
        })),
    )
    .filter(({ key, days, difference, message, due, isNamed }) => {
      const isWithPenalty = isNamed && days > 0 && message.amount > due.rials && difference <= due.rials * mostPenalty;
      const isNear = days >= -mostDaysEarly && days <= mostDaysLate;
      return isNear && (difference <= dueSlack || isWithPenalty) && !declined.has(key);
    })
    .sort(
      (a, b) =>
        Number(b.isNamed) - Number(a.isNamed) ||
        Math.abs(a.days) - Math.abs(b.days) ||
        a.difference - b.difference ||
        (a.key < b.key ? -1 : 1),
    );
  const taken = new Set<string>();
  return candidates
    .filter(({ message, due: { plan } }) => {
      if (taken.has(message.key) || taken.has(plan.id)) return false;
      taken.add(message.key).add(plan.id);
      return true;
    })
    .map(({ key, message, due: { plan, number, count, dueDate, nextDueDate } }) => ({
      key,
      message,
      planId: plan.id,
      planTitle: plan.title,
      number,
      count,
      dueDate,
      nextDueDate,
    }))
    .sort((a, b) => b.message.receivedAt - a.message.receivedAt);
}
