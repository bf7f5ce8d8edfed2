// Reports: where the money went.
import type { Feature } from '#core/navigation/index.ts';
import { homeCards } from './home-cards.ts';
import { reportStories } from './store/stories.ts';
import { announceStories } from './store/story-news.ts';

/**
 * Gathers what the reports give to the rest of the app: two pages, an effect for story news, the
 * home cards, the stories and a tour. Other features use the names exported below.
 */
export const feature: Feature = {
  pages: {
    // Pages are imported on demand, so registering the feature doesn't load the screens; the tour
    // does likewise.
    reports: () => import('./views/reports-screen.tsx').then((module) => module.ReportsScreen),
    'reports-recap': () => import('./views/recap/recap-screen.tsx').then((module) => module.RecapScreen),
  },
  effects: [announceStories],
  homeCards,
  stories: reportStories,
  tours: { reports: async (start) => (await import('./tour.ts')).reportsTour(start) },
};

export { categoryEmoji } from './logic/category-emoji.ts';
export { isFresh } from './logic/chapters.ts';
export { momentText } from './logic/moment-texts.ts';
export { type Moment, momentsOf } from './logic/moments.ts';
export { reportAction } from './logic/story-link.ts';
export { periodFiguresOf, wordingProvider } from './store/figures.ts';
