// The one way in which a household's records change: with everything that follows from it in other records.
import { equal } from '#core/model/equal.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from './database.ts';
import { kinds, type Reference } from './kinds.ts';
import { findRecord, findStored, writeRecord } from './records.ts';

export interface Change extends Reference {
  /** What the record becomes; null deletes it. */
  readonly doc: Doc | null;
}

/** Carries out the changes and gives the other records that changed with them. Runs inside a transaction. */
export function changeRecords(db: Database, owner: string, changes: Iterable<Change>): Reference[] {
  const moved = new Map<string, Reference>();
  for (const { kind, id, doc } of changes) {
    const { book, moves, derive } = kinds.get(kind) ?? {};
    const before = findStored(db, owner, kind, id);
    if (!doc && (!before || before.deletedAt)) continue;
    book?.(db, owner, id, doc);
    const kept = doc ? (derive?.(db, owner, id, doc) ?? doc) : before!.doc;
    writeRecord(db, owner, kind, id, { doc: kept, deleted: !doc });
    for (const held of [before?.deletedAt ? null : before?.doc, doc]) {
      for (const reference of (held && moves?.(held)) ?? []) moved.set(`${reference.kind}:${reference.id}`, reference);
    }
  }
  return [...moved.values()].filter((reference) => refresh(db, owner, reference));
}

/** Brings the derived fields of a record up to date; false when nothing changed. */
export function refresh(db: Database, owner: string, { kind, id }: Reference): boolean {
  const found = findRecord(db, owner, kind, id);
  const doc = found && kinds.get(kind)?.derive?.(db, owner, id, found.doc);
  if (!doc || equal(doc, found.doc)) return false;
  writeRecord(db, owner, kind, id, { doc, derived: true });
  return true;
}
