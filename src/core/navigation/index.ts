// Moving between pages, and what a feature adds to the app.
export { editRecord, hasEditor } from './editors.ts';
export type { AccountMessages, AppEffect, DuesOfFeature, Feature, StorySource } from './feature.ts';
export { openFirstOf, type SuggestedFix } from './fix.ts';
export type { ExplanationStep, GlanceOf, HomeCard, HomeCardAction, HomeCardProps, PlacedCard } from './home-card.ts';
export { locationOfLink, openAppLink, openLinkInText, openOfferedLink, openOutside } from './links.ts';
export {
  changeAddress,
  currentPageProvider,
  goBack,
  goToRoute,
  onBack,
  popRoute,
  pushRoute,
  rightsBelow,
} from './navigator.ts';
export { hasOpener, type Opener, openKind, runAction } from './openers.ts';
export { useOrder } from './order.ts';
export { type Page, titleIdOf, useIsRootPage, usePage } from './page.tsx';
export type { CarryOut, Proposal } from './proposals.ts';
export { findInFeatures, registeredFeatures } from './registered-features.ts';
export { page } from './route.ts';
export { Slot, type Slots, type WatchedItem } from './slots.tsx';
export type { TourBuilder, TourChapter, TourStart, TourStep } from './tour.ts';
