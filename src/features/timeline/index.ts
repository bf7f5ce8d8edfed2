// The financial timeline: what lies ahead of the household, and when its goals will be reached.
import { lazy } from 'react';
import type { Feature } from '#core/navigation/index.ts';

export const feature: Feature = {
  pages: {
    'goal-timeline': () => import('./views/timeline-screen.tsx').then((module) => module.TimelineScreen),
  },
};

export { timelineOf, usualYears } from './store/timeline.ts';

/** The way here with what comes next; takes no room while there is nothing. */
export const TimelineEntryCard = lazy(async () => ({
  default: (await import('./views/entry-card.tsx')).TimelineEntryCard,
}));
