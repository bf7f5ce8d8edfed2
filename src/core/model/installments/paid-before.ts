// Installments that were paid before their loan was entered here.
import { idBeside } from '../ids.ts';
import type { When } from '../jalali.ts';
import { amountText } from '../money.ts';
import type { Aghsat } from '../records/aghsat.ts';
import { withItems } from './payments.ts';
import { buildInstallmentSchedule } from './schedule.ts';

/** A new loan whose first installments are paid. Each is dated on its due date; no payment of the app stands behind it. */
export function withPaidBefore(plan: Aghsat, count: number, now: When): Aghsat {
  const paid = buildInstallmentSchedule(plan, now).slice(0, Math.max(count, 0));
  return withItems(
    plan,
    paid.map(({ index, amount, dueDate }) => ({
      id: idBeside(plan.id, index + 1),
      // Who paid ahead has paid already.
      tarikhPardakht: dueDate && new Date(Math.min(+dueDate, +new Date(now))).toISOString(),
      mablagh: amountText(amount),
      status: 'paid',
      description: null,
      madrakCount: 0,
      transactions: [],
    })),
  );
}
