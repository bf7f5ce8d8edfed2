// How devices and the server exchange records.
import type { Feature } from '#server/api/feature.ts';
import { syncRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [syncRoutes],
};
