// The colour of a goal: that of its state.
import { isGoalOverdue } from '#core/model/goals/goal.ts';
import type { When } from '#core/model/jalali.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';

export type GoalColor = 'primary' | 'success' | 'danger' | 'neutral';

export function goalColor(goal: Hadaf, today: When): GoalColor {
  // 'takmil' and 'laghv' are settled before the deadline is looked at, so such a goal keeps its
  // colour however late it is.
  if (goal.vaziat === 'takmil') return 'success';
  if (goal.vaziat === 'laghv') return 'neutral';
  return isGoalOverdue(goal, today) ? 'danger' : 'primary';
}
