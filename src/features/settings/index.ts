// The person's own page: who they are, how the app looks, what protects the account, and the way out.
import type { Feature } from '#core/navigation/index.ts';

export const feature: Feature = {
  pages: {
    profile: () => import('./views/settings-screen.tsx').then((module) => module.SettingsScreen),
    security: () => import('./views/security-screen.tsx').then((module) => module.SecurityScreen),
    sessions: () => import('./views/sessions-screen.tsx').then((module) => module.SessionsScreen),
  },
};

export const openFingerprintIntroduction = async () =>
  (await import('./views/fingerprint-introduction.tsx')).openFingerprintIntroduction();

export { fingerprintHintProvider } from './store/fingerprint.ts';
export { saveCurrency, saveName } from './store/profile.ts';
