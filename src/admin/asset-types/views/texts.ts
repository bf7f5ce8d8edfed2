/*
 * Writes a price followed by the name of the type's current currency, for the price row and for
 * the history list.
 */
import type { CurrencyFormatter } from '#core/model/currency-format.ts';
import { formatPrice } from '#core/model/format.ts';
import type { AppLanguage } from '#core/model/language.ts';
import type { OfficeAssetType } from '#core/model/records/office-asset-type.ts';

/**
 * An empty currency name becomes null, meaning no suffix.
 */
export const priceText = (
  { currentPriceCurrencyId }: OfficeAssetType,
  price: number,
  formatter: CurrencyFormatter,
  language: AppLanguage,
) => formatPrice(price, { suffix: formatter.nameOf(currentPriceCurrencyId) || null, language });
