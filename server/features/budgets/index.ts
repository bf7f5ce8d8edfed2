// Budgets.
import type { Feature } from '#server/api/feature.ts';
import { budgetRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [budgetRoutes],
};
