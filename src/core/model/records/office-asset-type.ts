// A type of asset as the office looks after it: what it is, and where its price comes from.
import { AssetClass, AssetKind, AssetLiquidity, AssetNature, AssetRisk } from '../enums.ts';
import { numberOrNull, textOf } from '../json.ts';
import { among, count, filledText, lenient, lenientTextOr, listOf, time } from '../lenient-fields.ts';
import { byServer, type Doc, isDoc, record } from '../record.ts';

const yes = (value: unknown) => value === true;

/** Some servers keep it as a text. */
function configIn(value: unknown): Doc {
  if (isDoc(value)) return value;
  try {
    const parsed: unknown = JSON.parse(textOf(value));
    return isDoc(parsed) ? parsed : {};
  } catch {
    return {};
  }
}

export const OfficeAssetType = record('OfficeAssetType', {
  id: lenientTextOr(''),
  name: lenientTextOr(''),
  /** Names it for good. */
  code: lenientTextOr(''),
  symbol: lenientTextOr(''),
  category: among(AssetKind, 'digar'),
  icon: lenientTextOr(''),
  unit: lenientTextOr(''),
  /** The decimals in which it is counted. */
  meghdarPrecision: count,
  /** In the currency of its price; null for none. */
  currentPrice: byServer(lenient((value) => numberOrNull(value) || null)),
  currentPriceCurrencyId: lenientTextOr(''),
  /** The name of its PriceSource; "manual" when people write the price down. */
  fetcherProvider: lenientTextOr(''),
  fetcherConfig: lenient(configIn),
  fetchIntervalMinutes: count,
  isActive: lenient((value) => value !== false),
  /** It came with the app. */
  isSystem: byServer(lenient(yes)),
  /** Somebody has something of it, or saves for it. */
  isOwned: byServer(lenient(yes)),
  lastFetchError: byServer(filledText),
  lastFetchedAt: byServer(time),
  assetClass: among(AssetClass, 'cash'),
  nature: among(AssetNature, 'cash'),
  riskLevel: among(AssetRisk, 'medium'),
  inflationHedge: lenient(yes),
  liquidity: among(AssetLiquidity, 'medium'),
});
export type OfficeAssetType = ReturnType<typeof OfficeAssetType.read>;

export const manualSource = 'manual';
/** Between two prices, where nobody said otherwise. */
export const usualMinutes = 60;

export const hasSource = ({ fetcherProvider }: Pick<OfficeAssetType, 'fetcherProvider'>): boolean =>
  !['', manualSource].includes(fetcherProvider.trim().toLowerCase());

/** Its price comes by itself. */
export const isLive = (type: Pick<OfficeAssetType, 'fetcherProvider' | 'isActive'>): boolean =>
  type.isActive && hasSource(type);

const option = (value: Doc) => ({ key: String(value.key ?? ''), label: String(value.value ?? value.key ?? '') });

/** One thing that a type says to its source, such as the name under which it stands there. */
const SourceField = record('SourceField', {
  key: lenientTextOr(''),
  label: lenientTextOr(''),
  type: lenientTextOr('string'),
  required: lenient(yes),
  description: filledText,
  placeholder: filledText,
  default: lenient((value) => value ?? null),
  options: lenient((value) => listOf(value, option)),
});
export type SourceField = ReturnType<typeof SourceField.read>;

export const PriceSource = record('PriceSource', {
  name: lenientTextOr(''),
  title: lenientTextOr(''),
  description: filledText,
  supportsAutoFetch: lenient(yes),
  configFields: lenient((value) => listOf(value, SourceField.read)),
});
export type PriceSource = ReturnType<typeof PriceSource.read>;
