// What the server makes of cheques: one that was not cashed after all takes its money back, also when somebody corrected that
// meanwhile.
import { idBeside } from '#core/model/ids.ts';
import type { Doc } from '#core/model/record.ts';
import type { Change } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { findRecord } from '#server/store/records.ts';

/** What was only linked to the cheque stays. */
export function moneyOfCheque(db: Database, owner: string, id: string, doc: Doc | null): Change[] {
  const own = idBeside(id, 1);
  const wasBooked = findRecord(db, owner, 'chek', id)?.doc.transactionId === own;
  const isCashed = doc?.vaziat === 'vosul_shode';
  const isBooked = wasBooked && !isCashed && findRecord(db, owner, 'transaction', own);
  return isBooked ? [{ kind: 'transaction', id: own, doc: null }] : [];
}
