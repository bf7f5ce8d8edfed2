// Home: how the household stands, at a glance.

import type { Doc } from '#core/model/record.ts';
import type { Feature, HomeCard, PlacedCard } from '#core/navigation/index.ts';
import { noteFeatures } from './store/features-here.ts';

const shortcuts: HomeCard = {
  key: 'quick_access',
  title: ['دسترسی سریع', 'Quick access', 'الوصول السريع'],
  icon: 'grid_view',
  sizes: ['medium'],
  usualSize: 'medium',
  isUsual: true,
  view: () => import('./views/shortcuts/shortcuts-card.tsx').then((module) => module.ShortcutsCard),
  actions: () => [
    {
      title: ['ویرایش میانبرها', 'Edit shortcuts', 'تعديل الاختصارات'],
      icon: 'tune',
      run: async ({ id }) => (await import('./views/shortcuts/shortcuts-card.tsx')).editShortcuts(id),
    },
  ],
};

export const feature: Feature = {
  pages: {
    async home() {
      const { HomeScreen, prepareFirstCards } = await import('./views/home-screen.tsx');
      await prepareFirstCards();
      return HomeScreen;
    },
    'home-customize': () => import('./views/editor/editor-screen.tsx').then((module) => module.HomeEditorScreen),
    'home-quick-access': () =>
      import('./views/shortcuts/shortcuts-screen.tsx').then((module) => module.ShortcutsScreen),
  },
  effects: [noteFeatures],
  homeCards: [shortcuts],
};

export { CardOptionsButton } from './views/card-options-button.tsx';

/** What can be done with a card, for those that draw their own frame. */
export const openCardOptions = async (card: PlacedCard) =>
  (await import('./views/card-options.ts')).openCardOptions(card);

/** Keeps a card's settings, as the card wrote them. */
export const saveCardSettings = async (id: string, config: Doc) =>
  (await import('./store/cards.ts')).saveCardSettings(id, config);
