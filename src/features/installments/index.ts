// Installments: loans, purchases that are paid in parts, and money that others pay back.
import { type CarryOut, type Feature, type HomeCard, openFirstOf } from '#core/navigation/index.ts';
import { remindOnDueDay } from './store/due-day.ts';
import { outlookExplanation } from './store/outlook.ts';
import { installmentBadgeProvider, installmentDuesProvider, plansToSetUpProvider } from './store/plans.ts';
import { installmentStories } from './store/stories.ts';
import { hasNoLoans } from './views/home/home-card-facts.ts';
import { InstallmentMessageCards } from './views/messages/installment-message-cards.tsx';
import { completePlan, editPlanInForm } from './views/open.tsx';
import { TransactionNote } from './views/transaction-note.tsx';

/**
 * The key, title and the like are needed before the card is drawn, so they stand here as plain
 * values. hasNoLoans and the explanation are imported at the top and are loaded along with this
 * module, whereas the view is fetched on demand.
 */
const homeCard: HomeCard = {
  key: 'aghsat',
  title: ['اقساط', 'Installments', 'الأقساط'],
  about: ['قسط‌هایت و راهی که رفته‌ای.', 'Your installments, and how far you have come.', 'أقساطك وكم قطعت منها.'],
  icon: 'receipt_long',
  sizes: ['small', 'medium'],
  usualSize: 'medium',
  permission: 'aghsat_menu',
  repeats: true,
  page: '/app/aghsat',
  // The import stands inside a function so that the bundler can split the view off, and it is
  // fetched when the function is called. Importing the same module at the top as well would undo
  // that.
  view: () => import('./views/home/home-card.tsx').then((module) => module.InstallmentsHomeCard),
  // Resolves to the glance itself, not to its result; calling it is left to whoever asked for it.
  glance: async () => (await import('./views/home/glance.ts')).installmentsGlance,
  // Unlike the glance, this one runs choosePlan at once with the card and resolves to its answer.
  // Just the small size is listed as having settings.
  askSettings: async (card) => (await import('./views/home/choose-plan.ts')).choosePlan(card),
  sizesWithSettings: ['small'],
  isEmpty: hasNoLoans,
  explanation: outlookExplanation,
};

/** Loaded when the assistant first proposes something. */
const carryOut: CarryOut = async (proposal) => (await import('./store/proposals.ts')).carryOut(proposal);

/**
 * The one object through which the rest of the app gets to know installments. What is imported at
 * the top, such as the message cards, the note on a transaction and the due day effect, is loaded
 * with it; pages, proposals and the tour wait until they are wanted. Both kinds of proposal go to
 * the same carryOut, so it has to tell them apart by the proposal it is given.
 */
export const feature: Feature = {
  pages: {
    // Each entry picks the screen out of its module by name, so renaming an exported screen means
    // changing it here too.
    aghsat: () => import('./views/list/installments-screen.tsx').then((module) => module.InstallmentsScreen),
    'aghsat-detail': () => import('./views/detail/plan-screen.tsx').then((module) => module.PlanScreen),
    'aghsat-calendar': () => import('./views/calendar-screen.tsx').then((module) => module.CalendarScreen),
    'aghsat-report': () => import('./views/report/report-screen.tsx').then((module) => module.ReportScreen),
    'aghsat-year-summary': () => import('./views/report/year-screen.tsx').then((module) => module.YearScreen),
    'aghsat-customize': () => import('./views/customize-screen.tsx').then((module) => module.CustomizeScreen),
  },
  effects: [remindOnDueDay],
  homeCards: [homeCard],
  stories: [installmentStories],
  slots: { bankMessages: InstallmentMessageCards, recordedTransaction: TransactionNote },
  dues: installmentDuesProvider,
  dueBadges: { '/app/aghsat': installmentBadgeProvider },
  fixes: [
    {
      key: 'aghsat.setup',
      icon: 'auto_fix_high',
      title: ['تکمیلِ تنظیماتِ اقساط', 'Finish installment setup', 'إكمال إعداد الأقساط'],
      permission: 'aghsat_update',
      ...openFirstOf(plansToSetUpProvider, completePlan),
    },
  ],
  editors: { aghsat: editPlanInForm },
  proposals: { create_installment: carryOut, create_installment_payment: carryOut },
  tours: { aghsat: async (start) => (await import('./tour.ts')).installmentsTour(start) },
};

export { plansProvider } from './store/plans.ts';
