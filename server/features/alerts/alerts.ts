// Alerts as the server keeps them.
import { equal } from '#core/model/equal.ts';
import { textOrNull } from '#core/model/json.ts';
import { readAmount } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { Hoshdar } from '#core/model/records/hoshdar.ts';
import type { Database } from '#server/store/database.ts';
import { findRecord } from '#server/store/records.ts';
import { begun, withoutValue } from './judge.ts';
import { watchedAt } from './values.ts';

/**
 * The id is taken out because a record carries it beside its doc, not inside.
 */
export const alertDoc = (alert: Hoshdar): Doc => {
  const { id: _, ...doc } = Hoshdar.toJson(alert);
  return doc;
};

/**
 * The threshold is compared as a number, so 50000000.0 and 50000000 are the same watch. A new
 * title or repetition is not part of it and starts nothing anew.
 */
const watchOf = ({ manba, marjaId, shart, astane }: Hoshdar) => [manba, textOrNull(marjaId), shart, readAmount(astane)];

/** One that is new, watches something else or was switched on begins with the present value. */
export function withFreshStart(db: Database, owner: string, id: string, doc: Doc): Doc {
  const alert = Hoshdar.read({ ...doc, id });
  const stored = findRecord(db, owner, 'hoshdar', id);
  const before = stored && Hoshdar.read({ ...stored.doc, id });
  // Switching off also goes on, so the state is kept until the alert is switched on again.
  const goesOn = before && equal(watchOf(before), watchOf(alert)) && (before.faal || !alert.faal);
  if (goesOn) return doc;
  const watched = watchedAt(db, owner, alert.manba, alert.marjaId);
  // Cleared first, so that without a present value the alert waits and judge begins it at the
  // first value it gets.
  const fresh = withoutValue(alert);
  return alertDoc(watched ? begun(fresh, watched.value, Date.now()) : fresh);
}
