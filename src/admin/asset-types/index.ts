// The types of assets that households can own, and where their prices come from.
import type { Feature } from '#core/navigation/index.ts';

export const area: Feature = {
  pages: {
    'admin-daraei-types': () => import('./views/types-screen.tsx').then((module) => module.TypesScreen),
  },
};
