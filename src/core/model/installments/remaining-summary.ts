// What is still to be paid on several plans together.
import type { Aghsat } from '../records/aghsat.ts';
import { type InRials, isSettled, planPaid, planRemaining, planTotal } from './plan.ts';

export interface RemainingRow {
  readonly plan: Aghsat;
  /** In rials; null for a currency without a rate: it is shown by itself and not counted. */
  readonly remaining: number | null;
}

export interface RemainingSummary {
  /** The largest first. */
  readonly rows: readonly RemainingRow[];
  readonly totalRemaining: number;
  /** From 0 to 1. */
  readonly paidRatio: number;
  /** Something could not be counted. */
  readonly isPartial: boolean;
}

/** Settled plans count only when there are no others. */
export function remainingSummaryOf(plans: readonly Aghsat[], inRials: InRials): RemainingSummary {
  const open = plans.filter((plan) => !isSettled(plan));
  const counted = open.length > 0 ? open : plans;
  const sumOf = (amountOf: (plan: Aghsat) => number) =>
    counted.reduce((sum, plan) => sum + (inRials(amountOf(plan), plan.currencyId) ?? 0), 0);
  const rows = counted.map((plan) => ({ plan, remaining: inRials(planRemaining(plan), plan.currencyId) }));
  const total = sumOf(planTotal);
  return {
    rows: rows.sort((a, b) => (b.remaining ?? 0) - (a.remaining ?? 0)),
    totalRemaining: Math.max(sumOf(planRemaining), 0),
    paidRatio: total > 0 ? Math.min(Math.max(sumOf(planPaid) / total, 0), 1) : 0,
    isPartial: rows.some(({ remaining }) => remaining === null),
  };
}
