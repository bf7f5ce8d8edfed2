// What falls due is told in time.
import type { Feature } from '#server/api/feature.ts';
import { datedReminders } from './dated-reminders.ts';
import { dueAnnouncements } from './due-announcements.ts';
import { helpfulSteps } from './helpful-steps.ts';
import { dueRoutes } from './routes.ts';

/**
 * The routes and the announcements meet in a setting: a "not yet" stored by dueRoutes keeps
 * dueAnnouncements from telling that it is late.
 */
export const feature: Feature = {
  routes: [dueRoutes],
  tells: [dueAnnouncements, datedReminders, helpfulSteps],
};
