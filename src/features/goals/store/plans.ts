// Goals that go on without a monthly plan, and those for which the person wants none.
import { atom } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { declinedSuggestions } from '#core/state/declined-suggestions.ts';
import { perKey } from '#core/state/per-key.ts';
import { needsMonthlyPlan } from '../logic/goal-plan.ts';
import { goalById, goalsProvider, goalValueOf } from './goals.ts';

/** Setting it adds one. */
export const declinedPlansProvider = declinedSuggestions('hadaf.plan');

export const isPlanOfferedFor = perKey((id) =>
  atom((get): boolean => {
    const goal = get(goalById(id));
    if (!get(permissionSetProvider).allows('hadaf_update')) return false;
    return goal !== undefined && needsMonthlyPlan(goal, get(goalValueOf(id))) && !get(declinedPlansProvider).has(id);
  }),
);

export const goalsWithoutPlanProvider = atom((get): readonly Hadaf[] =>
  (get(goalsProvider) ?? []).filter(({ id }) => get(isPlanOfferedFor(id))),
);
