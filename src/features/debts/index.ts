// Debts: what other people owe the household, and what it owes them.
import { lazy } from 'react';
import type { Feature } from '#core/navigation/index.ts';
import { debtDueBadgeProvider } from './store/debts.ts';
import { openDebtForm } from './views/open-debt.tsx';

/**
 * React's lazy expects a module with a default export, while the view exports its component by
 * name, so the name is mapped to default.
 */
const TransactionNote = lazy(() =>
  import('./views/transaction-note.tsx').then((module) => ({ default: module.TransactionNote })),
);

export const feature: Feature = {
  pages: {
    // A function, not a component: the screen's code is fetched when this is called, not with the
    // feature.
    talab: () => import('./views/debts-screen.tsx').then((module) => module.DebtsScreen),
    'talab-detail': () => import('./views/debt-detail-screen.tsx').then((module) => module.DebtDetailScreen),
  },
  slots: { recordedTransaction: TransactionNote },
  editors: { talab: openDebtForm },
  dueBadges: { '/app/talab': debtDueBadgeProvider },
};

export { overdueDebtsProvider } from './store/debts.ts';
