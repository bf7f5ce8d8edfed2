// What deserves a look and what is worth doing today.
import { atom } from 'jotai';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { monthSpan, within } from '#core/model/advice/compare.ts';
import { flowOf, type MoneyFlow } from '#core/model/advice/flow.ts';
import { adviceProvider } from '#core/money/advice.ts';
import { inRialsProvider } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { todayProvider } from '#core/state/today.ts';
import { todaySnoozeProvider } from '#core/state/today-snooze.ts';
import { unknownSendersProvider, waitingCountProvider } from '#features/bank-sms/index.ts';
import { currentBudgetsProvider } from '#features/budgets/index.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { goalPaceOf, openGoalsProvider } from '#features/goals/index.ts';
import {
  everyTransaction,
  filterTransactions,
  transactionsOfMonthAgo,
  transactionsProvider,
} from '#features/transactions/index.ts';
import { type Attention, attentionItems, flowsOf } from '../logic/attention.ts';
import { dueTaskId, todayTasks } from '../logic/today-tasks.ts';

const none: readonly never[] = [];

/** What this month's everyday life came to so far. */
export const monthFlowProvider = atom((get): MoneyFlow => {
  const advice = get(adviceProvider);
  return flowOf(within(advice?.movements ?? none, monthSpan(get(todayProvider))));
});

const putOffProvider = atom((get): ReadonlySet<string> => {
  // Whoever put something off sees it again when the next day begins.
  get(todayProvider);
  return new Set([...get(todaySnoozeProvider)].filter(([, until]) => until > now()).map(([id]) => id));
});

export const attentionProvider = atom((get): readonly Attention[] => {
  const advice = get(adviceProvider);
  if (!advice) return none;
  const today = get(todayProvider);
  return attentionItems(
    {
      ...flowsOf(advice, today),
      budgets: get(currentBudgetsProvider).value ?? none,
      dues: get(upcomingDuesProvider).dues.filter((due) => !get(putOffProvider).has(dueTaskId(due))),
      inRials: get(inRialsProvider),
      latest: get(transactionsProvider)?.[0]?.tarikh ?? undefined,
    },
    today,
  );
});

const withoutCategory = {
  ...everyTransaction,
  type: 'expense',
  report: 'included',
  uncategorizedOnly: true,
} as const;

const uncategorizedProvider = atom((get) =>
  filterTransactions(get(transactionsOfMonthAgo(0)) ?? none, get(categoriesByIdProvider), withoutCategory, ''),
);

const goalsBehindProvider = atom((get) =>
  get(openGoalsProvider).filter(({ id, tarikhHadaf }) => tarikhHadaf && get(goalPaceOf(id))?.isOnTrack === false),
);

/** Something of today was put off, which is not the same as done. */
export const isAnythingPutOffProvider = atom((get) => get(putOffProvider).size > 0);

export const todayTasksProvider = atom((get) => {
  const putOff = get(putOffProvider);
  return todayTasks(
    {
      dues: get(upcomingDuesProvider).dues,
      waitingMessages: get(waitingCountProvider),
      unknownSenders: get(unknownSendersProvider).length,
      uncategorized: get(uncategorizedProvider),
      goalsBehind: get(goalsBehindProvider),
      isPutOff: (id) => putOff.has(id),
    },
    get(todayProvider),
  );
});
