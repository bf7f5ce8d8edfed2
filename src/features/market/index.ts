// The market: live prices of everything that can be owned, the person's favourites, and what digital coins are worth.
import { priceBoardProvider } from '#core/money/assets.ts';
import type { Feature, HomeCard } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { pricedFavouritesProvider } from './store/board.ts';

const ticker: HomeCard = {
  key: 'ticker',
  title: ['نوار بازار', 'Market ticker', 'شريط السوق'],
  icon: 'show_chart',
  sizes: ['medium'],
  usualSize: 'medium',
  firstStage: 'established',
  isUsual: true,
  hasOwnFrame: true,
  view: () => import('./views/ticker/ticker-card.tsx').then((module) => module.TickerCard),
  renew: () => appStore().set(priceBoardProvider, 'now'),
  isEmpty: (get) => get(priceBoardProvider).value !== undefined && get(pricedFavouritesProvider).length === 0,
  hidesWhenEmpty: true,
};

export const feature: Feature = {
  pages: {
    'price-board': () => import('./views/market-screen.tsx').then((module) => module.MarketScreen),
  },
  homeCards: [ticker],
};

export { chooseAsset, openAsset } from './views/open.tsx';
