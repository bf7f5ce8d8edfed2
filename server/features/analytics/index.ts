// Whether the product grows and whom it helps, for the office; and the segments that campaigns write to.
import type { Feature } from '#server/api/feature.ts';
import { keepCoverage } from './coverage.ts';
import { analyticsRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [analyticsRoutes],
  prepare: keepCoverage,
};

export { coverFrom } from './coverage.ts';
export { lastingReports } from './first-insights.ts';
export { hourOf } from './hours.ts';
export { type Reach, reachesIn } from './reach.ts';
export { usersOf } from './reading.ts';
export { type Segment, segmentOf, segments } from './segments.ts';
export type { User } from './users.ts';
