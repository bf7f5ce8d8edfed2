// The report card: what the app did for the household, month by month, and the rank that grows with good habits.
import { lazy } from 'react';
import { VarnuRank } from '#core/model/enums.ts';
import type { Feature } from '#core/navigation/index.ts';
import { riseStory } from './store/rise-story.ts';

export const feature: Feature = {
  pages: {
    karnameh: () => import('./views/report-card-screen.tsx').then((module) => module.ReportCardScreen),
    'varnu-rank': () => import('./views/rank-screen.tsx').then((module) => module.RankScreen),
  },
  stories: [riseStory],
  openers: {
    async 'share:rank'(payload) {
      const rank = VarnuRank.find((known) => known === payload);
      if (rank) await (await import('./views/share-rank.ts')).shareRank(rank);
    },
  },
};

/** For the person's own page. */
export const ReportCardEntryCard = lazy(() =>
  import('./views/entry-card.tsx').then((module) => ({ default: module.ReportCardEntryCard })),
);
