// The plan for this month and how it goes, as the server works them out.
import { atom } from 'jotai';
import { paydayProvider } from '#core/live/facts.ts';
import { planSupportedProvider } from '#core/live/plan-supported.ts';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import type { PlanProgress } from '#core/model/plan/month-answer.ts';
import {
  type ApiClient,
  guardApiCall,
  ifOffered,
  notOffered,
  type Offered,
  post,
  sendEdit,
} from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { changesOf } from '#core/storage/index.ts';
import { amountsOf } from '../logic/division.ts';
import { type MonthPlan, type PlanAmounts, readMonthPlan, readPlanProgress } from '../logic/month-plan.ts';

const books = changesOf(
  'hadaf',
  'hadaf-variz',
  'transaction',
  'transaction-category',
  'recurring-transaction',
  'aghsat',
  'chek',
);

const renewal = {
  freshFor: 60_000,
  table: 'month_plan',
  // By the payday goes which days are planned.
  basis: atom((get) => `${get(books)} ${get(paydayProvider)}`),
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

const allocationsIn = (amounts: object) => Object.entries(amounts).map(([key, amountRial]) => ({ key, amountRial }));

/**
 * The plan as the server keeps it takes the place of what is shown.
 * @param opened the plan as it was when the person began to move its lines
 */
export async function confirmPlan(opened: MonthPlan, edits: PlanAmounts) {
  const store = appStore();
  const answer = await sendEdit(opened, amountsOf(opened, {}), amountsOf(opened, edits), ({ before, ...amounts }) =>
    post(readOffered, '/plan/month', {
      allocations: allocationsIn(amounts),
      before: allocationsIn(before as PlanAmounts),
      confirmed: true,
    }),
  );
  if (answer.ok) {
    await store.set(monthPlanProvider, { value: answer.value });
    void store.set(planProgressProvider, 'now');
  }
  return answer;
}
