// The price of one of something, in the unit that the person chose for the market.
import { useAtomValue } from 'jotai';
import { formatPrice } from '#core/model/format.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { Amount, type AmountProps } from '#core/money/index.ts';
import { useLanguage } from '#core/state/language.ts';
import { priceUnitsProvider } from '../store/board.ts';

/**
 * Looks up the factor and symbol for this type through the store, multiplies the price by the
 * factor and hands the formatted text to Amount, along with the look it was given.
 */
export interface MarketPriceProps extends Pick<AmountProps, 'className' | 'wraps'> {
  type: AssetType;
}

export function MarketPrice({ type, ...look }: MarketPriceProps) {
  const language = useLanguage();
  const { factor, symbol } = useAtomValue(priceUnitsProvider)(type);
  const { currentPrice } = type;
  // Only null is written as a dash; a price of 0 is formatted like any other.
  const text = currentPrice === null ? '—' : formatPrice(currentPrice * factor, { suffix: symbol, language });
  return <Amount {...look} isPublic text={text} />;
}
