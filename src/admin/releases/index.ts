// The releases of the Android app: what is new in them, how people get them, and their installation files.
import type { Feature } from '#core/navigation/index.ts';

export const area: Feature = {
  pages: {
    'admin-android-versions': () => import('./views/releases-screen.tsx').then((module) => module.ReleasesScreen),
  },
};
