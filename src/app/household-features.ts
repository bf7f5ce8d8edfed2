// The features behind the sign-in page, and the work of the app itself that belongs to none of them.
import type { Feature } from '#core/navigation/index.ts';
import { feature as accounts } from '#features/accounts/index.ts';
import { feature as categories } from '#features/categories/index.ts';
import { feature as exports } from '#features/export/index.ts';
import { feature as home } from '#features/home/index.ts';
import { feature as onboarding } from '#features/onboarding/index.ts';
import { feature as recurring } from '#features/recurring/index.ts';
import { feature as settings } from '#features/settings/index.ts';
import { feature as suggestions } from '#features/suggestions/index.ts';
import { feature as syncCentre } from '#features/sync-centre/index.ts';
import { feature as transactions } from '#features/transactions/index.ts';
import { tellBackOnline } from './back-online.ts';
import { followNotices } from './incoming-notices.ts';
import { keepInSync } from './keep-in-sync.ts';
import { tellStoreNews } from './store-news.ts';

const shell: Feature = { effects: [keepInSync, followNotices, tellBackOnline, tellStoreNews] };

export const householdFeatures: readonly Feature[] = [
  shell,
  accounts,
  categories,
  exports,
  home,
  onboarding,
  recurring,
  settings,
  suggestions,
  syncCentre,
  transactions,
];
