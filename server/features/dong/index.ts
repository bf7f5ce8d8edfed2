// Groups that share bills.
import type { Feature } from '#server/api/feature.ts';
import { groupExpenseRoutes } from './dong-expenses.ts';
import { groupMemberRoutes } from './dong-members.ts';
import { groupInvitationRoutes, groupRoutes } from './routes.ts';
import { settlingRoutes } from './settling.ts';

/**
 * Separates the routes by what they ask of the caller: `openRoutes` holds the look at an
 * invitation, which also answers without a session.
 */
export const feature: Feature = {
  routes: [groupRoutes, groupMemberRoutes, groupExpenseRoutes, settlingRoutes],
  openRoutes: [groupInvitationRoutes],
};
