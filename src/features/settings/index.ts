// The person's own page: who they are, how the app looks, what protects the account, and the way out.
import { atom } from 'jotai';
import type { OfferedRelease } from '#core/model/releases.ts';
import type { Feature } from '#core/navigation/index.ts';
import { fingerprintHintProvider } from './store/fingerprint.ts';
import { askToRate } from './store/rating.ts';
import { offerUpdate } from './store/update.ts';

const openFingerprintIntroduction = async () =>
  (await import('./views/fingerprint-introduction.tsx')).openFingerprintIntroduction();

export const feature: Feature = {
  pages: {
    profile: () => import('./views/settings-screen.tsx').then((module) => module.SettingsScreen),
    security: () => import('./views/security-screen.tsx').then((module) => module.SecurityScreen),
    'financial-hub': () =>
      import('./views/financial-details-screen.tsx').then((module) => module.FinancialDetailsScreen),
    sessions: () => import('./views/sessions-screen.tsx').then((module) => module.SessionsScreen),
  },
  // A new release comes before the question whether one likes the app.
  effects: [offerUpdate, askToRate],
  fixes: [
    {
      key: 'security.biometric',
      icon: 'fingerprint',
      title: ['فعال‌سازیِ قفل با اثر انگشت', 'Turn on fingerprint lock', 'تفعيل القفل بالبصمة'],
      count: atom((get) => Number(get(fingerprintHintProvider))),
      open: openFingerprintIntroduction,
    },
  ],
  tours: { 'profile-security': async (start) => (await import('./tour.ts')).profileTour(start) },
};

/** With `isPreview` for the office, which looks at what people will see. */
export const showUpdateSheet = async (release: OfferedRelease, isPreview?: boolean) =>
  (await import('./views/update-sheet.tsx')).showUpdateSheet(release, isPreview);
