// What a household has to pay in a cycle, whatever else it plans: installments, its own cheques, recurring payments.
import { chequeName, isChequeReceived, isChequeSettled } from '../cheques.ts';
import { dayNumber, startOfDay } from '../day-number.ts';
import type { ObligationKind } from '../enums.ts';
import { isReceivable } from '../installments/plan.ts';
import { buildInstallmentSchedule } from '../installments/schedule.ts';
import type { When } from '../jalali.ts';
import { type CurrencyRates, readAmount, rialsOf } from '../money.ts';
import { dueOccurrences, expectedAmount } from '../occurrences.ts';
import type { Aghsat } from '../records/aghsat.ts';
import type { Chek } from '../records/chek.ts';
import type { RecurringTransaction } from '../records/recurring-transaction.ts';
import type { Transaction } from '../records/transaction.ts';
import { flowOfRule } from '../recurring.ts';
import { isInCycle, type PlanCycle } from './cycle.ts';

/**
 * `rials` includes `paid`, so what is still to be paid is the difference. An obligation paid in
 * full therefore keeps its sum and stays in the list.
 */
export interface Obligation {
  readonly kind: ObligationKind;
  /** As the person called it; may be empty. */
  readonly name: string;
  /** For the whole cycle, in rials. */
  readonly rials: number;
  /** What was paid of it already. */
  readonly paid: number;
}

/**
 * Lists may hold more than the household owes: receivable plans, received cheques and rules for
 * income are dropped by `obligationsIn`.
 */
export interface Obliging {
  readonly plans: readonly Aghsat[];
  readonly cheques: readonly Chek[];
  readonly rules: readonly RecurringTransaction[];
  /** What was paid for the rules in the last months, the newest first. */
  readonly payments: readonly Transaction[];
  readonly rates: CurrencyRates;
}

/** The dearest first. What is late has to be paid in this cycle, too. */
export function obligationsIn(cycle: PlanCycle, household: Obliging, today: When): readonly Obligation[] {
  // Every plan, cheque and rule that is owed yields one obligation, even if nothing of it falls
  // into the cycle; the filter on `rials` then removes those empty ones.
  return [
    ...household.plans.filter((plan) => !isReceivable(plan)).map((plan) => installments(plan, cycle, household, today)),
    ...household.cheques
      .filter((cheque) => !isChequeReceived(cheque))
      .map((cheque) => ownCheque(cheque, cycle, household)),
    ...household.rules.filter((rule) => flowOfRule(rule) === 'out').map((rule) => payments(rule, cycle, household)),
  ]
    .filter(({ rials }) => rials > 0)
    .sort((a, b) => b.rials - a.rials);
}

/**
 * Without a lower bound, so that a debt from an earlier cycle still counts as open. Paid sums are
 * tested with `isInCycle` instead, or old payments would count again in every later cycle.
 */
const isDueBy = ({ to }: PlanCycle, when: When) => dayNumber(when) <= dayNumber(to);

/**
 * Paid parts go by the day of payment, open ones by the due day: an installment due last month but
 * paid in this cycle counts here as paid.
 */
function installments(plan: Aghsat, cycle: PlanCycle, { rates }: Obliging, today: When): Obligation {
  // An amount whose rate is unknown counts as 0 rather than spoiling the sum.
  const inRials = (amount: number) => rates.inRials(amount, plan.currencyId) ?? 0;
  let [paid, open] = [0, 0];
  for (const { amount, left, paidAt, dueDate } of buildInstallmentSchedule(plan, today)) {
    if (paidAt && isInCycle(cycle, paidAt)) paid += inRials(amount);
    // `left`, not `amount`: of an installment paid in part, just the rest is open. One without a
    // due day is left out.
    if (left > 0 && dueDate && isDueBy(cycle, dueDate)) open += inRials(left);
  }
  return { kind: 'aghsat', name: plan.title, rials: paid + open, paid };
}

/**
 * A cheque counts whole or not at all, and by its due day in both cases. `isChequeSettled` has to
 * hold for 'vosul_shode', or a cashed cheque would count twice.
 */
function ownCheque(cheque: Chek, cycle: PlanCycle, { rates }: Obliging): Obligation {
  const { vaziat, tarikhSarRasid, mablagh, currencyId } = cheque;
  const rials = rates.inRials(readAmount(mablagh), currencyId) ?? 0;
  const paid = vaziat === 'vosul_shode' && isInCycle(cycle, tarikhSarRasid) ? rials : 0;
  const open = !isChequeSettled(cheque) && isDueBy(cycle, tarikhSarRasid) ? rials : 0;
  return { kind: 'chek', name: chequeName(cheque), rials: paid + open, paid };
}

function payments(rule: RecurringTransaction, cycle: PlanCycle, { payments: all, rates }: Obliging): Obligation {
  // Filtering keeps the newest first, the order in which `expectedAmount` gets them. It sees the
  // payments of earlier months too, not just those of this cycle.
  const own = all.filter(({ recurringTransactionId }) => recurringTransactionId === rule.id);
  const paid = own
    .filter(({ tarikh }) => tarikh && isInCycle(cycle, tarikh))
    .reduce((sum, payment) => sum + (rialsOf(payment, rates) ?? 0), 0);
  const { amount, currencyId } = expectedAmount(rule, own);
  // The bound is the midnight after the last day, so that a due time at any hour of that day lies
  // before it. Each occurrence found is priced at the expected amount, while `paid` sums what was
  // really paid.
  const open = dueOccurrences(rule, startOfDay(cycle.to, 1)).filter((due) => isInCycle(cycle, due)).length;
  return {
    kind: 'recurring',
    name: rule.title?.trim() ?? '',
    rials: paid + open * (rates.inRials(amount, currencyId) ?? 0),
    paid,
  };
}
