// Dues: everything that the household pays, receives or does on a certain day, whatever feature it comes from.
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import type { Feature, HomeCard } from '#core/navigation/index.ts';
import { todayProvider } from '#core/state/today.ts';
import { duesWithin } from './logic/coming-dues.ts';
import { windowOf } from './logic/home-card.ts';
import { tellDues } from './store/dues-prompt.ts';
import { dueStories, openToldDue } from './store/stories.ts';

const homeCard: HomeCard = {
  key: 'due_soon',
  title: ['سررسیدهای نزدیک', 'Upcoming due dates', 'الاستحقاقات القريبة'],
  about: [
    'قسط‌ها و پرداخت‌هایی که نزدیک‌اند.',
    'Installments and payments that fall due soon.',
    'الأقساط والدفعات القريبة.',
  ],
  icon: 'event',
  sizes: ['small', 'medium'],
  usualSize: 'medium',
  isUsual: true,
  hidesWhenEmpty: true,
  // The view, the glance and the settings are imported inside functions, so their code loads when
  // first asked for and not along with this module.
  view: () => import('./views/home-card.tsx').then((module) => module.DuesHomeCard),
  glance: async () => (await import('./views/glance.ts')).duesGlance,
  askSettings: async (card) => (await import('./views/choose-window.ts')).chooseWindow(card),
  // While the dues are not yet known the answer is false, so a card that hides when empty is not
  // taken for empty during loading. Late dues count too: their days are negative and pass the
  // limit in duesWithin, so a single overdue one keeps the card filled.
  isEmpty(get, card) {
    const { dues, state } = get(upcomingDuesProvider);
    return state === 'known' && duesWithin(dues, windowOf(card), get(todayProvider)).length === 0;
  },
};

/**
 * The opener key 'due:' matches the start of the action kind that dueStory writes, so the two must
 * change together.
 */
export const feature: Feature = {
  pages: {
    calendar: () => import('./views/calendar-screen.tsx').then((module) => module.CalendarScreen),
  },
  effects: [tellDues],
  stories: [dueStories],
  openers: {
    'due:': openToldDue,
    'cash.forecast_short': async (notice) => (await import('./views/shortfall-sheet.tsx')).showCashShortfall(notice),
  },
  homeCards: [homeCard],
};

export { dueKinds, spokenDueName } from './logic/kinds.ts';
