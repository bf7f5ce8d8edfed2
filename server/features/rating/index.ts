// What people think of the app.
import type { Feature } from '#server/api/feature.ts';
import { ratingOfficeRoutes } from './office.ts';
import { ratingRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [ratingRoutes, ratingOfficeRoutes],
};
