// Groups that split their bills: who paid for whom, and who still owes whom.
import type { Feature, HomeCard } from '#core/navigation/index.ts';
import { dueBadgeProvider, renewGroups, summaryProvider } from './store/groups.ts';
import { groupBooksProvider } from './store/standing.ts';

/**
 * Describes the feature to the app as data and callbacks: the home card, then the pages, books,
 * badge and tour that `feature` gathers around it. Views and the tour load by dynamic import once
 * their callback runs, while the providers from the store are imported at once. The card's page
 * and the key of the due badge are the same path and have to change together.
 */
const homeCard: HomeCard = {
  key: 'dong',
  title: ['دنگ', 'Dong', 'دونغ'],
  about: [
    'در خرج‌های مشترک، چه کسی به چه کسی بدهکار است.',
    'Who owes whom in shared expenses.',
    'من يدين لمن في المصاريف المشتركة.',
  ],
  icon: 'groups',
  sizes: ['small', 'medium'],
  usualSize: 'medium',
  permission: 'dong_menu',
  page: '/app/dong',
  view: () => import('./views/home/home-card.tsx').then((module) => module.GroupsHomeCard),
  glance: async () => (await import('./views/home/glance.ts')).groupsGlance,
  renew: () => renewGroups(),
  hidesWhenEmpty: true,
  // An unknown summary counts as not empty, so the card is not taken for empty before an answer is
  // there. The totals are added, not set off: 500 on each side gives 1000, which is not empty.
  isEmpty(get) {
    const { value: summary } = get(summaryProvider);
    return summary !== undefined && summary.totalBedehkarMablagh + summary.totalBestankarMablagh === 0;
  },
};

export const feature: Feature = {
  pages: {
    dong: () => import('./views/list/groups-screen.tsx').then((module) => module.GroupsScreen),
    'dong-detail': () => import('./views/group/group-screen.tsx').then((module) => module.GroupScreen),
  },
  homeCards: [homeCard],
  books: groupBooksProvider,
  dueBadges: { '/app/dong': dueBadgeProvider },
  tours: { dong: async (start) => (await import('./tour.ts')).dongTour(start) },
};

export { findGroupInvitation, type GroupInvitation, joinGroup } from './store/invitations.ts';
export { groupBooksProvider } from './store/standing.ts';
export { SplitSection } from './views/split/split-section.tsx';
export { splitSaved, splitTransactions, tellOfLeftShares, tellOfOldShares } from './views/split/split-transactions.ts';
export { splitGroupText } from './views/texts.ts';
