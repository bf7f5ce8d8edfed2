// Of a household with very many transactions, those that were read stay at hand: to read fifty thousand takes longer than
// somebody waits for an answer, and hardly any of them changes from one question to the next.
import type { When } from '#core/model/jalali.ts';
import { type Exchange, exchangeEntries, momentOf, sortNewestFirst } from '#core/model/newest-first.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { inPortions } from '#server/http/portions.ts';
import type { Database } from '#server/store/database.ts';
import { changesAfter, fromRow, type StoredRecord } from '#server/store/records.ts';

interface Kept {
  /** The changes up to this one are taken in. */
  readonly seq: number;
  /** From this moment on all are there. */
  readonly since: number;
  /** The newest first. */
  readonly all: readonly Transaction[];
}

/** Fewer are read in no time. */
const worthKeeping = 5000;
const portion = 1000;
/** Of all households together: who was not heard of for longest makes room. */
const mostKept = 300_000;
/** More are sooner read anew than exchanged one by one. */
const mostChanges = 100;

const households = new WeakMap<Database, Map<string, Kept>>();

const read = ({ id, doc }: StoredRecord): Transaction => Transaction.read({ ...doc, id });

function keep(db: Database, owner: string, kept: Kept) {
  const all = households.get(db) ?? new Map<string, Kept>();
  households.set(db, all);
  all.delete(owner);
  all.set(owner, kept);
  let count = [...all.values()].reduce((sum, one) => sum + one.all.length, 0);
  for (const [other, { all: own }] of all) {
    if (count <= mostKept || other === owner) break;
    all.delete(other);
    count -= own.length;
  }
}

/** With what changed meanwhile; undefined when nothing is kept. */
function renewed(db: Database, owner: string): Kept | undefined {
  const kept = households.get(db)?.get(owner);
  if (!kept) return;
  const changes = changesAfter(db, owner, 'transaction', kept.seq, mostChanges + 1);
  if (changes.length === 0) return kept;
  if (changes.length > mostChanges) {
    households.get(db)!.delete(owner);
    return;
  }
  const exchanges = changes.map((change): Exchange<Transaction> => {
    const after = change.deletedAt ? null : read(change);
    return [kept.all.find(({ id }) => id === change.id), after && momentOf(after) >= kept.since ? after : null];
  });
  const present = { ...kept, seq: changes.at(-1)!.seq, all: exchangeEntries(kept.all, exchanges) };
  keep(db, owner, present);
  return present;
}

/** All from that moment on, the newest first; undefined where they have to be read. */
export function keptSince(db: Database, owner: string, from: When): readonly Transaction[] | undefined {
  // What is written there may yet be undone.
  if (db.isWriting()) return;
  const kept = renewed(db, owner);
  return kept && +new Date(from) >= kept.since ? kept.all : undefined;
}

/** The date of the one so many places further back; undefined where there are fewer. */
function dateBefore({ sql }: Database, owner: string, end: string, places: number): string | undefined {
  const row = sql.get`
    SELECT doc ->> 'tarikh' AS tarikh FROM record WHERE owner = ${owner} AND kind = 'transaction' AND deletedAt IS NULL
      AND doc ->> 'tarikh' < ${end} ORDER BY doc ->> 'tarikh' DESC LIMIT 1 OFFSET ${places}`;
  return row && new Date(String(row.tarikh)).toISOString();
}

const beyondAll = '9999';

/** Reads the next older ones; false when there are none, or too few to be kept. */
function readOlder(db: Database, owner: string): boolean {
  const { sql } = db;
  const kept = renewed(db, owner);
  if (kept ? kept.since === Number.NEGATIVE_INFINITY : !dateBefore(db, owner, beyondAll, worthKeeping)) return false;
  const end = kept ? new Date(kept.since).toISOString() : beyondAll;
  const start = dateBefore(db, owner, end, portion);
  const rows = sql.all`
    SELECT * FROM record WHERE owner = ${owner} AND kind = 'transaction' AND deletedAt IS NULL
      AND doc ->> 'tarikh' >= ${start ?? ''} AND doc ->> 'tarikh' < ${end}`;
  const { seq } = sql.get`SELECT max(seq) AS seq FROM record WHERE owner = ${owner} AND kind = 'transaction'`!;
  const all = [...(kept?.all ?? []), ...sortNewestFirst(rows.map(fromRow).map(read))];
  keep(db, owner, { seq: Number(seq), since: start ? Date.parse(start) : Number.NEGATIVE_INFINITY, all });
  return true;
}

/** Reads all that ever was, some at a time, before somebody asks about it. */
export const keepTransactions = (db: Database, owner: string): Promise<void> => inPortions(() => readOlder(db, owner));
