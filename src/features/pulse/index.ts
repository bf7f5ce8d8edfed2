// The pulse: how the household's money is doing, and what deserves attention today.
import { lazy } from 'react';
import type { Feature, HomeCard } from '#core/navigation/index.ts';
import { pulseStories } from './store/stories.ts';
import { tellUnusualExpenses } from './store/tell-expenses.ts';
import { noteOpening, tellMoments } from './store/tell-moments.ts';

const homeCard: HomeCard = {
  key: 'pulse',
  title: ['نبض', 'Pulse', 'النبض'],
  about: [
    'حال پولت، و اینکه تا درآمد بعدی روزی چقدر می‌توانی خرج کنی.',
    'How your money is doing, and what you can spend a day until the next income.',
    'حال مالك، وكم يمكنك أن تنفق يوميًا حتى الدخل التالي.',
  ],
  icon: 'monitor_heart',
  sizes: ['small', 'medium'],
  usualSize: 'medium',
  isUsual: true,
  view: () => import('./views/pulse-card.tsx').then((module) => module.PulseHomeCard),
  glance: async () => (await import('./views/glance.ts')).pulseGlance,
};

export const feature: Feature = {
  effects: [noteOpening, tellUnusualExpenses, tellMoments],
  homeCards: [homeCard],
  stories: pulseStories,
  openers: {
    'explain:pulse': async () => (await import('./views/explain.ts')).showPulseExplanation(),
  },
};

export { dayAllowanceProvider } from './store/allowance.ts';

/** For other pages that speak of the same money; takes no room while nothing can be promised. */
export const DayAllowance = lazy(async () => ({ default: (await import('./views/day-allowance.tsx')).DayAllowance }));
