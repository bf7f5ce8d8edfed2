// The wallet, rewards and invitations of friends.
import type { Feature } from '#server/api/feature.ts';
import { openReferralRoutes, referralRoutes } from './referral.ts';
import { walletRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [referralRoutes, walletRoutes],
  openRoutes: [openReferralRoutes],
};
