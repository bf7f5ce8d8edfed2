// What the office keeps for all households, such as currencies and holidays.
import type { Feature } from '#server/api/feature.ts';
import { currencyRateRoutes } from './rate-routes.ts';
import { referenceRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [referenceRoutes, currencyRateRoutes],
};
