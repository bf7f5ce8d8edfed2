// How well a household keeps its books, and its report card.
import type { Feature } from '#server/api/feature.ts';
import { rankNotices } from './rank-notices.ts';
import { rankRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [rankRoutes],
  tells: [rankNotices],
};
