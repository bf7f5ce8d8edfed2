// Homes: what they are worth, and the map on which they stand.
import type { Feature } from '#server/api/feature.ts';
import { withEstimate } from './estimate.ts';
import { mapPictureRoutes, mapRoutes } from './map-routes.ts';
import { renewedEstimates } from './renewed-estimates.ts';
import { propertyRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [propertyRoutes, mapRoutes],
  pages: [mapPictureRoutes],
  records: {
    property: { amounts: ['area'], derive: withEstimate },
  },
  tells: [renewedEstimates],
};
