// The month's plan, how budgets keep to it, the weekly check-in and the timeline.
import type { Feature } from '#server/api/feature.ts';
import { budgetNotices } from './budget-notices.ts';
import { checkinRoutes } from './checkin-routes.ts';
import { paydaySaving } from './payday-saving.ts';
import { planRoutes } from './routes.ts';
import { timelineRoutes } from './timeline-routes.ts';
import { weeklyCheckin } from './weekly-checkin.ts';

export const feature: Feature = {
  routes: [planRoutes, checkinRoutes, timelineRoutes],
  tells: [budgetNotices, weeklyCheckin, paydaySaving],
};
