// What the server noted, for the office.
import type { Feature } from '#server/api/feature.ts';
import { logRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [logRoutes],
};
