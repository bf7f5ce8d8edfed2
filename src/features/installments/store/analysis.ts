// What the analysis of one plan has to tell. Its tab, its cards and their short forms all go by this.
import { atom } from 'jotai';
import { isPrepayable } from '#core/model/installments/early-payoff.ts';
import { asPaid, isSettled, planPaid } from '#core/model/installments/plan.ts';
import { readAmount } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { perKey } from '#core/state/per-key.ts';
import { todayProvider } from '#core/state/today.ts';
import { type FreedomDay, freedomDayOf } from '../logic/freedom.ts';
import { type LoanValueInUnits, loanValueBlockerOf, loanValueInUnitsOf } from '../logic/loan-value.ts';
import { isFeatureVisible } from '../logic/page-prefs.ts';
import { loanStartOf } from '../logic/unit-measure.ts';
import { installmentPagePrefsProvider } from './page-prefs.ts';
import { debtPlansProvider } from './plans.ts';
import { loanValueUnitProvider, type MeasuredPlan, planInUnit, planInUsualUnit } from './units.ts';

export interface ValuedLoan {
  readonly measured: MeasuredPlan;
  readonly value: LoanValueInUnits;
}

/** The course of a plan that is paid off. */
export interface PaidCourse {
  readonly from: Date;
  readonly to: Date;
  readonly count: number;
}

export interface Analysis {
  readonly plan: Aghsat;
  readonly course: PaidCourse | null;
  readonly loan: ValuedLoan | null;
  /** A loan that cannot be judged until somebody says how much was borrowed. */
  readonly unjudged: MeasuredPlan | null;
  readonly isPrepayable: boolean;
  readonly freedom: FreedomDay | null;
  /** Undefined while prices are read. */
  readonly debt: MeasuredPlan | null | undefined;
}

function courseOf(plan: Aghsat): PaidCourse | null {
  const days = asPaid(plan.items)
    .flatMap(({ tarikhPardakht, mablagh }) =>
      tarikhPardakht && readAmount(mablagh) > 0 ? [new Date(tarikhPardakht)] : [],
    )
    .sort((a, b) => +a - +b);
  const [first, last] = [days[0], days.at(-1)];
  if (!isSettled(plan) || !first || !last) return null;
  return { from: loanStartOf(plan).date ?? first, to: last, count: days.length };
}

/** Null where there is nothing to tell, and for whoever wants the pages simple. */
export const analysisOfPlan = perKey((id) =>
  atom((get): Analysis | null => {
    const prefs = get(installmentPagePrefsProvider);
    const plan = get(debtPlansProvider).find((debt) => debt.id === id);
    if (!plan || prefs.simple) return null;
    const unit = get(loanValueUnitProvider);
    const measured = unit && plan.aghsatBanki && get(planInUnit(id, unit));
    const value = measured && loanValueInUnitsOf(measured.measure);
    const showsFreedom = isFeatureVisible(prefs, 'freedom') && planPaid(plan) > 0;
    const found = {
      course: courseOf(plan),
      loan: value ? { measured, value } : null,
      unjudged: measured && loanValueBlockerOf(measured.measure) === 'needsPrincipal' ? measured : null,
      isPrepayable: isPrepayable(plan),
      freedom: showsFreedom ? freedomDayOf(plan, get(todayProvider)) : null,
      debt: get(planInUsualUnit(id)),
    };
    return found.debt === undefined || Object.values(found).some(Boolean) ? { plan, ...found } : null;
  }),
);
