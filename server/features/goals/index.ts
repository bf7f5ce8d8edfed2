// Savings goals, also shared ones, and what was put into them.
import type { Feature } from '#server/api/feature.ts';
import { goalEndings } from './goal-endings.ts';
import { savingWith } from './goal-members.ts';
import { goalReminders } from './goal-reminders.ts';
import { goalSteps } from './goal-steps.ts';
import { withPriceOfDay, withSavings } from './goals.ts';
import { goalRoutes } from './routes.ts';
import { sharedGoalRoutes } from './shared-goals.ts';

export const feature: Feature = {
  routes: [goalRoutes, sharedGoalRoutes],
  records: {
    hadaf: { amounts: ['meghdar'], derive: withSavings },
    'hadaf-variz': {
      amounts: ['meghdar'],
      moves: (doc) => [{ kind: 'hadaf', id: String(doc.hadafId) }],
      derive: withPriceOfDay,
    },
  },
  tells: [goalReminders, goalSteps, goalEndings],
  // Others see of a shared goal what it is called, what it holds and that it is gone.
  sharing: { kinds: ['hadaf', 'hadaf-variz'], table: 'goal_member', with: savingWith },
};
