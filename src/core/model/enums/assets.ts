/** What is owned, in the order in which the kinds are listed. */
export const AssetKind = [
  'tala',
  'arz',
  'sahm',
  'sandogh',
  'daramad_sabet',
  'arz_digital',
  'kala',
  'mellk',
  'khodro',
  'digar',
] as const;
/**
 * Indexing the tuple type with `number` gives the union of its members, so a kind added to the
 * list joins the type without a second edit.
 */
export type AssetKind = (typeof AssetKind)[number];

export const AssetClass = [
  'cash',
  'bank_deposit',
  'treasury_bill',
  'bond',
  'fixed_income_fund',
  'fx',
  'stablecoin',
  'crypto_major',
  'crypto_alt',
  'tokenized_gold',
  'gold_physical',
  'gold_coin',
  'silver_physical',
  'precious_metal_ounce',
  'gold_fund',
  'silver_fund',
  'commodity_fund',
  'equity_fund',
  'sector_fund',
  'leveraged_fund',
  'mixed_fund',
  'reit_fund',
  'fund_of_funds',
  'energy_fund',
  'venture_fund',
  'stock',
  'foreign_stock',
  'stock_index',
  'real_estate',
  'vehicle',
  'commodity_cert',
  'base_metal',
  'energy',
  'other',
] as const;
export type AssetClass = (typeof AssetClass)[number];

/**
 * Coarser than AssetClass, yet 'cash', 'fx', 'stablecoin' and 'real_estate' are spelled the same
 * in both. The compiler accepts these four in either place, while 'stock' is only a class and
 * 'equity' only a nature.
 */
export const AssetNature = [
  'cash',
  'fx',
  'stablecoin',
  'precious_metal',
  'minted_coin',
  'commodity_backed',
  'fixed_income',
  'equity',
  'leveraged_equity',
  'real_estate',
  'crypto',
  'tokenized_commodity',
  'physical_asset',
  'commodity',
] as const;
export type AssetNature = (typeof AssetNature)[number];

/**
 * Rises from the least risk to the most, whereas AssetLiquidity below falls from 'high' to
 * 'illiquid'. An index therefore means opposite things: 'high' is 3 here and 0 there.
 */
export const AssetRisk = ['risk_free', 'low', 'medium', 'high', 'very_high'] as const;
export type AssetRisk = (typeof AssetRisk)[number];

export const AssetLiquidity = ['high', 'medium', 'low', 'illiquid'] as const;
export type AssetLiquidity = (typeof AssetLiquidity)[number];

/**
 * trendPoints is keyed by this union, so a new step does not compile until it has a number of
 * points. With the present counts 'hour' spans 24 hours and 'week' spans 12 × 7 = 84 days.
 */
export const TrendGranularity = ['hour', 'day', 'week', 'month'] as const;
export type TrendGranularity = (typeof TrendGranularity)[number];
/** How many points a trend shows. */
export const trendPoints: Readonly<Record<TrendGranularity, number>> = { hour: 24, day: 30, week: 12, month: 12 };

export const DaraeiRiskProfile = ['jasur', 'mohtat', 'moteadel'] as const;
export type DaraeiRiskProfile = (typeof DaraeiRiskProfile)[number];

export const PortfolioWindow = ['day', 'week', 'all'] as const;
export type PortfolioWindow = (typeof PortfolioWindow)[number];

export const HeadlineTone = ['attention', 'gain', 'loss'] as const;
export type HeadlineTone = (typeof HeadlineTone)[number];

export const PriceBoardSort = ['marketCap', 'gainers', 'losers', 'alphabetical'] as const;
export type PriceBoardSort = (typeof PriceBoardSort)[number];
/** How the server calls an order; it knows none for the alphabetical one. */
