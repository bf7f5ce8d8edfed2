// Which prices a person follows, and in which order. Until they choose, it is those that everybody asks for.

import { usualPriceCodes } from '#core/model/assets/usual-prices.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import type { PriceBoardPrefs } from '#core/model/records/price-board.ts';

/** Also those that the market does not list at the moment: they may be back tomorrow. */
export function favouriteIdsOf(types: readonly AssetType[], prefs: PriceBoardPrefs | undefined): readonly string[] {
  if (prefs?.hasPrefs) return prefs.pinnedIds;
  return usualPriceCodes.flatMap((code) => types.find((type) => type.code === code)?.id ?? []);
}

export const toggled = (ids: readonly string[], id: string): readonly string[] =>
  ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id];

/** In their new order; those that it does not name follow. */
export const reordered = (ids: readonly string[], order: readonly string[]): readonly string[] => [
  ...order,
  ...ids.filter((id) => !order.includes(id)),
];
