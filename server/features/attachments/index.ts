// Photos and files beside records.
import type { Feature } from '#server/api/feature.ts';
import { attachmentRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [attachmentRoutes],
};
