// What home asks about its card of installments.
import type { Getter } from 'jotai';
import { isSettled } from '#core/model/installments/plan.ts';
import { adviceProvider } from '#core/money/advice.ts';
import { moneyProvider } from '#core/money/index.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { explainInstallments } from '../../logic/explanation.ts';
import { accountShortfallsProvider, debtFreeDayProvider, upcomingInstallmentsProvider } from '../../store/figures.ts';
import { debtPlansProvider, plansProvider } from '../../store/plans.ts';

export const hasNoLoans = (get: Getter): boolean =>
  get(plansProvider) !== undefined && get(debtPlansProvider).every(isSettled);

export function explanationOfCard(get: Getter) {
  const advice = get(adviceProvider);
  const balance = advice ? advice.atHand.rials - advice.atHand.setAside : 0;
  return explainInstallments(
    {
      upcoming: get(upcomingInstallmentsProvider),
      shortfall: get(accountShortfallsProvider)[0],
      freeDay: get(debtFreeDayProvider),
      balance,
      isCovered: advice ? balance >= advice.toPayThisMonth : false,
    },
    get(moneyProvider),
    get(localeControllerProvider),
  );
}
