// Stored records: every change takes the next number of one sequence, so that a device can ask for what came after.
import type { Doc } from '#core/model/record.ts';
import type { Database } from './database.ts';
import { noteEdit } from './edits.ts';

/** The owner of what is provided for all: currencies, holidays, wage policies. */
export const everybody = '';

export interface StoredRecord {
  readonly id: string;
  readonly seq: number;
  readonly doc: Doc;
  /** The last change of any kind. */
  readonly updatedAt: string;
  /** The last change that a person made, not one that merely followed from other records. */
  readonly editedAt: string;
  readonly deletedAt: string | null;
  /** While it is also the time of the last edit, nobody touched the record since it was made. */
  readonly madeAt: string | null;
}

type Row = Omit<StoredRecord, 'doc'> & { readonly doc: string };
export const fromRow = (row: unknown): StoredRecord => {
  const { doc, ...rest } = row as Row;
  return { ...rest, doc: JSON.parse(doc) };
};

/** The record as it is sent: what it holds, its id and its version. */
export const entityOf = ({ id, doc, updatedAt }: StoredRecord): Doc => ({ ...doc, id, updatedAt });

/** Also finds a deleted record. */
export function findStored({ sql }: Database, owner: string, kind: string, id: string): StoredRecord | undefined {
  const row = sql.get`SELECT * FROM record WHERE owner = ${owner} AND kind = ${kind} AND id = ${id}`;
  return row && fromRow(row);
}

export function findRecord(db: Database, owner: string, kind: string, id: string): StoredRecord | undefined {
  const found = findStored(db, owner, kind, id);
  return found?.deletedAt ? undefined : found;
}

export const listRecords = ({ sql }: Database, owner: string, kind: string): StoredRecord[] =>
  sql.all`SELECT * FROM record WHERE owner = ${owner} AND kind = ${kind} AND deletedAt IS NULL`.map(fromRow);

/** Found by their text, which takes a fraction of reading them all. */
export const listWithTransaction = ({ sql }: Database, owner: string, kind: string, id: string): StoredRecord[] =>
  sql.all`
    SELECT * FROM record WHERE owner = ${owner} AND kind = ${kind} AND deletedAt IS NULL AND instr(doc, ${id}) > 0`
    .map(fromRow)
    .filter(({ doc }) => doc.transactionId === id);

/** Also the deleted ones. */
export const listStored = ({ sql }: Database, owner: string, kind: string): StoredRecord[] =>
  sql.all`SELECT * FROM record WHERE owner = ${owner} AND kind = ${kind}`.map(fromRow);

export const changesAfter = ({ sql }: Database, owner: string, kind: string, seq: number, limit: number) =>
  sql.all`SELECT * FROM record WHERE owner = ${owner} AND kind = ${kind} AND seq > ${seq} ORDER BY seq LIMIT ${limit}`.map(
    fromRow,
  );

export interface Writing {
  readonly doc: Doc;
  readonly deleted?: boolean;
  /** Set when the change followed from other records. */
  readonly derived?: boolean;
}

export function writeRecord(db: Database, owner: string, kind: string, id: string, writing: Writing): StoredRecord {
  const earlier = findStored(db, owner, kind, id);
  // Two changes of one record never carry the same time: it is the version that devices compare.
  const time = Math.max(Date.now(), earlier ? Date.parse(earlier.updatedAt) + 1 : 0);
  const updatedAt = new Date(time).toISOString();
  const editedAt = writing.derived && earlier ? earlier.editedAt : updatedAt;
  const deletedAt = writing.deleted ? updatedAt : null;
  const madeAt = earlier && !earlier.deletedAt ? earlier.madeAt : updatedAt;
  const row = db.sql.get`
    INSERT INTO record (owner, kind, id, seq, doc, updatedAt, editedAt, deletedAt, madeAt)
    VALUES (${owner}, ${kind}, ${id}, (SELECT coalesce(max(seq), 0) + 1 FROM record),
      ${JSON.stringify(writing.doc)}, ${updatedAt}, ${editedAt}, ${deletedAt}, ${madeAt})
    ON CONFLICT DO UPDATE SET seq = excluded.seq, doc = excluded.doc, updatedAt = excluded.updatedAt,
      editedAt = excluded.editedAt, deletedAt = excluded.deletedAt, madeAt = excluded.madeAt
    RETURNING seq`;
  if (!writing.derived) {
    const before = earlier && !earlier.deletedAt ? earlier.doc : undefined;
    noteEdit(db, { owner, kind, before, after: writing.deleted ? undefined : writing.doc });
  }
  return { id, seq: row!.seq as number, doc: writing.doc, updatedAt, editedAt, deletedAt, madeAt };
}
