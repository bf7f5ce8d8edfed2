// What stands on the board: a group of the market, what was searched for, and the order.
import { assetFit, assetSearch } from '#core/model/assets/search.ts';
import { AssetKind, type PriceBoardSort } from '#core/model/enums.ts';
import type { AppLanguage } from '#core/model/language.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';

export type BoardGroup = 'all' | 'favourites' | AssetKind;

export const coins: AssetKind = 'arz_digital';

/** What most people look for comes first. */
export const groupOrder: readonly AssetKind[] = [...new Set<AssetKind>(['arz', 'tala', coins, ...AssetKind])];

const changeOf = ({ change24hPct }: AssetType) => change24hPct ?? 0;
const capOf = ({ market }: AssetType) => market?.capUsd ?? 0;

const orders: Readonly<Record<PriceBoardSort, (one: AssetType, other: AssetType) => number>> = {
  marketCap: (one, other) => capOf(other) - capOf(one),
  gainers: (one, other) => changeOf(other) - changeOf(one),
  losers: (one, other) => changeOf(one) - changeOf(other),
  alphabetical: (one, other) => one.name.localeCompare(other.name, 'fa'),
};

export interface BoardView {
  readonly group: BoardGroup;
  readonly search: string;
  /** Counts for digital coins. */
  readonly sort: PriceBoardSort;
}

/**
 * @param types in the order of the market
 * @param favouriteIds in the order of the person
 */
export function typesOnBoard(
  types: readonly AssetType[],
  favouriteIds: readonly string[],
  { group, search, sort }: BoardView,
  language: AppLanguage,
): readonly AssetType[] {
  const ofGroup = typesOfGroup(types, favouriteIds, group);
  const sorted = group === coins ? ofGroup.toSorted(orders[sort]) : ofGroup;
  if (!search.trim()) return sorted;
  const fitOf = assetFit(search, language);
  const found = sorted.filter(assetSearch(search, language)).map((type) => ({ type, fit: fitOf(type) }));
  return found.sort((one, other) => one.fit - other.fit).map(({ type }) => type);
}

function typesOfGroup(types: readonly AssetType[], favouriteIds: readonly string[], group: BoardGroup) {
  if (group !== 'all' && group !== 'favourites') return types.filter(({ category }) => category === group);
  const byId = new Map(types.map((type) => [type.id, type]));
  const favourites = favouriteIds.flatMap((id) => byId.get(id) ?? []);
  return group === 'favourites' ? favourites : [...new Set([...favourites, ...types])];
}
