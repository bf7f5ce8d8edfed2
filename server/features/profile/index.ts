// Who the person is and how they set up the app.
import type { Feature } from '#server/api/feature.ts';
import { personRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [personRoutes],
};
