// In which unit the prices of assets are written: as the rest of the app writes amounts, or as a market view chooses.
import type { CurrencyFormatter } from '#core/model/currency-format.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';

export interface PriceUnit {
  /** How many of it one unit of the price's own currency is. */
  readonly factor: number;
  readonly symbol: string;
}

export function priceUnitOf({ currentPriceCurrencyId }: AssetType, formatter: CurrencyFormatter): PriceUnit {
  const { amount, currencyId } = formatter.resolveAmount(1, currentPriceCurrencyId);
  return { factor: amount, symbol: formatter.symbolOf(currencyId) };
}
