/*
 * Gives the transactions of a period, from the kept list where it reaches back far enough and from
 * the record table otherwise. Both ways give the same order, so callers need not know which one
 * answered.
 */
import type { When } from '#core/model/jalali.ts';
import { entriesBetween, sortNewestFirst } from '#core/model/newest-first.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import type { Database } from '#server/store/database.ts';
import { fromRow } from '#server/store/records.ts';
import { keptSince } from './kept.ts';

/** From one moment up to another, which is no longer among them; the newest first. */
export function transactionsBetween(db: Database, owner: string, from: When, to: When): readonly Transaction[] {
  // The kept list runs on past the end of the period, so it still has to be cut. Inside a write
  // transaction it is undefined.
  const kept = keptSince(db, owner, from);
  return kept ? entriesBetween(kept, from, to) : readTransactions(db, owner, from, to);
}

function readTransactions({ sql }: Database, owner: string, from: When, to: When): readonly Transaction[] {
  // ISO texts in UTC sort as their moments do, which lets the query compare tarikh as text. A
  // record whose tarikh is null matches neither bound and is left out.
  const [start, end] = [from, to].map((moment) => new Date(moment).toISOString());
  const rows = sql.all`
    SELECT * FROM record WHERE owner = ${owner} AND kind = 'transaction' AND deletedAt IS NULL
      AND doc ->> 'tarikh' >= ${start!} AND doc ->> 'tarikh' < ${end!}`;
  // The query names no order, so sorting happens here.
  return sortNewestFirst(rows.map(fromRow).map(({ id, doc }) => Transaction.read({ ...doc, id })));
}
