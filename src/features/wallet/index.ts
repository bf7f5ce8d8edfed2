// The wallet with its coins, and the two ways in which it fills: inviting friends and rewards.
import { lazy } from 'react';
import type { Feature } from '#core/navigation/index.ts';

export const feature: Feature = {
  pages: {
    kifpool: () => import('./views/wallet/wallet-screen.tsx').then((module) => module.WalletScreen),
    moaref: () => import('./views/referral/referral-screen.tsx').then((module) => module.ReferralScreen),
    padash: () => import('./views/rewards/rewards-screen.tsx').then((module) => module.RewardsScreen),
  },
};

/** For the person's own page: the wallet, and the place for a friend's code while it can be entered. */
export const ProfileWallet = lazy(() =>
  import('./views/profile-wallet.tsx').then((module) => ({ default: module.ProfileWallet })),
);

export type { ReferralStatus } from './logic/referral.ts';
export { rewardIcon } from './logic/rewards.ts';
export { enterInviteCode } from './store/invite-code.ts';
export { referralStatusProvider, useCoins } from './store/wallet.ts';
