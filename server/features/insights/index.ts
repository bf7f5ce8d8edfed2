// What is worth telling about the books.
import type { Feature } from '#server/api/feature.ts';
import { insightRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [insightRoutes],
};
