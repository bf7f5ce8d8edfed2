// Signing in, the only page that a signed-out person sees, and logging out.
import type { Feature } from '#core/navigation/index.ts';
import { liveSession } from './live-session.ts';

export const feature: Feature = {
  effects: [liveSession],
  pages: { login: () => import('./sign-in-page.tsx').then((module) => module.SignInPage) },
};

export const confirmAndLogOut = () => import('./log-out.ts').then((module) => module.confirmAndLogOut());
