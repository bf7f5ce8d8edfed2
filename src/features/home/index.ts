// Home: how the household stands, at a glance.
import type { Feature } from '#core/navigation/index.ts';

export const feature: Feature = {
  pages: {
    home: () => import('./home-screen.tsx').then((module) => module.HomeScreen),
  },
};
