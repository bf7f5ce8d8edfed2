// The monthly plan and the ways back when something falls behind it.
import { docOf, textOf } from '#core/model/json.ts';
import { roundAway } from '#core/model/round.ts';
import type { Routes } from '#server/api/server.ts';
import { edited } from '#server/http/edits.ts';
import { notFound, Refusal, unreadable } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import { writeSetting } from '#server/store/settings.ts';
import { basisOf } from './basis.ts';
import { budgetRecoveryAnswer } from './budget-recovery.ts';
import { goalRecoveryAnswer } from './goal-recovery.ts';
import { monthPlanOf, PlanAmounts, readAllocations, savedPlanNameNow } from './month-plan.ts';
import { planAnswer, progressAnswer } from './plan-answer.ts';

/**
 * Each handler asks for its permission before it touches the store: `hadaf_list` to read,
 * `hadaf_update` to save.
 */
export const planRoutes: Routes = (app, { db, realtime }) => {
  app.get('/plan/month', ({ person }) => {
    requirePermission(person, 'hadaf_list');
    const basis = basisOf(db, person);
    return { data: planAnswer(basis, monthPlanOf(basis)) };
  });

  app.get('/plan/month/progress', ({ person }) => {
    requirePermission(person, 'hadaf_list');
    const basis = basisOf(db, person);
    return { data: progressAnswer(basis, monthPlanOf(basis)) };
  });

  app.post('/plan/month', ({ person, sessionId, body }) => {
    requirePermission(person, 'hadaf_update');
    const basis = basisOf(db, person);
    const plan = monthPlanOf(basis);
    const { allocations, before, confirmed } = docOf(body);
    // Both lists go through the same reader. An unreadable `allocations` is refused, while an
    // unreadable `before` simply adds nothing to the spread below.
    const [sent, shown] = [allocations, before].map((list) => readAllocations(plan, list));
    if (!sent) throw unreadable(422);
    // What is held starts from the figures the form showed, and saved amounts win over them: shown
    // 5 and 7 with a saved 6 for the first line give 6 and 7. `before` tells `edited` what the
    // sender started from.
    const amounts = edited(PlanAmounts, { ...shown, ...plan.saved?.amounts }, { ...sent, before: shown });
    // The free line is left out of the sum. A line without an amount counts with its rounded
    // proposal, and an amount of 0 counts as 0: lines of 500 and 300 with 0 set for the first add
    // up to 300.
    const planned = plan.lines
      .filter(({ kind }) => kind !== 'free')
      .reduce((sum, { key, rials }) => sum + (amounts[key] ?? roundAway(rials)), 0);
    // A plan that uses up the income exactly passes. The check comes before the write, so a
    // refused plan leaves the saved one as it was.
    if (planned > plan.income) throw moreThanIncome;
    // Nothing but a literal `true` confirms the plan; a missing value or the text 'true' saves it
    // unconfirmed.
    writeSetting(db, person.id, savedPlanNameNow(basis), { amounts, isConfirmed: confirmed === true });
    realtime.tell(person.id, 'notification.table', { tableName: 'month_plan' }, sessionId);
    // `plan` was worked out before the write, so the answer needs a new one.
    return { data: planAnswer(basis, monthPlanOf(basis)) };
  });

  app.get('/plan/recovery', ({ person, query }) => {
    requirePermission(person, 'hadaf_list');
    const asked = docOf(query);
    const [goal, category, budget] = [asked.goal, asked.category, asked.budget].map(textOf);
    const basis = basisOf(db, person);
    // A goal goes first: a category and a budget sent beside it are not looked at.
    const answer = goal ? goalRecoveryAnswer(basis, goal) : budgetRecoveryAnswer(basis, category!, budget!);
    if (!answer) throw gone;
    return { data: answer };
  });
};

/**
 * Standing below the routes is fine, because handlers run after the whole module has loaded.
 */
const moreThanIncome = new Refusal(422, (t) =>
  t(
    'تعهدهای این دوره تغییر کرده و برنامه از درآمدت بیشتر شده است؛ یکی از خط‌ها را کم کن.',
    'What you have to pay this cycle has changed, and the plan is more than your income now. Lower one of the lines.',
    'تغيرت التزاماتك في هذه الدورة وأصبحت الخطة أكثر من دخلك؛ خفّض أحد البنود.',
  ),
);
/** The plan itself is offered: only what it is asked about is not there any more. */
const gone = new Refusal(422, notFound.text);
