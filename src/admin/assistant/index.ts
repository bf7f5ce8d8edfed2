// What people ask the assistant, what it does not understand, and the means to teach it.
import type { Feature } from '#core/navigation/index.ts';

export const area: Feature = {
  pages: {
    'admin-assistant': () => import('./views/console-screen.tsx').then((module) => module.ConsoleScreen),
  },
};
