// Whoever lives in a demo household has used the app, also before anybody signs in as one of them here.
import { Chance } from '#core/model/chance.ts';
import { dayMs } from '#core/model/day-number.ts';
import { isoDateText } from '#core/model/jalali.ts';
import type { Database } from '#server/store/database.ts';
import { versions } from './visits.ts';

/**
 * Counted in days, not as a calendar month.
 */
const month = 30;

/** A month of visits in which they recorded something; the family's life goes on at every start. */
export function livingNextDoor({ sql }: Database, now: number) {
  // One day before the earliest visit below, so that nobody visits before the account exists.
  const moved = new Date(now - (month + 1) * dayMs).toISOString();
  // People without a visit get their month once. The owner of the demo setting is taken again
  // although visits are there, which is how the family's days go on.
  for (const { id, mobile } of sql.all`
    SELECT id, mobile FROM person WHERE mobile LIKE '09120000%'
      AND (id NOT IN (SELECT personId FROM visit) OR id IN (SELECT owner FROM setting WHERE name = 'demo'))`) {
    const person = String(id);
    // Only moves the date back; an account that is older keeps its own.
    sql.run`UPDATE person SET createdAt = ${moved} WHERE id = ${person} AND createdAt > ${moved}`;
    for (let ago = month; ago > 0; ago--) {
      const time = new Date(now - ago * dayMs);
      const today = isoDateText(time);
      // Mobile and day number make the seed, so a later start draws the same for the same day, and
      // the inserts leave rows that are there alone.
      const chance = new Chance(Number(mobile) + Math.floor(+time / dayMs));
      // Yesterday is kept even when the draw says no, so the last visit is never older than that.
      if (!chance.happens(0.8) && ago > 1) continue;
      const hour = Math.floor(chance.between(8, 22));
      time.setHours(hour, 0);
      sql.run`
        INSERT INTO visit (personId, day, hour, lastAt, calls, writes, platform, version)
        VALUES (${person}, ${today}, ${hour}, ${time.toISOString()}, 1, 1, 'android', ${versions[0]!}) ON CONFLICT DO NOTHING`;
      sql.run`
        INSERT INTO made (personId, day, hour, kind, count) VALUES (${person}, ${today}, ${hour}, 'transaction', 2)
        ON CONFLICT DO NOTHING`;
    }
    const event = JSON.stringify({ name: 'first_aha', props: { kind: 'history' } });
    const at = new Date(now - month * dayMs).toISOString();
    sql.run`
      INSERT INTO telemetry (sender, kind, receivedAt, doc) SELECT ${person}, 'event', ${at}, ${event}
      WHERE NOT EXISTS (SELECT 1 FROM telemetry WHERE kind = 'event' AND sender = ${person})`;
  }
}
