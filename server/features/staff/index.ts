// People and roles, for the office.
import type { Feature } from '#server/api/feature.ts';
import { roleRoutes } from './roles.ts';
import { userRoutes } from './users.ts';

export const feature: Feature = {
  routes: [roleRoutes, userRoutes],
};
