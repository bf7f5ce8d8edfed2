// Signing in, the only page that a signed-out person sees, and logging out.
import type { Feature } from '#core/navigation/index.ts';

export const feature: Feature = {
  pages: { login: () => import('./sign-in-page.tsx').then((module) => module.SignInPage) },
};

export const confirmAndLogOut = () => import('./log-out.ts').then((module) => module.confirmAndLogOut());
