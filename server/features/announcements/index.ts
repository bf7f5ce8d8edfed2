// What the office announces.
import type { Feature } from '#server/api/feature.ts';
import { writingHelpRoutes } from './ai-routes.ts';
import { announcementRoutes } from './routes.ts';

/**
 * Joins the announcement routes and the writing help routes into one feature.
 */
export const feature: Feature = {
  routes: [announcementRoutes, writingHelpRoutes],
};
