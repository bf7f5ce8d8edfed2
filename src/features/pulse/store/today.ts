// What deserves a look and what is worth doing today.
import { atom } from 'jotai';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { paidBeforeEntered } from '#core/model/advice/came.ts';
import { monthSpan, within } from '#core/model/advice/compare.ts';
import { flowOf, type MoneyFlow } from '#core/model/advice/flow.ts';
import { plannedMonthly } from '#core/model/goals/goal.ts';
import { costOf } from '#core/model/goals/value.ts';
import { isInCycle } from '#core/model/plan/cycle.ts';
import { isToldByBank } from '#core/model/told-by-bank.ts';
import { adviceProvider, recentFactsProvider } from '#core/money/advice.ts';
import { inRialsProvider } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { todaySnoozeProvider } from '#core/state/today-snooze.ts';
import { unknownSendersProvider, waitingCountProvider } from '#features/bank-sms/index.ts';
import { currentBudgetsProvider } from '#features/budgets/index.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { overdueDebtsProvider } from '#features/debts/index.ts';
import { spokenDueName } from '#features/dues/index.ts';
import { depositsOfGoal, goalPaceOf, openGoalsProvider } from '#features/goals/index.ts';
import {
  everyTransaction,
  explainedTransactionsProvider,
  fileInTurn,
  filterTransactions,
  transactionsOfMonthAgo,
  transactionsProvider,
} from '#features/transactions/index.ts';
import { type Attention, attentionItems, flowsOf } from '../logic/attention.ts';
import { dueTaskId, todayTasks, waitingAmong } from '../logic/today-tasks.ts';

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

/** Each with a name that a sentence can begin with. */
const duesProvider = atom((get) => {
  const t = get(textsProvider);
  return get(upcomingDuesProvider).dues.map((due) => ({ ...due, title: spokenDueName(t, due) }));
});

export const attentionProvider = atom((get): readonly Attention[] => {
  const facts = get(adviceProvider) && get(recentFactsProvider);
  if (!facts) return none;
  const today = get(todayProvider);
  // What was paid before its loan was entered was not written down that day.
  const paidBefore = paidBeforeEntered(facts.books.plans);
  const newest = get(transactionsProvider)?.find(({ id }) => !paidBefore.has(id));
  return attentionItems(
    {
      ...flowsOf(facts),
      budgets: get(currentBudgetsProvider).value ?? none,
      dues: get(duesProvider).filter((due) => !get(putOffProvider).has(dueTaskId(due))),
      inRials: get(inRialsProvider),
      // Where the bank's messages write the books, a silence is the bank's.
      latest: newest && !isToldByBank(newest) ? (newest.tarikh ?? undefined) : undefined,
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

const uncategorizedProvider = atom((get) => {
  const [transactions, explained] = [get(transactionsOfMonthAgo(0)) ?? none, get(explainedTransactionsProvider)];
  const unfiled = filterTransactions(transactions, get(categoriesByIdProvider), withoutCategory, '');
  return unfiled.filter(({ id }) => !explained.has(id));
});

/** A category for each of them, one after the other. */
export const fileExpenses = () =>
  fileInTurn(
    appStore()
      .get(uncategorizedProvider)
      .map(({ id }) => id),
  );

/** A goal that misses its day is no task any more for whoever has put in what this cycle is to bring. */
const goalsBehindProvider = atom((get) => {
  const cycle = get(adviceProvider)?.plan.cycle;
  return get(openGoalsProvider).filter((goal) => {
    const pace = get(goalPaceOf(goal.id));
    if (!goal.tarikhHadaf || pace?.isOnTrack !== false) return false;
    const deposits = get(depositsOfGoal(goal.id)).filter(({ tarikh }) => cycle && isInCycle(cycle, tarikh));
    const put = deposits.reduce((sum, deposit) => sum + costOf(deposit), 0);
    return put < (plannedMonthly(goal) || pace.neededMonthly || Number.POSITIVE_INFINITY);
  });
});

/** Something of today was put off, which is not the same as done. */
export const isAnythingPutOffProvider = atom((get) => get(putOffProvider).size > 0);

export const todayTasksProvider = atom((get) => {
  const putOff = get(putOffProvider);
  return todayTasks(
    {
      dues: get(duesProvider),
      waitingMessages: get(waitingCountProvider),
      unknownSenders: get(unknownSendersProvider).length,
      uncategorized: get(uncategorizedProvider),
      goalsBehind: get(goalsBehindProvider),
      isPutOff: (id) => putOff.has(id),
    },
    get(todayProvider),
  );
});

export const waitingProvider = atom((get) => {
  const [dues, putOff, debts] = [get(duesProvider), get(putOffProvider), get(overdueDebtsProvider)];
  if (debts?.length) return 'late';
  const payables = get(adviceProvider)?.payables ?? none;
  return waitingAmong({ dues, isPutOff: (id) => putOff.has(id) }, payables, get(todayProvider));
});
