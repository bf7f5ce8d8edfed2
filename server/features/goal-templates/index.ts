// Goals that come with a plan.
import type { Feature } from '#server/api/feature.ts';
import { goalTemplateRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [goalTemplateRoutes],
};
