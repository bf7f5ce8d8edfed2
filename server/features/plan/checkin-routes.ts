// The weekly look back: how the week went, and that it is done.
import { docOf } from '#core/model/json.ts';
import type { Routes } from '#server/api/server.ts';
import { requirePermission } from '#server/people/people.ts';
import { writeSetting } from '#server/store/settings.ts';
import { basisOf } from './basis.ts';
import { checkinAnswer, doneWeeks, doneWeeksName, weekLookedBackOn, withWeek } from './checkin.ts';

/**
 * Answers with the check-in of the week that is looked back on, and marks that week as done or
 * not. Both routes ask for the same permission before they read anything. The week comes from the
 * server's clock and never from the request, and the mark is written before the answer is built,
 * since checkinAnswer reads the done weeks again.
 */
export const checkinRoutes: Routes = (app, { db, realtime }) => {
  app.get('/checkin/week', ({ person }) => {
    requirePermission(person, 'hadaf_list');
    return { data: checkinAnswer(basisOf(db, person)) };
  });

  app.post('/checkin/week', ({ person, sessionId, body }) => {
    requirePermission(person, 'hadaf_list');
    const basis = basisOf(db, person);
    // Only a literal true marks the week; any other value takes the mark away.
    const isDone = docOf(body).done === true;
    writeSetting(db, person.id, doneWeeksName, withWeek(doneWeeks(basis), weekLookedBackOn(basis), isDone));
    realtime.tell(person.id, 'notification.table', { tableName: 'weekly_checkin' }, sessionId);
    return { data: checkinAnswer(basis) };
  });
};
