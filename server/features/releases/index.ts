// Versions of the app, with the files by which it is installed.
import type { Feature } from '#server/api/feature.ts';
import { releaseDownloadRoutes, releaseUploadRoutes } from './file-routes.ts';
import { releaseRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [releaseRoutes, releaseUploadRoutes],
  openRoutes: [releaseDownloadRoutes],
};
