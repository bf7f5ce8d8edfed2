// Articles, in the app and on the website.
import type { Feature } from '#server/api/feature.ts';
import { articleRoutes, blogRoutes } from './routes.ts';

export const feature: Feature = {
  openRoutes: [articleRoutes],
  pages: [blogRoutes],
};
