// What the household owns, and its prices.
import type { Codes } from './codes.ts';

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

export const HeadlineKind = [
  'concentration',
  'dominantGain',
  'dominantLoss',
  'incomplete',
  'lifetimeReturn',
  'todayMove',
] as const;
export type HeadlineKind = (typeof HeadlineKind)[number];

export const DaraeiGap = ['price', 'purchase'] as const;
export type DaraeiGap = (typeof DaraeiGap)[number];

export const PriceBoardScope = ['full', 'pinned'] as const;
export type PriceBoardScope = (typeof PriceBoardScope)[number];

export const PriceBoardSort = ['marketCap', 'gainers', 'losers', 'alphabetical'] as const;
export type PriceBoardSort = (typeof PriceBoardSort)[number];
/** How the server calls an order; it knows none for the alphabetical one. */
export const priceBoardSortCodes: Partial<Codes<PriceBoardSort>> = {
  marketCap: 'mcap',
  gainers: 'gain',
  losers: 'loss',
};
