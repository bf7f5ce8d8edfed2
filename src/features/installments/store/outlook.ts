// What the coming installments mean for the household, for its card on home and for its story.
import type { Getter } from 'jotai';
import { adviceProvider } from '#core/money/advice.ts';
import { moneyProvider } from '#core/money/index.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { bankAccountsProvider } from '#features/accounts/index.ts';
import { explainInstallments } from '../logic/explanation.ts';
import { accountShortfallsProvider, debtFreeDayProvider, upcomingInstallmentsProvider } from './figures.ts';

/**
 * Gathers the installment figures into one explanation in the person's language. The balance is
 * what is at hand less what is set aside: 500 with 120 set aside leaves 380, which covers 300 to
 * pay this month but not 400. Without advice the balance is 0 and nothing counts as covered. Only
 * the first shortfall is passed on.
 */
export function outlookExplanation(get: Getter) {
  const advice = get(adviceProvider);
  const balance = advice ? advice.atHand.rials - advice.atHand.setAside : 0;
  const [shortfall] = get(accountShortfallsProvider);
  return explainInstallments(
    {
      upcoming: get(upcomingInstallmentsProvider),
      shortfall,
      shortAccount: get(bankAccountsProvider).find(({ id }) => id === shortfall?.accountId)?.name ?? '',
      freeDay: get(debtFreeDayProvider),
      balance,
      isCovered: advice ? balance >= advice.toPayThisMonth : false,
    },
    get(moneyProvider),
    get(localeControllerProvider),
  );
}
