// Movements only follow from the transactions. A version of the tables that has them booked otherwise empties theirs, and
// all are booked anew at the next start.
import { refresh } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { findRecord } from '#server/store/records.ts';
import { bookTransaction } from './ledger.ts';

export function bookForgotten(db: Database) {
  const { sql } = db;
  if (sql.get`SELECT 1 FROM movement LIMIT 1`) return;
  const kept = (kind: string) =>
    sql.all`SELECT owner, id FROM record WHERE kind = ${kind} AND deletedAt IS NULL` as { owner: string; id: string }[];
  for (const { owner, id } of kept('transaction')) {
    refresh(db, owner, { kind: 'transaction', id });
    bookTransaction(db, owner, id, findRecord(db, owner, 'transaction', id)!.doc);
  }
  for (const { owner, id } of kept('hesab-banki')) refresh(db, owner, { kind: 'hesab-banki', id });
}
