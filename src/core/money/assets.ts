// The front door to what is owned and what it is worth: types of assets with live prices, holdings, their past. It stands
// apart from index.ts because the first screen does without it.

export { AssetPrice } from './asset-price.tsx';
export { assetTypeProvider, assetTypesProvider, priceBoardProvider, typesByIdProvider } from './asset-types.ts';
export {
  type Deals,
  dealsProvider,
  holdingOfPurchaseProvider,
  holdingProvider,
  portfolioProvider,
  positionsProvider,
  steadyPortfolioProvider,
} from './portfolio.ts';
export { portfolioHistoryProvider, portfolioTrendOf } from './portfolio-reports.ts';
export { priceHistoryOf, priceSparkOf } from './price-history.ts';
