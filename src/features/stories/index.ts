// Stories: what matters today, one short slide each. What they tell comes from all features.
import type { Feature, HomeCard } from '#core/navigation/index.ts';
import { articleStories } from './store/articles.ts';
import { storyGroupsProvider } from './store/feed.ts';

const homeCard: HomeCard = {
  key: 'varnu_stories',
  title: ['استوری', 'Stories', 'القصص'],
  icon: 'auto_stories',
  sizes: ['medium'],
  usualSize: 'medium',
  height: 98,
  isUsual: true,
  hasOwnFrame: true,
  hidesWhenEmpty: true,
  // Imported when the view is asked for, so that registering the feature does not load the card.
  view: () => import('./views/strip-card.tsx').then((module) => module.StoriesCard),
  // While the provider still gives undefined the comparison is false, so the card does not count
  // as empty before there is a list with nothing in it.
  isEmpty: (get) => get(storyGroupsProvider)?.length === 0,
};

export const feature: Feature = {
  pages: {
    'home-varnu-stories': () => import('./views/viewer-screen.tsx').then((module) => module.StoriesScreen),
  },
  homeCards: [homeCard],
  stories: [articleStories],
};

export { groupColor, groupLooks } from './logic/group-looks.ts';
