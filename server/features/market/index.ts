// Prices, exchange rates and what households own at them.
import type { Feature } from '#server/api/feature.ts';
import { assetRoutes } from './asset-routes.ts';
import { moneyRoutes } from './rate-routes.ts';
import { marketRoutes } from './routes.ts';
import { withPresentType } from './types.ts';

export const feature: Feature = {
  routes: [moneyRoutes, marketRoutes, assetRoutes],
  records: {
    daraei: { amounts: ['meghdar'], derive: withPresentType },
    'daraei-foroush': { amounts: ['meghdar'], derive: withPresentType },
  },
};
