// The plan for this month and how it goes, as the server works them out.
import { planSupportedProvider } from '#core/live/plan-supported.ts';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { type ApiClient, guardApiCall, ifOffered, notOffered, type Offered, post } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { changesOf } from '#core/storage/index.ts';
import { allocationsOf } from '../logic/division.ts';
import {
  type MonthPlan,
  type PlanAmounts,
  type PlanProgress,
  readMonthPlan,
  readPlanProgress,
} from '../logic/month-plan.ts';

const renewal = {
  freshFor: 60_000,
  table: 'month_plan',
  basis: changesOf(
    'hadaf',
    'hadaf-variz',
    'transaction',
    'transaction-category',
    'recurring-transaction',
    'aghsat',
    'chek',
  ),
};

const readOffered = (answer: unknown): Offered<MonthPlan> => readMonthPlan(answer) ?? notOffered;

async function loadPlan(client: ApiClient) {
  const answer = await ifOffered(guardApiCall(readOffered, () => client.get('/plan/month')));
  // Everything that leads here goes by it.
  if (answer.ok) void appStore().set(planSupportedProvider, { value: answer.value !== notOffered });
  return answer;
}

export const monthPlanProvider = serverSnapshot<Offered<MonthPlan>>({ load: loadPlan, ...renewal });

export const planProgressProvider = serverSnapshot<Offered<PlanProgress>>({
  load: (client) =>
    ifOffered(
      guardApiCall(
        (answer) => readPlanProgress(answer) ?? notOffered,
        () => client.get('/plan/month/progress'),
      ),
    ),
  ...renewal,
});

/** The plan as the server keeps it takes the place of what is shown. */
export async function confirmPlan(plan: MonthPlan, edits: PlanAmounts) {
  const store = appStore();
  const body = { allocations: allocationsOf(plan, edits), before: allocationsOf(plan, {}), confirmed: true };
  const answer = await post(readOffered, '/plan/month', body);
  if (answer.ok) {
    await store.set(monthPlanProvider, { value: answer.value });
    void store.set(planProgressProvider, 'now');
  }
  return answer;
}
