// Reports: where the money went.
import type { Feature } from '#core/navigation/index.ts';
import { homeCards } from './home-cards.ts';
import { announceStories } from './store/story-news.ts';

export const feature: Feature = {
  pages: {
    reports: () => import('./views/reports-screen.tsx').then((module) => module.ReportsScreen),
    'reports-recap': () => import('./views/recap/recap-screen.tsx').then((module) => module.RecapScreen),
  },
  effects: [announceStories],
  homeCards,
};

export { categorySpikeOf } from './logic/category-changes.ts';
export { categoryEmoji } from './logic/category-emoji.ts';
export { explainHabits, type SpendingHabit, spendingHabitsOf } from './logic/habits.ts';
export { explainMoment, type MomentText, momentIcons, momentRows, momentText } from './logic/moment-texts.ts';
export { type Moment, momentsOf, momentTones } from './logic/moments.ts';
export { moneyMixSentence } from './logic/money-mix.ts';
export { type PeriodChoice, periodCaption, periodOf, type StoryPeriod } from './logic/period.ts';
export { figuresOfPeriod, type PeriodFigures } from './logic/period-figures.ts';
export { spentSentence } from './logic/spent-sentence.ts';
export type { Wording } from './logic/wording.ts';
export { periodFiguresOf, wordingProvider } from './store/figures.ts';
export { suggestedBudgetLink } from './views/story/suggest-budget.ts';
