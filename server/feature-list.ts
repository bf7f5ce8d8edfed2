// Every feature of the server, in the order in which the clock lets them speak. A new one is a line here.
import type { Feature } from './api/feature.ts';
import { feature as assistant } from './assistant/index.ts';
import { feature as accounts } from './features/accounts/index.ts';
import { feature as advice } from './features/advice/index.ts';
import { feature as alerts } from './features/alerts/index.ts';
import { feature as analytics } from './features/analytics/index.ts';
import { feature as announcements } from './features/announcements/index.ts';
import { feature as articles } from './features/articles/index.ts';
import { feature as attachments } from './features/attachments/index.ts';
import { feature as bankSms } from './features/bank-sms/index.ts';
import { feature as budgets } from './features/budgets/index.ts';
import { feature as buildings } from './features/buildings/index.ts';
import { feature as campaigns } from './features/campaigns/index.ts';
import { feature as categories } from './features/categories/index.ts';
import { feature as cheques } from './features/cheques/index.ts';
import { feature as debts } from './features/debts/index.ts';
import { feature as dong } from './features/dong/index.ts';
import { feature as goalTemplates } from './features/goal-templates/index.ts';
import { feature as goals } from './features/goals/index.ts';
import { feature as insights } from './features/insights/index.ts';
import { feature as installments } from './features/installments/index.ts';
import { feature as logs } from './features/logs/index.ts';
import { feature as market } from './features/market/index.ts';
import { feature as messages } from './features/messages/index.ts';
import { feature as monitor } from './features/monitor/index.ts';
import { feature as notifications } from './features/notifications/index.ts';
import { feature as payroll } from './features/payroll/index.ts';
import { feature as plan } from './features/plan/index.ts';
import { feature as profile } from './features/profile/index.ts';
import { feature as property } from './features/property/index.ts';
import { feature as rank } from './features/rank/index.ts';
import { feature as rating } from './features/rating/index.ts';
import { feature as recurring } from './features/recurring/index.ts';
import { feature as reference } from './features/reference/index.ts';
import { feature as releases } from './features/releases/index.ts';
import { feature as reminders } from './features/reminders/index.ts';
import { feature as signIn } from './features/sign-in/index.ts';
import { feature as staff } from './features/staff/index.ts';
import { feature as support } from './features/support/index.ts';
import { feature as sync } from './features/sync/index.ts';
import { feature as telemetry } from './features/telemetry/index.ts';
import { feature as transactions } from './features/transactions/index.ts';
import { feature as wallet } from './features/wallet/index.ts';

/**
 * The order here is what counts; that of the imports above means nothing. Each module exports its
 * part under the same name, feature, so the import has to rename it, and an import alone does
 * nothing until the name stands in this list as well. New entries should be placed with care,
 * since moving one changes who speaks before whom: signIn is first and assistant last. The
 * evaluator thread imports this list too and hands it to evaluationOf, so whatever these modules
 * do while loading happens again in that thread, with its own copy of their state.
 */
export const features: readonly Feature[] = [
  signIn,
  profile,
  sync,
  attachments,
  telemetry,
  notifications,
  reminders,
  goals,
  alerts,
  budgets,
  advice,
  plan,
  goalTemplates,
  accounts,
  transactions,
  categories,
  bankSms,
  cheques,
  installments,
  recurring,
  debts,
  payroll,
  market,
  property,
  dong,
  buildings,
  wallet,
  insights,
  rank,
  support,
  rating,
  announcements,
  articles,
  reference,
  releases,
  staff,
  logs,
  messages,
  campaigns,
  monitor,
  analytics,
  assistant,
];
