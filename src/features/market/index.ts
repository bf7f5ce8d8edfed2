// The market: live prices of everything that can be owned, the person's favourites, and what digital coins are worth.
import { priceBoardProvider } from '#core/money/assets.ts';
import type { Feature, HomeCard } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { pricedFavouritesProvider } from './store/board.ts';

/**
 * The card draws its own frame and follows the favourites that have a price, not the whole market.
 */
const ticker: HomeCard = {
  key: 'ticker',
  title: ['نوار بازار', 'Market ticker', 'شريط السوق'],
  about: ['قیمت ارز و طلا، با یک نگاه.', 'Currency and gold prices at a glance.', 'أسعار العملات والذهب بنظرة واحدة.'],
  icon: 'show_chart',
  sizes: ['medium'],
  usualSize: 'medium',
  firstStage: 'established',
  isUsual: true,
  hasOwnFrame: true,
  // Imported on demand, so the code of the card is not loaded along with this description.
  view: () => import('./views/ticker/ticker-card.tsx').then((module) => module.TickerCard),
  renew: () => appStore().set(priceBoardProvider, 'now'),
  // While the board has no value yet, the card does not count as empty; otherwise hidesWhenEmpty
  // would hide it before the first prices arrive. Once they are known, favourites that all lack a
  // price do hide it.
  isEmpty: (get) => get(priceBoardProvider).value !== undefined && get(pricedFavouritesProvider).length === 0,
  hidesWhenEmpty: true,
};

export const feature: Feature = {
  pages: {
    'price-board': () => import('./views/market-screen.tsx').then((module) => module.MarketScreen),
  },
  homeCards: [ticker],
};

export { type BoardUnit, boardUnitProvider, favouritesProvider, publicTypesProvider } from './store/board.ts';
export { MarketPrice } from './views/market-price.tsx';
export { chooseAsset } from './views/open.tsx';
