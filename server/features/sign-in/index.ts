// The way in, passwords and fingerprints.
import type { Feature } from '#server/api/feature.ts';
import { authRoutes } from './routes.ts';
import { securityRoutes } from './security.ts';

export const feature: Feature = {
  routes: [securityRoutes],
  openRoutes: [authRoutes],
};
