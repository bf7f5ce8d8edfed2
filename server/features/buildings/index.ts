// Buildings, their units, their people and what they are charged.
import type { Feature } from '#server/api/feature.ts';
import { buildingPeopleRoutes, unitInvitationRoutes } from './building-people.ts';
import { buildingChargeRoutes } from './charges.ts';
import { buildingRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [buildingRoutes, buildingChargeRoutes, buildingPeopleRoutes],
  openRoutes: [unitInvitationRoutes],
};
