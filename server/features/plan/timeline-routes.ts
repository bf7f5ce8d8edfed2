// What lies ahead of a household in the years to come, and what saving more or less would change.
import { docOf, numberOrNull, roundedOrZero, textOf } from '#core/model/json.ts';
import { mostYears } from '#core/model/plan/timeline.ts';
import type { Routes } from '#server/api/server.ts';
import { unreadable } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import { basisOf } from './basis.ts';
import { whatIfAnswer } from './goal-dates.ts';
import { timelineAnswer } from './timeline.ts';

const oneGoal = 'hadaf:';

export const timelineRoutes: Routes = (app, { db }) => {
  app.get('/timeline', ({ person, query }) => {
    requirePermission(person, 'hadaf_list');
    // The span is held between 1 and `mostYears`: 0 or -3 becomes 1, and a number above the limit
    // becomes the limit.
    const years = Math.min(Math.max(roundedOrZero(docOf(query).years), 1), mostYears);
    return { data: timelineAnswer(basisOf(db, person), years) };
  });

  app.post('/timeline/whatif', ({ person, body }) => {
    requirePermission(person, 'hadaf_list');
    const { monthlyDeltaRial, target } = docOf(body);
    const change = numberOrNull(monthlyDeltaRial);
    // The test is for null and not for any falsy value, so a change of 0 is still a question that
    // gets an answer.
    if (change === null) throw unreadable(422);
    // 'hadaf:12' asks about goal '12'. A target without the prefix leaves the goal undefined, and
    // the target itself goes back as it was sent.
    const goalId = textOf(target).startsWith(oneGoal) ? textOf(target).slice(oneGoal.length) : undefined;
    return { data: { monthlyDeltaRial: change, target, ...whatIfAnswer(basisOf(db, person), change, goalId) } };
  });
};
