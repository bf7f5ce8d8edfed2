// The one way in which a household's records change: with everything that follows from it in other records.
import { equal } from '#core/model/equal.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from './database.ts';
import type { Reference } from './kinds.ts';
import { followingMoney } from './own-money.ts';
import { findRecord, findStored, writeRecord } from './records.ts';

export interface Change extends Reference {
  /** What the record becomes; null deletes it. */
  readonly doc: Doc | null;
  /** What takes the place of a deleted record; it counts when it is there. */
  readonly replacementId?: string;
  /** Only what the server sets changes, so that it is no edit against which another device's would lose. */
  readonly derived?: true;
  /** More changes come with it, one of which may bring the money that this one lacks: it is looked for after the last. */
  readonly isOneOfMany?: boolean;
  /** The record is deleted and stays so; this is what it holds should it come back. */
  readonly whileDeleted?: true;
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
function carryOut(
  db: Database,
  owner: string,
  { kind, id, doc, replacementId, derived, isOneOfMany = false, whileDeleted }: Change,
): Reference[] {
  if (doc && whileDeleted) {
    writeRecord(db, owner, kind, id, { doc, derived: true, deleted: true });
    return [];
  }
  const { book, brings, moves, derive, named } = db.kinds.get(kind) ?? {};
  const before = findRecord(db, owner, kind, id);
  if (doc) {
    const whole = derive?.(db, owner, id, doc) ?? doc;
    book?.(db, owner, id, whole);
    const brought = brings?.(db, owner, id, whole) ?? [];
    writeRecord(db, owner, kind, id, { doc: whole, ...(derived && { derived }) });
    const followers = [before?.doc, doc].flatMap((held) => (held && moves?.(held)) ?? []);
    const money = followingMoney(db, owner, { kind, id, before: before?.doc, after: whole }, isOneOfMany);
    return [...followers, ...[...brought, ...money].flatMap((change) => carryOut(db, owner, change))];
  }
  if (!before) {
    if (!findStored(db, owner, kind, id)) writeRecord(db, owner, kind, id, { doc: {}, deleted: true });
    return [];
  }
  book?.(db, owner, id, null);
  const brought = brings?.(db, owner, id, null) ?? [];
  const isReplaced = replacementId && replacementId !== id && findRecord(db, owner, kind, replacementId);
  writeRecord(db, owner, kind, id, { doc: isReplaced ? { ...before.doc, replacementId } : before.doc, deleted: true });
  const followers = [...(moves?.(before.doc) ?? []), ...(named?.(db, owner, id) ?? [])];
  const money = followingMoney(db, owner, { kind, id, before: before.doc, after: undefined }, isOneOfMany);
  return [...followers, ...[...brought, ...money].flatMap((change) => carryOut(db, owner, change))];
}

/** Brings the derived fields of a record up to date; false when nothing changed. */
export function refresh(db: Database, owner: string, { kind, id }: Reference): boolean {
  const found = findRecord(db, owner, kind, id);
  const doc = found && db.kinds.get(kind)?.derive?.(db, owner, id, found.doc);
  if (!doc || equal(doc, found.doc)) return false;
  writeRecord(db, owner, kind, id, { doc, derived: true });
  return true;
}
