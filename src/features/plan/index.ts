// The plan for the month's money, the ways back when it slips, and the weekly look at how it goes.
import { lazy } from 'react';
import type { Feature } from '#core/navigation/index.ts';
import { planStories } from './store/stories.ts';

export const feature: Feature = {
  stories: planStories,
  pages: {
    'plan-month': () => import('./views/month/month-plan-screen.tsx').then((module) => module.MonthPlanScreen),
    'plan-recovery': () => import('./views/recovery/recovery-screen.tsx').then((module) => module.RecoveryScreen),
    'goal-checkin': () => import('./views/checkin/checkin-screen.tsx').then((module) => module.CheckinScreen),
  },
};

/** The way to the plan; takes no room where there is none. */
export const PlanEntryCard = lazy(async () => ({ default: (await import('./views/entry-card.tsx')).PlanEntryCard }));
