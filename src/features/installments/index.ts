// Installments: loans, purchases that are paid in parts, and money that others pay back.
import type { Feature, HomeCard } from '#core/navigation/index.ts';
import { remindOnDueDay } from './store/due-day.ts';
import { installmentBadgeProvider, installmentDuesProvider } from './store/plans.ts';
import { explanationOfCard, hasNoLoans } from './views/home/home-card-facts.ts';
import { editPlanInForm } from './views/open.tsx';

const homeCard: HomeCard = {
  key: 'aghsat',
  title: ['اقساط', 'Installments', 'الأقساط'],
  icon: 'receipt_long',
  sizes: ['small', 'medium'],
  usualSize: 'medium',
  permission: 'aghsat_menu',
  repeats: true,
  view: () => import('./views/home/home-card.tsx').then((module) => module.InstallmentsHomeCard),
  askSettings: async (card) => (await import('./views/home/choose-plan.ts')).choosePlan(card),
  sizesWithSettings: ['small'],
  isEmpty: hasNoLoans,
  explanation: explanationOfCard,
};

export const feature: Feature = {
  pages: {
    aghsat: () => import('./views/list/installments-screen.tsx').then((module) => module.InstallmentsScreen),
    'aghsat-detail': () => import('./views/detail/plan-screen.tsx').then((module) => module.PlanScreen),
    'aghsat-calendar': () => import('./views/calendar-screen.tsx').then((module) => module.CalendarScreen),
    'aghsat-report': () => import('./views/report/report-screen.tsx').then((module) => module.ReportScreen),
    'aghsat-year-summary': () => import('./views/report/year-screen.tsx').then((module) => module.YearScreen),
    'aghsat-customize': () => import('./views/customize-screen.tsx').then((module) => module.CustomizeScreen),
  },
  effects: [remindOnDueDay],
  homeCards: [homeCard],
  dues: installmentDuesProvider,
  dueBadges: { '/app/aghsat': installmentBadgeProvider },
  editors: { aghsat: editPlanInForm },
};

export { plansProvider, plansToSetUpProvider } from './store/plans.ts';
export { InstallmentMessageCards } from './views/messages/installment-message-cards.tsx';
export { completePlan, openPlanForm } from './views/open.tsx';
