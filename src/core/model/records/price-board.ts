import { anyTexts, lenientMany, lenientTextOr, yes } from '../lenient-fields.ts';
import { byServer, collected, type Doc, record } from '../record.ts';
import { AssetType } from './asset-type.ts';

export const PriceBoardPrefs = record('PriceBoardPrefs', {
  /** The favourites in their order; they count once the person has chosen some. */
  pinnedIds: collected(anyTexts),
  sortedIds: collected(anyTexts),
  hasPrefs: byServer(yes),
  /** rial or toman, whatever the rest of the app shows */
  currencyDisplay: lenientTextOr('rial'),
});
export type PriceBoardPrefs = ReturnType<typeof PriceBoardPrefs.read>;

export const PriceBoard = record('PriceBoard', {
  items: lenientMany(AssetType.read),
  /** What the person added. */
  myTypes: lenientMany(AssetType.read),
});
export type PriceBoard = ReturnType<typeof PriceBoard.read>;

/** What a device has to know of a type while it cannot ask. */
const kept = [
  'id',
  'name',
  'code',
  'symbol',
  'category',
  'icon',
  'unit',
  'meghdarPrecision',
  'currentPrice',
  'currentPriceCurrencyId',
  'lastFetchedAt',
  'prevPrice24h',
  'change24hPct',
  'isPublic',
  'riskLevel',
  'inflationHedge',
  'hobabPct',
  'market',
] as const;

/** Thousands of types as short rows, since the device keeps little. */
export const packBoard = ({ items, myTypes }: PriceBoard): Doc => ({
  columns: kept,
  items: items.map((type) => kept.map((name) => type[name])),
  myTypes: myTypes.map((type) => kept.map((name) => type[name])),
});

export function unpackBoard(packed: unknown): PriceBoard {
  const { columns, items, myTypes } = packed as Record<'columns' | 'items' | 'myTypes', unknown[][]>;
  const typeOf = (row: readonly unknown[]) => Object.fromEntries(columns.map((name, place) => [name, row[place]]));
  return PriceBoard.read({ items: items.map(typeOf), myTypes: myTypes.map(typeOf) });
}
