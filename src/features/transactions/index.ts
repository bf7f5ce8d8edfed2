// Transactions: everything that a household earned, spent and moved.
import { lazy } from 'react';
import { type CarryOut, type Feature, pushRoute, type SuggestedFix } from '#core/navigation/index.ts';
import { homeCards } from './home-cards.ts';
import type { TransactionPrefill } from './logic/form.ts';
import { fetchNewestFirst } from './store/first-look.ts';
import { fetchAccuracy } from './store/reported-accuracy.ts';
import { miscTransactionCountProvider, scatteredTitleCountProvider } from './store/tidy.ts';
import { fetchFormAhead, openTransactionForm } from './views/form/open-transaction-form.tsx';
import { openGuidedTidyUp } from './views/tidy/open-guided-tidy.ts';
import { TransactionRow } from './views/transaction-row.tsx';

/**
 * React's lazy expects a module with a default export, so the named one is wrapped as such. The
 * import starts when the component is first drawn, and a Suspense boundary above has to bridge the
 * wait. It must stay at the top level: made inside a component, it would be a new type at each
 * drawing and lose its state.
 */
const AccountTransactions = lazy(() =>
  import('./views/account-transactions.tsx').then((module) => ({ default: module.AccountTransactions })),
);

/**
 * Each entry joins a count to the way of setting things right. The count is a provider and not a
 * number, so whoever shows the fix can follow it as transactions change. Both need the permission
 * to update, since tidying rewrites existing records.
 */
const fixes: readonly SuggestedFix[] = [
  {
    key: 'tidy.misc',
    icon: 'auto_fix_high',
    title: ['تراکنش‌های متفرقه‌ی یک سال', 'Miscellaneous transactions of a year', 'المعاملات المتفرقة خلال سنة'],
    permission: 'transaction_update',
    count: miscTransactionCountProvider,
    open: openGuidedTidyUp,
  },
  {
    key: 'tidy.consistency',
    icon: 'merge_type',
    title: ['یکدست‌سازیِ دسته‌ها', 'Make categories consistent', 'توحيد الفئات'],
    permission: 'transaction_update',
    count: scatteredTitleCountProvider,
    // This one goes by its path, while the fix above calls its opener directly. If the route is
    // renamed, it has to be renamed here as well.
    open: () => pushRoute('/app/transactions/tidy'),
  },
];

/** Loaded when the assistant first proposes something. */
const carryOut: CarryOut = async (proposal) => (await import('./store/proposals.ts')).carryOut(proposal);

/**
 * What the core gets to know of this feature. Pages, proposals and the tour sit behind functions
 * that import them when called, while the home cards, the row and the opener of the form come
 * along with this module. The effects are handed over uncalled. The four kinds of proposal share
 * one function that gets just the proposal, so the kinds must be told apart in the store. The cast
 * of the prefill checks nothing at run time: whoever opens 'record:transaction' has to pass a
 * TransactionPrefill.
 */
export const feature: Feature = {
  pages: {
    // Resolves to the component itself, not to an object with a default as the lazy ones do; the
    // two forms cannot be swapped.
    transactionsTidy: () => import('./views/tidy/tidy-up-screen.tsx').then((module) => module.TidyUpScreen),
    transactions: () => import('./views/transactions-screen.tsx').then((module) => module.TransactionsScreen),
  },
  effects: [fetchNewestFirst, fetchFormAhead, fetchAccuracy],
  homeCards,
  slots: { accountTransactions: AccountTransactions, transactionRow: TransactionRow },
  fixes,
  editors: { transaction: (transaction) => openTransactionForm({ transaction }) },
  openers: { 'record:transaction': (prefill) => openTransactionForm({ prefill: prefill as TransactionPrefill }) },
  proposals: {
    create_transaction: carryOut,
    create_transfer: carryOut,
    edit_transaction: carryOut,
    delete_transaction: carryOut,
  },
  tours: { transactions: async (start) => (await import('./tour.ts')).transactionsTour(start) },
};

export {
  type AmountOf,
  breakdownOf,
  countsInReports,
  isOfMetric,
  type SpendingBreakdown,
  type SpendingGroup,
  type Totals,
  totalsOf,
} from '#core/model/totals.ts';

/** What seems odd about a transaction that is recorded without the form. */
export const ProposalHints = lazy(() =>
  import('./views/form/sanity-hints.tsx').then((module) => ({ default: module.ProposalHints })),
);

/**
 * Exported lazily, so that another feature can name it without loading its view. It too needs a
 * Suspense boundary where it is drawn. A plain import of the same view in code that is loaded at
 * the start would undo the delay.
 */
export const TidyEntryCard = lazy(() =>
  import('./views/tidy/tidy-entry-card.tsx').then((module) => ({ default: module.TidyEntryCard })),
);

export { type Booking, lacksAccount } from './logic/booking.ts';
export { type CategoryGroupTexts, categoryGroupTexts } from './logic/category-group-texts.ts';
export { groupTransactionsByDay } from './logic/day-groups.ts';
export { everyTransaction, filterTransactions } from './logic/filter.ts';
export type { TransactionPrefill } from './logic/form.ts';
export { fewestComparedDays, totalsOfMonth, transactionsOfMonth } from './logic/months.ts';
export {
  type Day,
  type DayRange,
  dailyTotalsOfMonth,
  type MonthTotals,
  type PeriodSummary,
  summarizeCustomRange,
  summarizePeriod,
  transactionsOfDays,
} from './logic/period-summary.ts';
export { signedAmountOf } from './logic/signed-amount.ts';
export { checkedTransaction, createTransaction, deleteTransactions, saveTransaction } from './store/changes.ts';
export { recentTransactionsProvider, transactionsProvider } from './store/lists.ts';
export { amountInRialsProvider, usualCurrencyProvider } from './store/money.ts';
export { lastMonthSoFarProvider, transactionsOfMonthAgo } from './store/months.ts';
export { namedBy, nameTransaction } from './store/named.ts';
export { paymentMethodsProvider } from './store/payment-methods.ts';
export { askOnceForEachTitle, chooseSmsCategory, type SmsCategory } from './store/sms-category.ts';
export { explainedTransactionsProvider, tidyFindingsProvider } from './store/tidy.ts';
export { isUnclaimedProvider, unclaimedTransactionsProvider } from './store/unclaimed.ts';
export { AccountSection } from './views/account-section.tsx';
export { DayGroup } from './views/day-group.tsx';
export { openTransactionForm } from './views/form/open-transaction-form.tsx';
export { useBooking, useLikelyAccount } from './views/likely-account.ts';
export { LinkQuestion } from './views/link-question.tsx';
export { OverdueQuestion } from './views/overdue-question.tsx';
export { PaidFields } from './views/paid-fields.tsx';
export { DataAccuracyCard } from './views/tidy/data-accuracy-card.tsx';
export { fileInTurn } from './views/tidy/file-in-turn.ts';
export { TransactionRow } from './views/transaction-row.tsx';
