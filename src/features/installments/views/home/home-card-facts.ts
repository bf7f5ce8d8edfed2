// What home asks about its card of installments.
import type { Getter } from 'jotai';
import { isSettled } from '#core/model/installments/plan.ts';
import { moneyProvider } from '#core/money/index.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { totalBalanceProvider } from '#features/accounts/index.ts';
import { explainInstallments } from '../../logic/explanation.ts';
import { accountShortfallsProvider, debtFreeDayProvider, upcomingInstallmentsProvider } from '../../store/figures.ts';
import { debtPlansProvider, plansProvider } from '../../store/plans.ts';

export const hasNoLoans = (get: Getter): boolean =>
  get(plansProvider) !== undefined && get(debtPlansProvider).every(isSettled);

export const explanationOfCard = (get: Getter) =>
  explainInstallments(
    {
      upcoming: get(upcomingInstallmentsProvider),
      shortfall: get(accountShortfallsProvider)[0],
      freeDay: get(debtFreeDayProvider),
      balance: get(totalBalanceProvider),
    },
    get(moneyProvider),
    get(localeControllerProvider),
  );
