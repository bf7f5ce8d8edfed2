// The management reports: whether the product grows, and whom it helps.
import type { Feature } from '#core/navigation/index.ts';

export const area: Feature = {
  pages: {
    'admin-analytics': () => import('./views/analytics-screen.tsx').then((module) => module.AnalyticsScreen),
  },
};
