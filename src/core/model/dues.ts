// What falls due of each kind of record. Calendar, reminders, plan and advice all read these rules.
import { isChequeReceived, isChequeSettled } from './cheques.ts';
import { isDebtOwed, repaymentProgress } from './debts.ts';
import type { Due } from './due.ts';
import { isReceivable } from './installments/plan.ts';
import { buildInstallmentSchedule } from './installments/schedule.ts';
import type { When } from './jalali.ts';
import { readAmount, rialCurrencyId } from './money.ts';
import { dueOccurrences, expectedAmount } from './occurrences.ts';
import type { Aghsat } from './records/aghsat.ts';
import type { OwnCharge } from './records/building.ts';
import type { Chek } from './records/chek.ts';
import { contactName } from './records/contract.ts';
import type { RecurringTransaction } from './records/recurring-transaction.ts';
import type { Talab, TalabPardakht } from './records/talab.ts';
import type { Transaction } from './records/transaction.ts';
import { flowOfRule } from './recurring.ts';

/** Each installment that is still open on a known day. */
export const duesOfPlan = (plan: Aghsat, today: When) =>
  buildInstallmentSchedule(plan, today).flatMap(({ left, dueDate }) =>
    left > 0 && dueDate
      ? {
          kind: 'aghsat' as const,
          id: plan.id,
          title: plan.title,
          date: dueDate,
          amount: left,
          currencyId: plan.currencyId,
          flow: isReceivable(plan) ? ('in' as const) : ('out' as const),
        }
      : [],
  );

/** Undefined once it is settled. */
export function dueOfCheque(cheque: Chek) {
  if (isChequeSettled(cheque)) return;
  const { id, tarafHesabName, tarikhSarRasid, mablagh, currencyId } = cheque;
  return {
    kind: 'chek',
    id,
    title: tarafHesabName?.trim() ?? '',
    date: tarikhSarRasid,
    amount: readAmount(mablagh),
    currencyId,
    flow: isChequeReceived(cheque) ? 'in' : 'out',
  } as const satisfies Due;
}

/** Undefined once it is settled, and without a day. */
export function dueOfDebt(debt: Talab, payments: readonly TalabPardakht[]) {
  const { settled, remaining } = repaymentProgress(debt, payments);
  if (settled || !debt.sarResid) return;
  return {
    kind: 'talab',
    id: debt.id,
    title: debt.mokhatab ? contactName(debt.mokhatab) : '',
    date: debt.sarResid,
    amount: remaining,
    currencyId: debt.currencyId,
    flow: isDebtOwed(debt) ? 'out' : 'in',
  } as const satisfies Due;
}

/** Undefined once it is declared as paid. It belongs to its building. */
export function dueOfCharge({ status, mablagh, dueDate, unit, transaction }: OwnCharge) {
  const date = dueDate ?? transaction?.tarikh;
  if (status !== 'pending' || !date || !unit?.building) return;
  return {
    kind: 'buildingCharge',
    id: unit.building.id,
    title: transaction?.category?.name ?? '',
    date,
    amount: mablagh,
    currencyId: rialCurrencyId,
    flow: 'out',
  } as const satisfies Due;
}

/**
 * Each time up to a moment that was neither recorded nor settled.
 * @param payments what was paid for it, the newest first
 */
export function duesOfRule(rule: RecurringTransaction, payments: readonly Transaction[], until: Date) {
  const due = {
    kind: 'recurring',
    id: rule.id,
    title: rule.title?.trim() ?? '',
    ...expectedAmount(rule, payments),
    isEstimate: rule.amountMode === 'variable',
    flow: flowOfRule(rule),
  } as const;
  return dueOccurrences(rule, until).map((date) => ({ ...due, date }) satisfies Due);
}
