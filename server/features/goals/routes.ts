// What people ask about their savings goals beside the synchronised records.
import { isOpenGoal, plannedMonthly } from '#core/model/goals/goal.ts';
import { docOf, numberOrNull, textOf } from '#core/model/json.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { notFound } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import { refresh } from '#server/store/changes.ts';
import { findRecord, listRecords } from '#server/store/records.ts';

const daysInMonth = 30;
/** In days: a tenth of what a month saves. Nobody is blamed for a day that the next week makes good. */
const worthTelling = 3;

export const goalRoutes: Routes = (app, { db }) => {
  /** Looks at today's prices again. */
  app.post<ById>('/hadaf/reprice/:id', ({ person, params }) => {
    requirePermission(person, 'hadaf_update');
    const { id } = params;
    if (!findRecord(db, person.id, 'hadaf', id)) throw notFound;
    db.transaction(() => refresh(db, person.id, { kind: 'hadaf', id }));
    return { data: {} };
  });

  /** By how many days a purchase puts off what is saved for: the money would have gone to all goals as they are planned. */
  app.post('/hadaf/impact', ({ person, body }) => {
    const { amountRial, categoryId } = docOf(body);
    const category = findRecord(db, person.id, 'transaction-category', textOf(categoryId));
    const goals = listRecords(db, person.id, 'hadaf')
      .map(({ id, doc }) => Hadaf.read({ ...doc, id }))
      .filter((goal) => isOpenGoal(goal) && plannedMonthly(goal) > 0);
    const savedDaily = goals.reduce((sum, goal) => sum + plannedMonthly(goal), 0) / daysInMonth;
    const delayDays = savedDaily > 0 ? Math.round((numberOrNull(amountRial) ?? 0) / savedDaily) : 0;
    return {
      data: {
        large: delayDays >= worthTelling,
        // Nobody is told so about a category that they never judged.
        discretionary: Boolean(category?.doc.isNeedSetAt) && category?.doc.isNeed !== true,
        items: goals.map(({ id, onvan }) => ({ hadafId: id, onvan, delayDays, text: '' })),
      },
    };
  });
};
