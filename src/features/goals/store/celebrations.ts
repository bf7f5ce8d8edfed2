// The money for a goal is together: that is celebrated once.
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isReached } from '#core/model/goals/value.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { appStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { goalValueOf } from './goals.ts';

/** True for the first to ask since the goal was reached. */
export function takeCelebration(goal: Hadaf): boolean {
  const store = appStore();
  const preferences = store.get(kvStoreProvider);
  const key = `hadaf.celebrated.${goal.id}`;
  if (!isOpenGoal(goal) || !isReached(store.get(goalValueOf(goal.id))) || preferences.getBool(key)) return false;
  void preferences.setBool(key, true).catch(() => {});
  return true;
}
