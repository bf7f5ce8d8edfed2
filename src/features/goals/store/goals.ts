// The household's savings goals, what was put into them, and what that is worth now.
import { atom, type Getter } from 'jotai';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { averageMonthOf } from '#core/model/advice/average-month.ts';
import { goalOrder, isOpenGoal } from '#core/model/goals/goal.ts';
import { yearlyGrowth } from '#core/model/goals/growth.ts';
import { type GoalPace, type GrowthOf, goalPace } from '#core/model/goals/pace.ts';
import { type PriceOf, unitPrices } from '#core/model/goals/units.ts';
import { type GoalValue, goalValue } from '#core/model/goals/value.ts';
import { toJalali } from '#core/model/jalali.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { Hadaf, type HadafVariz } from '#core/model/records/hadaf.ts';
import { adviceProvider } from '#core/money/advice.ts';
import { assetTypeProvider, assetTypesProvider, priceHistoryOf } from '#core/money/assets.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { perKey } from '#core/state/per-key.ts';
import { todayProvider } from '#core/state/today.ts';
import { collections, whenRead } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';

/** Open ones first, then by deadline; undefined until they are read with their deposits. */
export const goalsProvider = atom((get): readonly Hadaf[] | undefined => {
  const deleted = get(pendingDeletionIdsProvider);
  if (!get(collections['hadaf-variz'].listProvider)) return;
  return get(collections.hadaf.listProvider)
    ?.filter(({ id }) => !deleted.has(id))
    .sort(goalOrder);
});

const fetchedGoalsProvider = atom((get) => (get(firstFetchProvider) === 'running' ? undefined : get(goalsProvider)));

/** For work that looks for one of them: on a new phone they arrive only after a while. */
export const goalsOnceFetched = (): Promise<readonly Hadaf[]> => whenRead(fetchedGoalsProvider);

const none: never[] = [];
export const openGoalsProvider = atom((get): readonly Hadaf[] => get(goalsProvider)?.filter(isOpenGoal) ?? none);

const goalsByIdProvider = atom((get) => new Map(get(goalsProvider)?.map((goal) => [goal.id, goal])));
export const goalById = perKey((id) => atom((get) => get(goalsByIdProvider).get(id)));

const depositsByGoalProvider = atom((get) => {
  const deleted = get(pendingDeletionIdsProvider);
  const deposits = (get(collections['hadaf-variz'].listProvider) ?? []).filter(({ id }) => !deleted.has(id));
  deposits.sort((a, b) => Date.parse(a.tarikh) - Date.parse(b.tarikh));
  return Map.groupBy(deposits, ({ hadafId }) => hadafId);
});

/** What was put into a goal and taken out, the oldest first. */
export const depositsOfGoal = perKey((id) =>
  atom((get): readonly HadafVariz[] => get(depositsByGoalProvider).get(id) ?? none),
);

/** What units are worth now. Whatever is derived with it follows the live prices of the assets that it asks for. */
export const pricesIn = (get: Getter): PriceOf =>
  unitPrices((id) => get(assetTypeProvider(id)), get(currencyRatesProvider));

/** The same at the prices of the last board, which stand for minutes: for lists that a tick should not redraw. */
export const steadyPricesProvider = atom((get): PriceOf => {
  const types = new Map(get(assetTypesProvider).map((type) => [type.id, type]));
  return unitPrices((id) => types.get(id), get(currencyRatesProvider));
});

const unknownGoal = goalValue(Hadaf.read({ id: '' }), [], () => null);

export const goalValueOf = perKey((id) =>
  atom((get): GoalValue => {
    const goal = get(goalById(id));
    return goal ? goalValue(goal, get(depositsOfGoal(id)), pricesIn(get)) : unknownGoal;
  }),
);

const yearInDays = 365;

/** By how much assets grow in a year; 0 while their past is not known. */
const growthIn =
  (get: Getter): GrowthOf =>
  ({ vahedType, vahedId }) =>
    vahedType === 'daraei' && vahedId ? yearlyGrowth(get(priceHistoryOf(vahedId, 'days', yearInDays)).value ?? []) : 0;

/** The day of the month on which the money comes; of one that is not known, the first. */
export const incomeDayProvider = atom((get) => {
  const advice = get(adviceProvider);
  return advice ? toJalali(advice.nextIncome.date).day : 1;
});

/** @param plan the monthly one that it would have, in the goal's money */
const paceIn = (get: Getter, id: string, plan?: string): GoalPace | undefined => {
  const goal = get(goalById(id));
  // The day is enough: what is late changes at midnight.
  const [today, payday] = [get(todayProvider), get(incomeDayProvider)];
  const planned = goal && plan !== undefined ? { ...goal, mahaneBarname: plan } : goal;
  return planned && goalPace(planned, get(depositsOfGoal(id)), get(goalValueOf(id)), growthIn(get), today, { payday });
};

/** Undefined for a goal that is not known. */
export const goalPaceOf = perKey((id) => atom((get) => paceIn(get, id)));

/** How it would get on with another monthly plan. */
export const paceWithPlanOf = perKey((id) => atom((get) => (plan: string) => paceIn(get, id, plan)));

const referenceCodes = ['gold_18k', 'usd_market', 'usdt_nobitex'];

export interface SavingScenario {
  /** Null: kept in rials. */
  readonly type: AssetType | null;
  /** Null: never. */
  readonly monthsLeft: number | null;
}

/** When the goal would be reached if what is saved was kept in money, gold or dollars. */
export const savingScenariosOf = perKey((id) =>
  atom((get): readonly SavingScenario[] => {
    const goal = get(goalById(id));
    if (!goal) return none;
    const [deposits, value, growthOf] = [get(depositsOfGoal(id)), get(goalValueOf(id)), growthIn(get)];
    const types = get(assetTypesProvider);
    const references = referenceCodes.flatMap((code) => types.find((type) => type.code === code) ?? []);
    return [null, ...references].map((type) => {
      const savingGrowth = type ? growthOf({ vahedType: 'daraei', vahedId: type.id }) : 0;
      const { monthsLeft } = goalPace(goal, deposits, value, growthOf, get(todayProvider), { savingGrowth });
      return { type, monthsLeft };
    });
  }),
);

/** What the household usually spends and has left in a month. */
export const averageMonthProvider = atom((get) => averageMonthOf(get(adviceProvider)));
