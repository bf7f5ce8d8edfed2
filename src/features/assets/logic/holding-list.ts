// Which assets the list shows, and in which order.
import type { Holding } from '#core/model/assets/holdings.ts';
import { assetSearch } from '#core/model/assets/search.ts';
import type { AssetKind } from '#core/model/enums.ts';
import type { AppLanguage } from '#core/model/language.ts';

export type HoldingOrder = 'value' | 'profit' | 'name';

export interface HoldingFilter {
  /** Empty for all kinds. */
  readonly kinds: ReadonlySet<AssetKind>;
  readonly order: HoldingOrder;
}

/**
 * Its empty set lets all kinds pass, as shownHoldings checks the size first.
 */
export const everyHolding: HoldingFilter = { kinds: new Set(), order: 'value' };

/**
 * Each entry takes the language first and returns the comparison, so the collator for names is
 * built once per sort and not once per pair.
 */
const orders: Readonly<Record<HoldingOrder, (language: AppLanguage) => (a: Holding, b: Holding) => number>> = {
  value: () => (a, b) => b.value - a.value,
  // What nobody knows comes after every loss.
  profit: () => (a, b) => (b.profit ?? Number.MIN_SAFE_INTEGER) - (a.profit ?? Number.MIN_SAFE_INTEGER),
  name: (language) => {
    // The compare of a collator is bound to it, so it works when taken out like this.
    const { compare } = new Intl.Collator(language);
    return (a, b) => compare(a.type.name, b.type.name);
  },
};

export function shownHoldings(
  holdings: readonly Holding[],
  { kinds, order }: HoldingFilter,
  search: string,
  language: AppLanguage,
): Holding[] {
  const isFound = assetSearch(search, language);
  // The filter makes a new array, so sorting in place leaves the caller's holdings in their order.
  return holdings
    .filter(({ type }) => (kinds.size === 0 || kinds.has(type.category)) && isFound(type))
    .sort(orders[order](language));
}
