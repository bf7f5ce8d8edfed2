// What the app reports of itself.
import type { Feature } from '#server/api/feature.ts';
import { telemetryRoutes } from './routes.ts';

export const feature: Feature = {
  openRoutes: [telemetryRoutes],
};
