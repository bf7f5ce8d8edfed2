// Home: how the household stands, at a glance.
import type { Feature, HomeCard } from '#core/navigation/index.ts';
import { editShortcuts, ShortcutsCard } from './views/shortcuts/shortcuts-card.tsx';

/**
 * Registers the pages, one home card and a tour. Screens and the tour are imported when first
 * asked for, whereas the shortcuts card is imported at the top and so loads together with this
 * module.
 */
const shortcuts: HomeCard = {
  key: 'quick_access',
  title: ['دسترسی سریع', 'Quick access', 'الوصول السريع'],
  about: [
    'میانبر بخش‌هایی که بیشتر به کارت می‌آیند.',
    'Shortcuts to what you use most.',
    'اختصارات إلى ما تستخدمه أكثر.',
  ],
  icon: 'grid_view',
  sizes: ['medium'],
  usualSize: 'medium',
  isUsual: true,
  // Asynchronous only in form, as the component is already loaded.
  view: async () => ShortcutsCard,
  actions: () => [
    {
      title: ['ویرایش میانبرها', 'Edit shortcuts', 'تعديل الاختصارات'],
      icon: 'tune',
      // The id tells which card on the home page is to be edited.
      run: async ({ id }) => editShortcuts(id),
    },
  ],
};

export const feature: Feature = {
  pages: {
    // The component is handed over only after the first cards are prepared, so the page does not
    // open before that. If the preparation fails, loading the page fails too.
    async home() {
      const { HomeScreen, prepareFirstCards } = await import('./views/home-screen.tsx');
      await prepareFirstCards();
      return HomeScreen;
    },
    'home-customize': () => import('./views/editor/editor-screen.tsx').then((module) => module.HomeEditorScreen),
    'home-quick-access': () =>
      import('./views/shortcuts/shortcuts-screen.tsx').then((module) => module.ShortcutsScreen),
  },
  homeCards: [shortcuts],
  tours: { 'app-tour': async (start) => (await import('./tour.ts')).homeTour(start) },
};

/** The cards that can stand on the phone's first screen; undefined while they are not known. */
export const loadGlanceCards = async () => (await import('./store/glance-cards.ts')).glanceCardsProvider;

export type { GlanceCard } from './store/glance-cards.ts';
export { sizeLooks } from './views/size-look.ts';
