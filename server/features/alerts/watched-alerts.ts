// Looks at what people watch, and tells them when it is where they wanted to know.
import { alertSourceOf } from '#core/model/alerts/sources.ts';
import { alertValueText, happenedText } from '#core/model/alerts/wording.ts';
import { equal } from '#core/model/equal.ts';
import { Hoshdar } from '#core/model/records/hoshdar.ts';
import type { News } from '#server/api/notifications.ts';
import type { Source } from '#server/api/telling.ts';
import type { Household } from '#server/people/household.ts';
import { alertDoc } from './alerts.ts';
import { judge } from './judge.ts';
import { presentOf, type Watched, watchedAt } from './values.ts';

/**
 * Everything is judged at the moment the caller gives and not at the present one, so looks can be
 * made up for in order.
 */
export const watchedAlerts: Source = (household, { until }) =>
  household.recordsOf('hoshdar', Hoshdar).flatMap((before) => {
    const { id, manba, faal } = before;
    if (!faal) return [];
    // Resolved before the look, and handed to judge with the alert, so that a budget made again is
    // both read and stored under its new id.
    const marjaId = presentOf(household.db, household.owner, before, until);
    const watched = watchedAt(household.db, household.owner, manba, marjaId, until);
    const { alert, rings } = judge({ ...before, marjaId }, watched?.value, until);
    // judge hands back an equal alert when there is nothing worth storing, and then no change goes
    // out to the phones.
    if (equal(alert, before)) return [];
    // Only a switch that was thrown is an edit against which that of a phone is weighed.
    const derived = alert.faal === faal && ({ derived: true } as const);
    // An alert that rings one time is switched off by the ring, so its change goes out without the
    // derived mark.
    const changes = [{ kind: 'hoshdar', id, doc: alertDoc(alert), ...derived }];
    // The count is the one after the ring, so the first ring has the key "alert low 1" and the
    // next "alert low 2".
    return rings && watched
      ? { key: `alert ${id} ${alert.tedadShellik}`, news: newsOf(alert, watched, household), changes }
      : { changes };
  });

/**
 * An alert with a title of its own shows that and moves what happened into the message; a title of
 * spaces counts as none.
 */
function newsOf(alert: Hoshdar, { value, name }: Watched, household: Household): News {
  const { id, manba, marjaId, onvan } = alert;
  const { t } = household;
  const happened = happenedText(alert, name, household);
  const present = alertValueText(value, alertSourceOf(manba).unit, household);
  const now = t(`الان ${present} است.`, `It is ${present} now.`, `الآن ${present}.`);
  return {
    event: 'hoshdar.triggered',
    type: alert.shart === 'kamtar' || alert.shart === 'oft' ? 'warning' : 'info',
    title: onvan.trim() || happened,
    message: onvan.trim() ? `${happened}. ${now}` : now,
    payload: { manba, marjaId, hoshdarId: id },
  };
}
