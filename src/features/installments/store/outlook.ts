// What the coming installments mean for the household, for its card on home and for its story.
import type { Getter } from 'jotai';
import { adviceProvider } from '#core/money/advice.ts';
import { moneyProvider } from '#core/money/index.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { explainInstallments } from '../logic/explanation.ts';
import { accountShortfallsProvider, debtFreeDayProvider, upcomingInstallmentsProvider } from './figures.ts';

export function outlookExplanation(get: Getter) {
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
