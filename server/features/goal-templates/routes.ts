// Ready-made goals, and a plan for each out of the household's own months.

import { averageMonthOf } from '#core/model/advice/average-month.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { isDebtOwed, repaymentProgress } from '#core/model/debts.ts';
import { isOpenGoal, plannedMonthly } from '#core/model/goals/goal.ts';
import { isReceivable, isSettled, planRemaining } from '#core/model/installments/plan.ts';
import { docOf, parseDateOnly } from '#core/model/json.ts';
import type { Texts } from '#core/model/language.ts';
import { Talab, TalabPardakht } from '#core/model/records/talab.ts';
import type { Routes } from '#server/api/server.ts';
import { goalsOf } from '#server/features/goals/goals.ts';
import { planOf } from '#server/features/installments/installments.ts';
import { ratesAt } from '#server/features/market/rates.ts';
import { basisOf } from '#server/features/plan/basis.ts';
import { notFound, Refusal, textsFor } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { listRecords } from '#server/store/records.ts';
import { planFor } from './plan.ts';
import { type GoalTemplate, goalTemplates } from './templates.ts';

/** More make no plan surer. */
const mostMonths = 3;

/**
 * Registers two routes: one lists the templates in the language of the request, the other turns
 * the answers to one template into a plan. The second saves nothing: it returns the plan with a
 * draft of the goal record.
 */
export const goalTemplateRoutes: Routes = (app, { db }) => {
  app.get('/hadaf/templates', (request) => ({
    data: { templates: goalTemplates.map((template) => describe(template, textsFor(request))) },
  }));

  app.post<{ Params: { key: string } }>('/hadaf/templates/:key/plan', (request) => {
    const { person, params, body } = request;
    requirePermission(person, 'hadaf_create');
    const template = goalTemplates.find(({ key }) => key === params.key);
    if (!template) throw notFound;
    const t = textsFor(request);
    // Docs are made of the body and then of its answers, because both come from outside with no
    // promised shape. Each costOf reads single answers out of this one.
    const answers = docOf(docOf(body).answers);
    const today = Date.now();
    const { advice, money } = basisOf(db, person);
    const month = averageMonthOf(advice);
    const amount = (rials: number) => money.ofRials(rials, { compact: true });
    const cost = template.costOf(answers, { month, debts: debtsOf(db, person.id), amount });
    // Written as a negation so that NaN is refused together with zero and negative targets, before
    // planFor divides by anything.
    if (!(cost.target > 0)) throw nothingToSaveFor;
    // Months are shared between goals, so what the open ones already take is summed here and
    // withheld from the new one.
    const planned = goalsOf(db, person.id)
      .filter(({ goal }) => isOpenGoal(goal))
      .reduce((sum, { goal }) => sum + plannedMonthly(goal), 0);
    // The date asked for counts only where the template sets no deadline of its own. Whole days
    // are compared, so today itself is dropped too, and planFor then works from capacity alone.
    const asked = parseDateOnly(answers.date);
    // Nobody saves up for a day that has passed.
    const wanted = template.deadline?.(today) ?? (asked && dayNumber(asked) > dayNumber(today) ? asked : null);
    // Capacity may be negative here: a saving of 50 million with 60 million already planned gives
    // -10 million, which planFor raises to 0.
    const means = {
      capacity: month.saving - planned,
      monthsKnown: advice.capacity === null ? 0 : Math.min(advice.toldMonths.length, mostMonths),
      today,
    };
    // The draft is taken apart from the rest so that the title can join it as its onvan;
    // everything else goes out as planFor made it.
    const { draft, ...plan } = planFor(cost, wanted, means, t);
    const title = t(...template.title);
    return { data: { key: template.key, title, ...plan, draft: { onvan: title, ...draft } } };
  });
};

/**
 * Texts are picked by t, while key, kind and the other plain fields pass through. Options always
 * go out as a list, empty if the question has none, but hint is left out when absent.
 */
const describe = ({ key, title, icon, description, questions }: GoalTemplate, t: Texts) => ({
  key,
  title: t(...title),
  icon,
  description: t(...description),
  questions: questions.map(({ label, hint, options = [], ...question }) => ({
    ...question,
    label: t(...label),
    ...(hint && { hint: t(...hint) }),
    options: options.map(([value, ...name]) => ({ value, label: t(...name) })),
  })),
});

/** What is left of everything that the household owes, in rials. */
function debtsOf(db: Database, owner: string): number {
  // One set of rates serves loans and debts alike, so both are converted as of the same moment.
  const rates = ratesAt(db, Date.now());
  const loans = listRecords(db, owner, 'aghsat')
    .map(planOf)
    .filter((plan) => !isReceivable(plan) && !isSettled(plan))
    .map((plan) => rates.inRials(planRemaining(plan), plan.currencyId) ?? 0);
  // Read once for all debts; each debt below picks out its own by talabId.
  const payments = listRecords(db, owner, 'talab-pardakht').map(({ id, doc }) => TalabPardakht.read({ ...doc, id }));
  const debts = listRecords(db, owner, 'talab')
    .map(({ id, doc }) => Talab.read({ ...doc, id }))
    .filter(isDebtOwed)
    .map((debt) => {
      const { remaining } = repaymentProgress(
        debt,
        payments.filter(({ talabId }) => talabId === debt.id),
      );
      // What has no rate in rials counts as 0, as with the loans above, so the sum stays a number.
      return rates.inRials(remaining, debt.currencyId) ?? 0;
    });
  return [...loans, ...debts].reduce((sum, rials) => sum + rials, 0);
}

/**
 * One instance serves every request, since the text is chosen only when a t is handed in.
 */
const nothingToSaveFor = new Refusal(422, (t) =>
  t(
    'با این پاسخ‌ها مبلغی برای پس‌انداز در نمی‌آید.',
    'These answers leave nothing to save for.',
    'لا ينتج عن هذه الإجابات مبلغ للادخار.',
  ),
);
