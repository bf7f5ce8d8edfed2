// The schedule of a plan: what was paid, what is due next, what follows, until nothing is left. Everything that tells of
// installments reads it, so that one rule decides everywhere which one is due and how much of it is open.
import { dayNumber } from '../day-number.ts';
import type { AghsatEntryState } from '../enums/installments.ts';
import type { When } from '../jalali.ts';
import { readAmount } from '../money.ts';
import type { Aghsat, AghsatItem } from '../records/aghsat.ts';
import { roundAway } from '../round.ts';
import { dueDateOfNumber, openDueDate } from './due-dates.ts';
import { monthlyShare, monthsPaid, slack, slackAfter } from './monthly-purchase.ts';
import { asPaid, dust, isPaid, isSettled, planPaid, planRemaining, sumItemAmounts } from './plan.ts';

export interface InstallmentScheduleItem {
  /** 0 for the first installment. */
  readonly index: number;
  readonly amount: number;
  /** The part of a begun installment that is paid. */
  readonly partPaid: number;
  /** What is still to be paid of it. */
  readonly left: number;
  readonly state: AghsatEntryState;
  readonly dueDate: Date | null;
  /** Below 0 when the day has passed. */
  readonly daysToDue: number | null;
  /** The first one that is not paid. */
  readonly isCurrent: boolean;
  readonly paidAt: string | null;
  /** The payment item that paid it or began to. */
  readonly itemId: string | null;
}

/** More than any form takes. */
export const mostInstallments = 600;

const byPaymentDate = (a: AghsatItem, b: AghsatItem) =>
  +new Date(a.tarikhPardakht ?? 0) - +new Date(b.tarikhPardakht ?? 0);

const paidItemsOf = (plan: Aghsat): readonly AghsatItem[] => plan.items.filter(isPaid).toSorted(byPaymentDate);

export function buildInstallmentSchedule(plan: Aghsat, now: When): readonly InstallmentScheduleItem[] {
  const paid = paidItemsOf(plan);
  return [...paid.map((item, index) => paidEntry(plan, item, index, now)), ...openEntries(plan, paid.length, now)];
}

const daysUntil = (date: Date | null, now: When) => date && dayNumber(date) - dayNumber(now);

function paidEntry({ aghsatBanki }: Aghsat, item: AghsatItem, index: number, now: When): InstallmentScheduleItem {
  const dueDate = aghsatBanki && dueDateOfNumber(aghsatBanki, index);
  return {
    index,
    amount: readAmount(item.mablagh),
    partPaid: 0,
    left: 0,
    state: 'paid',
    dueDate,
    daysToDue: daysUntil(dueDate, now),
    isCurrent: false,
    paidAt: asPaid([item]).toSorted(byPaymentDate).at(-1)!.tarikhPardakht,
    itemId: item.id,
  };
}

/** Nothing once the plan is settled, whatever its terms say. */
function openEntries(plan: Aghsat, paidCount: number, now: When): InstallmentScheduleItem[] {
  if (isSettled(plan)) return [];
  const { begun, amounts } = openAmounts(plan, paidCount);
  const lastOpenItem = plan.items.findLast((item) => !isPaid(item));
  let covered = begun;
  return amounts.map((amount, ahead) => {
    const partPaid = Math.min(covered, amount);
    covered -= partPaid;
    const dueDate = openDueDate(plan, ahead);
    const daysToDue = daysUntil(dueDate, now);
    const isCurrent = ahead === 0;
    return {
      index: paidCount + ahead,
      amount,
      partPaid,
      left: amount - partPaid,
      state: daysToDue === null ? 'pendingSetup' : daysToDue < 0 ? 'overdue' : isCurrent ? 'current' : 'upcoming',
      dueDate,
      daysToDue,
      isCurrent,
      paidAt: null,
      itemId: isCurrent ? (lastOpenItem?.id ?? null) : null,
    };
  });
}

/** The open installments, and how much of them is paid already. */
function openAmounts(plan: Aghsat, paidCount: number): { readonly begun: number; readonly amounts: readonly number[] } {
  const share = monthlyShare(plan);
  if (share > 0) {
    const months = monthsPaid(planPaid(plan), share);
    const begun = Math.max(planPaid(plan) - months * share, 0);
    return { begun, amounts: divide(planRemaining(plan) + begun, share, mostInstallments, slackAfter(months)) };
  }
  const begun = sumItemAmounts(plan.items.filter((item) => !isPaid(item)));
  const rest = planRemaining(plan) + begun;
  const terms = plan.aghsatBanki;
  if (!terms) return { begun, amounts: [rest] };
  const count = Math.min(Math.max(terms.teadadAghsat - paidCount, 1), mostInstallments);
  const typed = readAmount(terms.mablahgEachAghsat);
  return { begun, amounts: divide(rest, typed > 0 ? typed : Math.max(roundAway(rest / count), 1), count) };
}

/** Equal amounts until the rest is used up. The last one takes what is left, also when that is a little more. */
function divide(rest: number, each: number, most: number, room = slack): number[] {
  const amounts: number[] = [];
  for (let left = rest; left > dust; left -= each) {
    const isLast = amounts.length === most - 1 || left - each <= each * room;
    amounts.push(isLast ? left : each);
    if (isLast) break;
  }
  return amounts;
}
