// Suggestions: what Varnu advises the household to do next.
import type { Feature } from '#core/navigation/index.ts';

export const feature: Feature = {
  pages: {
    suggestions: () => import('./views/suggestions-screen.tsx').then((module) => module.SuggestionsScreen),
  },
};
