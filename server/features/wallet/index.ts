// The wallet, rewards and invitations of friends.
import type { Feature } from '#server/api/feature.ts';
import { describeClaims } from './claims.ts';
import { provideRules } from './given.ts';
import { walletOfficeRoutes } from './office-routes.ts';
import { openReferralRoutes, referralRoutes } from './referral.ts';
import { walletRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [referralRoutes, walletRoutes, walletOfficeRoutes],
  prepare(db) {
    // Has to come first: describeClaims looks up the reward of each claim that has no title, and
    // passes over those whose reward is not found.
    provideRules(db);
    describeClaims(db);
  },
  openRoutes: [openReferralRoutes],
};
