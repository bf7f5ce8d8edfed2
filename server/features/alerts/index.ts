// What a household wants to be told of, such as a price or a low balance.
import type { Feature } from '#server/api/feature.ts';
import { withFreshStart } from './alerts.ts';
import { alertRoutes } from './routes.ts';
import { watchedAlerts } from './watched-alerts.ts';

export const feature: Feature = {
  routes: [alertRoutes],
  records: {
    hoshdar: { amounts: ['astane'], derive: withFreshStart },
  },
  tells: [watchedAlerts],
};
