// The inbox, and what a person wants to hear.
import type { Feature } from '#server/api/feature.ts';
import { notificationRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [notificationRoutes],
};
