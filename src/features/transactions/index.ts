// Transactions: everything that a household earned, spent and moved.
import type { Feature } from '#core/navigation/index.ts';
import { fetchNewestFirst } from './store/first-look.ts';
import { postRecurringPayments } from './store/recurring-posting.ts';
import { fetchAccuracy } from './store/reported-accuracy.ts';
import { fetchFormAhead, openTransactionForm } from './views/form/open-transaction-form.tsx';

export const feature: Feature = {
  pages: {
    transactionsTidy: () => import('./views/tidy/tidy-up-screen.tsx').then((module) => module.TidyUpScreen),
    transactions: () => import('./views/transactions-screen.tsx').then((module) => module.TransactionsScreen),
  },
  effects: [fetchNewestFirst, fetchFormAhead, postRecurringPayments, fetchAccuracy],
  editors: { transaction: (transaction) => openTransactionForm({ transaction }) },
};

export { type CategoryGroupTexts, categoryGroupTexts } from './logic/category-group-texts.ts';
export { type DayTransactions, groupTransactionsByDay, takeRecentDays } from './logic/day-groups.ts';
export {
  everyTransaction,
  filterTransactions,
  isFilterActive,
  type TransactionFilter,
} from './logic/filter.ts';
export { filterOfSettings, settingsWithFilter } from './logic/filter-settings.ts';
export type { TransactionPrefill } from './logic/form.ts';
export {
  type DayRange,
  dailyTotalsOfMonth,
  type PeriodSummary,
  summarizeCustomRange,
  summarizePeriod,
} from './logic/period-summary.ts';
export { checkedTransaction, deleteTransactions } from './store/changes.ts';
export {
  newestTransactionsProvider,
  recentTransactionsProvider,
  transactionsProvider,
} from './store/lists.ts';
export { amountInRialsProvider, usualCurrencyProvider } from './store/money.ts';
export {
  dataAccuracyProvider,
  miscTransactionCountProvider,
  scatteredTitleCountProvider,
  tidyFindingsProvider,
} from './store/tidy.ts';
export { Amount } from './views/amount.tsx';
export { showTransactionFilterSheet } from './views/filter-sheet.tsx';
export { FirstFetch } from './views/first-fetch.tsx';
export { openTransactionForm } from './views/form/open-transaction-form.tsx';
export { NoTransactions } from './views/no-transactions.tsx';
export { SelectionTotalsBadge } from './views/selection-totals-badge.tsx';
export { DataAccuracyCard } from './views/tidy/data-accuracy-card.tsx';
export { openGuidedTidyUp } from './views/tidy/open-guided-tidy.ts';
export { TransactionRow } from './views/transaction-row.tsx';
export { VarnuPickCard, VarnuPickTransactionCard } from './views/varnu-pick-card.tsx';
