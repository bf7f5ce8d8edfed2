// What the books of a household say, worked out once for all who speak about them.
import type { Feature } from '#server/api/feature.ts';
import { cashForecast } from './cash-forecast.ts';

export const feature: Feature = {
  tells: [cashForecast],
};
