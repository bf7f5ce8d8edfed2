// What the page of one plan shows of it.

import type { AghsatStatus } from '#core/model/enums/installments.ts';
import { asPaid, isReceivable } from '#core/model/installments/plan.ts';
import { planProgressPercent } from '#core/model/installments/report.ts';
import { buildInstallmentSchedule, type InstallmentScheduleItem } from '#core/model/installments/schedule.ts';
import { installmentStatusOf } from '#core/model/installments/status.ts';
import { latestPaymentOf, type PaymentMade } from '#core/model/installments/taking-back.ts';
import type { When } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { Aghsat, AghsatItem } from '#core/model/records/aghsat.ts';

export interface PlanView {
  readonly plan: Aghsat;
  readonly isReceived: boolean;
  readonly status: AghsatStatus;
  readonly schedule: readonly InstallmentScheduleItem[];
  /** The next one to pay; undefined once nothing is left. */
  readonly next: InstallmentScheduleItem | undefined;
  /** Of any amount, the newest first. */
  readonly payments: readonly AghsatItem[];
  /** The money that moved last; it may be a part of an installment. */
  readonly lastPaid: AghsatItem | undefined;
  /** Only this one can be taken back. */
  readonly latest: PaymentMade | undefined;
  /** In percent; 100 only when it is settled. */
  readonly progress: number;
}

const newestFirst = (a: AghsatItem, b: AghsatItem) =>
  +new Date(b.tarikhPardakht ?? 0) - +new Date(a.tarikhPardakht ?? 0);

/** Of several on one day the one that was recorded last comes first. */
const paymentsAmong = (items: readonly AghsatItem[]) =>
  items
    .filter(({ mablagh }) => readAmount(mablagh) > 0)
    .toReversed()
    .sort(newestFirst);

export function viewOfPlan(plan: Aghsat, now: When): PlanView {
  const schedule = buildInstallmentSchedule(plan, now);
  return {
    plan,
    isReceived: isReceivable(plan),
    status: installmentStatusOf(plan, now),
    schedule,
    next: schedule.find(({ left }) => left > 0),
    payments: paymentsAmong(plan.items),
    lastPaid: paymentsAmong(asPaid(plan.items))[0],
    latest: latestPaymentOf(plan),
    progress: planProgressPercent(plan),
  };
}
