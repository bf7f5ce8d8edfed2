// The one way in which a household's records change: with everything that follows from it in other records.
import { equal } from '#core/model/equal.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from './database.ts';
import { kinds, type Reference } from './kinds.ts';
import { findRecord, writeRecord } from './records.ts';

export interface Change extends Reference {
  /** What the record becomes; null deletes it. */
  readonly doc: Doc | null;
  /** What takes the place of a deleted record; it counts when it is there. */
  readonly replacementId?: string;
}

/** Carries out the changes and gives the other records that changed with them. Runs inside a transaction. */
export function changeRecords(db: Database, owner: string, changes: Iterable<Change>): Reference[] {
  const followers = new Map<string, Reference>();
  for (const change of changes) {
    for (const follower of carryOut(db, owner, change)) followers.set(`${follower.kind}:${follower.id}`, follower);
  }
  return [...followers.values()].filter((follower) => refresh(db, owner, follower));
}

/** Gives the records whose derived fields may have changed with this one. */
function carryOut(db: Database, owner: string, { kind, id, doc, replacementId }: Change): Reference[] {
  const { book, moves, derive, named } = kinds.get(kind) ?? {};
  const before = findRecord(db, owner, kind, id);
  if (doc) {
    book?.(db, owner, id, doc);
    writeRecord(db, owner, kind, id, { doc: derive?.(db, owner, id, doc) ?? doc });
    return [before?.doc, doc].flatMap((held) => (held && moves?.(held)) ?? []);
  }
  if (!before) return [];
  book?.(db, owner, id, null);
  const isReplaced = replacementId && replacementId !== id && findRecord(db, owner, kind, replacementId);
  writeRecord(db, owner, kind, id, { doc: isReplaced ? { ...before.doc, replacementId } : before.doc, deleted: true });
  return [...(moves?.(before.doc) ?? []), ...(named?.(db, owner, id) ?? [])];
}

/** Brings the derived fields of a record up to date; false when nothing changed. */
export function refresh(db: Database, owner: string, { kind, id }: Reference): boolean {
  const found = findRecord(db, owner, kind, id);
  const doc = found && kinds.get(kind)?.derive?.(db, owner, id, found.doc);
  if (!doc || equal(doc, found.doc)) return false;
  writeRecord(db, owner, kind, id, { doc, derived: true });
  return true;
}
