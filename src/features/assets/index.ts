// Assets: what a household owns beside its accounts, what it is worth today, and what was gained.
import { lazy } from 'react';
import { priceBoardProvider } from '#core/money/assets.ts';
import type { CarryOut, Feature, HomeCard } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { assetStories } from './store/stories.ts';
import { explanationOfCard, hasNoAssets } from './views/home/home-card-facts.ts';
import { openPurchase, openSale } from './views/open.tsx';

/**
 * What the home page can need before the card is drawn stands here directly: texts, sizes,
 * `isEmpty` and `explanation`. The view, the glance and the settings are imported only when called
 * for.
 */
const homeCard: HomeCard = {
  key: 'portfolio',
  title: ['دارایی', 'Assets', 'الأصول'],
  about: [
    'طلا، ارز و هر چه داری، به قیمت امروز.',
    'Gold, currency and everything you own, at today’s prices.',
    'الذهب والعملات وكل ما تملك بسعر اليوم.',
  ],
  icon: 'pie_chart',
  sizes: ['small', 'medium'],
  usualSize: 'medium',
  permission: 'daraei_menu',
  repeats: true,
  view: () => import('./views/home/home-card.tsx').then((module) => module.AssetsHomeCard),
  glance: async () => (await import('./views/home/glance.ts')).assetsGlance,
  askSettings: async (card) => (await import('./views/home/choose-assets.tsx')).chooseAssets(card),
  // Writes to the one price board in the app's store, not to something of this card, so a renewal
  // concerns everything that reads that board.
  renew: () => appStore().set(priceBoardProvider, 'now'),
  isEmpty: hasNoAssets,
  explanation: explanationOfCard,
};

/** Loaded when the assistant first proposes something. */
const carryOut: CarryOut = async (proposal) => (await import('./store/proposals.ts')).carryOut(proposal);

/**
 * `lazy` expects a module with a default export, and this view has a named one, so it is wrapped
 * into that form. It needs a Suspense boundary above it wherever the slot is drawn.
 */
const TransactionNote = lazy(() =>
  import('./views/transaction-note.tsx').then((module) => ({ default: module.TransactionNote })),
);

/**
 * Ties the parts to the keys under which the rest of the app finds them. Pages and the tour load
 * on demand, while the two editors come from `open.tsx`, which is imported with this module. The
 * four kinds of proposal share one function, which gets the whole proposal and has to tell them
 * apart by it.
 */
export const feature: Feature = {
  pages: {
    daraei: () => import('./views/portfolio/portfolio-screen.tsx').then((module) => module.PortfolioScreen),
    'daraei-detail': () => import('./views/holding/holding-screen.tsx').then((module) => module.HoldingScreen),
    'daraei-report': () => import('./views/report/report-screen.tsx').then((module) => module.ReportScreen),
    'daraei-my-types': () => import('./views/types/own-types-screen.tsx').then((module) => module.OwnTypesScreen),
  },
  homeCards: [homeCard],
  stories: [assetStories],
  slots: { recordedTransaction: TransactionNote },
  editors: { daraei: openPurchase, 'daraei-foroush': openSale },
  proposals: { create_asset: carryOut, create_asset_sale: carryOut, edit_asset: carryOut, delete_asset: carryOut },
  tours: { daraei: async (start) => (await import('./tour.ts')).assetsTour(start) },
};

export { openHolding, openPurchaseForm, showTypePriceChart } from './views/open.tsx';
export { NavPremiumChip, RiskChip } from './views/risk.tsx';
