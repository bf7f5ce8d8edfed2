// The assistant: it answers from the records of the household.
import type { Feature } from '#server/api/feature.ts';
import { consoleRoutes } from './console/index.ts';
import { recall } from './ear/index.ts';
import { provideAssistant } from './office.ts';
import { assistantRoutes } from './routes.ts';
import { weeklyDigest } from './weekly-digest.ts';

export const feature: Feature = {
  routes: [assistantRoutes, ...consoleRoutes],
  tells: [weeklyDigest],
  prepare: provideAssistant,
  begins() {
    recall();
    return () => {};
  },
};
