// What is owned, as a widget of the phone shows it.
import { changeOfDay } from '#core/model/assets/returns.ts';
import { signedPercent, toneOfSign } from '#core/model/glance.ts';
import { steadyPortfolioProvider } from '#core/money/assets.ts';
import { moneyProvider } from '#core/money/index.ts';
import type { GlanceOf } from '#core/navigation/index.ts';
import { now } from '#core/platform/phone.ts';
import { localeControllerProvider, textsProvider } from '#core/state/language.ts';
import { holdingsOnCard, settingsOf } from '../../logic/home-card.ts';
import { assetsTitle, totalValueText } from '../texts.ts';

/**
 * Applies the same filter as the card on home and lists at most this many holdings below the sum.
 */
const mostRows = 4;

/**
 * Two empty results are kept apart: undefined while the portfolio is not there yet, null once it
 * is known that no holding passes the filter. A small widget gets the sum without rows.
 */
export const assetsGlance: GlanceOf = (get, { size, config }) => {
  const portfolio = get(steadyPortfolioProvider);
  if (!portfolio) return;
  const holdings = holdingsOnCard(portfolio.holdings, settingsOf(config));
  if (holdings.length === 0) return null;
  const [t, language, money] = [get(textsProvider), get(localeControllerProvider), get(moneyProvider)];
  // Covers the filtered holdings only, so the progress of each row is its part of this sum: 25 of
  // 100 gives 0.25. At 0 the rows carry no progress, which avoids a division by zero.
  const value = holdings.reduce((sum, holding) => sum + holding.value, 0);
  const { percent } = changeOfDay(holdings, now());
  // Without a percentage for the day the footer stays undefined, and the tone of the sum is that
  // of 0.
  const change = percent === null ? undefined : signedPercent(percent, language);
  return {
    title: assetsTitle(t),
    hero: { label: totalValueText(t), value: money.ofRials(value), tone: toneOfSign(percent ?? 0) },
    rows: (size === 'small' ? [] : holdings.slice(0, mostRows)).map((holding) => ({
      label: holding.type.name,
      value: money.ofRials(holding.value),
      tone: toneOfSign(holding.type.change24hPct ?? 0),
      ...(value > 0 && { progress: holding.value / value }),
    })),
    footer: change && t(`${change} در ۲۴ ساعت`, `${change} in 24h`, `${change} خلال ٢٤ ساعة`),
    section: 'daraei',
  };
};
