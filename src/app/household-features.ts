// The features behind the sign-in page, and the work of the app itself that belongs to none of them.
import type { AppEffect, Feature } from '#core/navigation/index.ts';
import { noteFeatures } from '#core/navigation/registered-features.ts';
import { todayProvider } from '#core/state/today.ts';
import { feature as accounts } from '#features/accounts/index.ts';
import { feature as alerts } from '#features/alerts/index.ts';
import { feature as assets } from '#features/assets/index.ts';
import { feature as bankSms } from '#features/bank-sms/index.ts';
import { feature as budgets } from '#features/budgets/index.ts';
import { feature as categories } from '#features/categories/index.ts';
import { feature as cheques } from '#features/cheques/index.ts';
import { feature as contacts } from '#features/contacts/index.ts';
import { feature as debts } from '#features/debts/index.ts';
import { feature as dong } from '#features/dong/index.ts';
import { feature as dues } from '#features/dues/index.ts';
import { feature as exports } from '#features/export/index.ts';
import { feature as goals } from '#features/goals/index.ts';
import { feature as home } from '#features/home/index.ts';
import { feature as installments } from '#features/installments/index.ts';
import { feature as invite } from '#features/invite/index.ts';
import { feature as market } from '#features/market/index.ts';
import { feature as notifications } from '#features/notifications/index.ts';
import { feature as onboarding } from '#features/onboarding/index.ts';
import { feature as plan } from '#features/plan/index.ts';
import { feature as pulse } from '#features/pulse/index.ts';
import { feature as recurring } from '#features/recurring/index.ts';
import { feature as reminders } from '#features/reminders/index.ts';
import { feature as reports } from '#features/reports/index.ts';
import { feature as settings } from '#features/settings/index.ts';
import { feature as suggestions } from '#features/suggestions/index.ts';
import { feature as syncCentre } from '#features/sync-centre/index.ts';
import { feature as timeline } from '#features/timeline/index.ts';
import { feature as transactions } from '#features/transactions/index.ts';
import { feature as wallet } from '#features/wallet/index.ts';
import { tellBackOnline } from './back-online.ts';
import { keepFirstSight } from './keep-first-sight.ts';
import { keepInSync } from './keep-in-sync.ts';
import { tellStoreNews } from './store-news.ts';

/** So that whoever asks without showing anything is told the right day too. */
const keepToday: AppEffect = (store) => store.sub(todayProvider, () => {});

const shell: Feature = {
  effects: [noteFeatures, keepToday, keepInSync, keepFirstSight, tellBackOnline, tellStoreNews],
};

export const householdFeatures: readonly Feature[] = [
  shell,
  accounts,
  alerts,
  assets,
  bankSms,
  budgets,
  categories,
  cheques,
  contacts,
  debts,
  dong,
  dues,
  exports,
  goals,
  home,
  installments,
  invite,
  market,
  notifications,
  onboarding,
  pulse,
  plan,
  recurring,
  reminders,
  reports,
  settings,
  suggestions,
  syncCentre,
  timeline,
  transactions,
  wallet,
];
