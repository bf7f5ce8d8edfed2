// What home asks about its card of assets.
import type { Getter } from 'jotai';
import {
  dealsProvider,
  portfolioHistoryProvider,
  steadyPortfolioProvider,
  typesByIdProvider,
} from '#core/money/assets.ts';
import { currencyRatesProvider, moneyProvider } from '#core/money/index.ts';
import type { PlacedCard } from '#core/navigation/index.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { explainMonth, settingsOf } from '../../logic/home-card.ts';

/**
 * True only for a portfolio that has been read and is empty. Before that the length is undefined,
 * which does not equal 0, so nobody is told too early that they own nothing.
 */
export const hasNoAssets = (get: Getter): boolean => get(steadyPortfolioProvider)?.holdings.length === 0;

/** Of everything: nobody knows what single types were worth last month. */
export const explanationOfCard = (get: Getter, { config }: PlacedCard) =>
  settingsOf(config).typeIds.size > 0 ? undefined : monthExplanation(get);

/**
 * Collects what explainMonth needs and returns nothing until both portfolio and deals are there. A
 * missing history is passed on as an empty list.
 */
export function monthExplanation(get: Getter) {
  const [portfolio, deals] = [get(steadyPortfolioProvider), get(dealsProvider)];
  if (!portfolio || !deals) return;
  const rates = get(currencyRatesProvider);
  return explainMonth(
    {
      now: portfolio.value,
      history: get(portfolioHistoryProvider).value ?? [],
      deals,
      today: get(todayProvider),
      inRials: (amount, currencyId) => rates.inRials(amount, currencyId),
      // An unknown type, a missing price and a missing exchange rate all come out as 0, so the
      // caller always gets a number.
      priceOf(typeId) {
        const type = get(typesByIdProvider).get(typeId);
        return rates.inRials(type?.currentPrice ?? 0, type?.currentPriceCurrencyId) ?? 0;
      },
    },
    get(moneyProvider),
    get(localeControllerProvider),
  );
}
