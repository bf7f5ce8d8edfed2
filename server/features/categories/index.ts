// Categories, and what was filed under one that is gone.
import type { Feature } from '#server/api/feature.ts';
import { filedUnder, withPresentParent } from './deleted-categories.ts';
import { categoryRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [categoryRoutes],
  records: {
    'transaction-category': { named: filedUnder, derive: withPresentParent },
  },
};
