// How people like the app: what they answered, and whom it asks.
import type { Feature } from '#core/navigation/index.ts';

export const area: Feature = {
  pages: {
    'admin-app-rating': () => import('./views/survey-screen.tsx').then((module) => module.SurveyScreen),
  },
};
