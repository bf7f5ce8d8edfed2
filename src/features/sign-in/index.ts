// Signing in, the only page that a signed-out person sees, and logging out.
import type { Feature } from '#core/navigation/index.ts';
import { liveSession } from './live-session.ts';

export const feature: Feature = {
  effects: [liveSession],
  pages: { login: () => import('./sign-in-page.tsx').then((module) => module.SignInPage) },
};

export const confirmAndLogOut = () => import('./log-out.ts').then((module) => module.confirmAndLogOut());

/** @param sendCodeAtOnce skips the question for the number, when the number is a valid one */
export const showForgotPasswordSheet = (mobile: string, sendCodeAtOnce = false) =>
  import('./forgot-password-sheet.tsx').then((module) => module.showForgotPasswordSheet(mobile, sendCodeAtOnce));
