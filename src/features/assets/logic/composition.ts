// What is owned, divided into tiles: the kinds of assets, and the assets of one kind.
import type { Holding, KindTotals, Portfolio, Totals } from '#core/model/assets/holdings.ts';
import { assetKindLabels } from '#core/model/assets/labels.ts';
import type { AssetKind } from '#core/model/enums.ts';
import { type AppLanguage, textsIn } from '#core/model/language.ts';

export interface Share {
  readonly id: string;
  readonly label: string;
  readonly value: number;
  /** Profit on paper; null when nobody knows. */
  readonly profitPercent: number | null;
  /** What the tile leads to: the assets of a kind, the page of an asset, or all shares. */
  readonly of: KindTotals | Holding | 'rest';
}

const isWorthSomething = ({ value }: Totals) => value > 0;

const kindShares = (kinds: readonly KindTotals[], language: AppLanguage): Share[] =>
  kinds.filter(isWorthSomething).map((totals) => ({
    id: totals.kind,
    label: textsIn[language](...assetKindLabels[totals.kind]),
    value: totals.value,
    profitPercent: totals.profitPercent,
    of: totals,
  }));

const holdingShares = (holdings: readonly Holding[]): Share[] =>
  holdings.filter(isWorthSomething).map((holding) => ({
    id: holding.key,
    label: holding.type.name,
    value: holding.value,
    profitPercent: holding.profitPercent,
    of: holding,
  }));

/** Of everything, or of one kind. A household with one kind of assets sees the assets at once. */
export function sharesOf({ holdings, kinds }: Portfolio, kind: AssetKind | null, language: AppLanguage): Share[] {
  if (kind) return holdingShares(holdings.filter(({ type }) => type.category === kind));
  const shares = kindShares(kinds, language);
  return shares.length > 1 ? shares : holdingShares(holdings);
}

const mostTiles = 6;

/** The smallest ones become one tile: nobody could hit them. */
export function tilesOf(shares: readonly Share[], language: AppLanguage): readonly Share[] {
  if (shares.length <= mostTiles) return shares;
  const [shown, rest] = [shares.slice(0, mostTiles - 1), shares.slice(mostTiles - 1)];
  const sumOf = (parts: readonly Share[]) => parts.reduce((sum, { value }) => sum + value, 0);
  const known = rest.filter(({ profitPercent }) => profitPercent !== null);
  const { length } = rest;
  const tile: Share = {
    id: 'rest',
    label: textsIn[language](`سایر (${length} دارایی)`, `Others (${length} assets)`, `أخرى (${length} أصل)`),
    value: sumOf(rest),
    profitPercent:
      known.length > 0
        ? known.reduce((sum, { value, profitPercent }) => sum + value * profitPercent!, 0) / sumOf(known)
        : null,
    of: 'rest',
  };
  return [...shown, tile];
}
