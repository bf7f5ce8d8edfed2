// A type of asset, such as a gold coin or the person's own car, with its price. It comes from the price board, and a copy
// of it lies in each purchase for devices that do not know the type. What is missing or mistyped gets its default.
import { AssetClass, AssetKind, AssetLiquidity, AssetNature, AssetRisk } from '../enums.ts';
import { numberOrNull, wholeOrZero } from '../json.ts';
import { among, filledText, lenient, lenientOne, lenientTextOr, time, yes } from '../lenient-fields.ts';
import { type Doc, record } from '../record.ts';

const number = lenient(numberOrNull);
/** A price of nothing is no price. */
const positive = lenient((value) => {
  const held = numberOrNull(value);
  return held !== null && held > 0 ? held : null;
});
const places = lenient((value) => Math.max(wholeOrZero(value), 0));

/** What changes from second to second. */
const priceFields = {
  currentPrice: positive,
  /** Of this price, the one of yesterday and the small history. */
  currentPriceCurrencyId: filledText,
  lastFetchedAt: time,
  prevPrice24h: positive,
  change24hPct: number,
};

const CoinMarket = record('CoinMarket', {
  capUsd: number,
  rank: lenient((value) => (wholeOrZero(value) >= 1 ? wholeOrZero(value) : null)),
  volume24hUsd: number,
  capChange24hPct: number,
  circulatingSupply: number,
  maxSupply: number,
  athUsd: number,
  athChangePct: number,
  /** Of the whole market of digital coins. */
  sharePct: number,
  source: lenientTextOr(''),
  at: time,
});
export type CoinMarket = ReturnType<typeof CoinMarket.read>;

export const AssetType = record('AssetType', {
  id: lenientTextOr(''),
  name: lenientTextOr(''),
  /** Names a public type for good: "gold_18k". */
  code: lenientTextOr(''),
  symbol: lenientTextOr(''),
  category: among(AssetKind, 'digar'),
  icon: lenientTextOr(''),
  unit: lenientTextOr(''),
  /** The decimals in which it is counted. */
  meghdarPrecision: places,
  ...priceFields,
  /** False for what the person added. */
  isPublic: lenient((value) => value !== false),
  source: lenientTextOr(''),
  assetClass: among(AssetClass, 'other'),
  nature: among(AssetNature, 'commodity'),
  riskLevel: among(AssetRisk, 'medium'),
  inflationHedge: yes,
  liquidity: among(AssetLiquidity, 'medium'),
  /** What a share of a fund would bring if the fund sold everything, and how far its price is from that, in percent. */
  nav: positive,
  hobabPct: number,
  market: lenientOne((value) => {
    const market = CoinMarket.read(value);
    return market.capUsd !== null && market.capUsd > 0 ? market : null;
  }),
});
export type AssetType = ReturnType<typeof AssetType.read>;

const Price = record('Price', priceFields);
/** What is known of a price; members that nobody told are missing. */
export type PriceNews = Partial<Pick<AssetType, keyof typeof priceFields>>;

/** What is known once this was told, too. News may leave out what it does not change, and may come late. */
export function afterNews<T extends PriceNews>(known: T, told: Doc): T {
  const news: PriceNews = Price.toJson(Price.read(told));
  const isLate = known.lastFetchedAt && news.lastFetchedAt && news.lastFetchedAt < known.lastFetchedAt;
  return isLate ? known : { ...known, ...news };
}

const copied = [
  'name',
  'symbol',
  'unit',
  'category',
  'icon',
  'meghdarPrecision',
  'currentPrice',
  'currentPriceCurrencyId',
  'riskLevel',
  'inflationHedge',
  'hobabPct',
] as const;

/** What a purchase or a sale keeps of its type. */
export const copyOfType = (type: AssetType): Doc =>
  Object.fromEntries(copied.filter((name) => type[name] !== null).map((name) => [name, type[name]]));

export const typeOfCopy = (id: string, copy: Doc | null): AssetType => AssetType.read({ ...copy, id });
