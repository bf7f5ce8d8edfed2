// How well a household keeps its books, and its report card.
import type { Feature } from '#server/api/feature.ts';
import { rankRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [rankRoutes],
};
