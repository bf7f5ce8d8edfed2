// What earns coins: rewards, the claims of those who did something for one, and the rules of inviting friends.
import type { Feature } from '#core/navigation/index.ts';

export const area: Feature = {
  pages: {
    'padash-tarif': () => import('./views/rewards.tsx').then((module) => module.RewardsScreen),
    'padash-darkhast': () => import('./views/claims/claims-screen.tsx').then((module) => module.ClaimsScreen),
    'moaref-tanzimat': () => import('./views/referral/referral-screen.tsx').then((module) => module.ReferralScreen),
  },
};
