// What home asks about its card of installments.
import type { Getter } from 'jotai';
import { isSettled } from '#core/model/installments/plan.ts';
import { debtPlansProvider, plansProvider } from '../../store/plans.ts';

export const hasNoLoans = (get: Getter): boolean =>
  get(plansProvider) !== undefined && get(debtPlansProvider).every(isSettled);
