// What the store's functions share while one call from the page runs: the database, the time, and the notes of what
// changed, from which the page's live lists are kept up to date.
import { type Doc, isDoc } from '#core/model/record.ts';
import type { SqlDatabase } from './sql-database.ts';

export interface Store {
  readonly db: SqlDatabase;
  /** The time of the present call, in UTC. */
  readonly now: string;
  /** The lists that the page follows. */
  readonly watched: Set<string>;
  /** By list: each changed entry's id and its document, or null when it left the list. */
  readonly changes: Map<string, Map<string, Doc | null>>;
}

/** The list of all changes that wait for the server or were refused, beside the lists of records. */
export const queueList = 'queue';

export function noteChange({ changes, watched }: Store, list: string, id: string, doc: Doc | null) {
  if (!watched.has(list)) return;
  const entries = changes.get(list) ?? new Map<string, Doc | null>();
  changes.set(list, entries.set(id, doc));
}

export const keys = {
  cursor: 'offline:cursor:',
  lastSynced: 'offline:last-synced',
  /** "true" once everything was fetched from the server to the end. */
  bootstrapped: 'offline:bootstrapped',
  /** Accepted operations whose acceptance the server may forget once it hears from us. */
  pendingAcks: 'offline:pending-acks',
  /** Operations that were sent and not answered: the server may have them. */
  sent: 'offline:sent',
  /** By kind and id: a record as the server has it, while changes made here wait. */
  serverDoc: 'offline:server-doc:',
  /** By kind and id: what the server said of the record since. */
  serverNews: 'offline:server-news:',
  /** Deletions that wait for their undo. */
  heldDeletions: 'offline:held-deletions',
  owner: 'offline:owner',
  requests: 'rest-replay:queue',
  /** Requests about which the person has to decide. */
  undecided: 'rest-replay:undecided',
} as const;

export const readValue = ({ db }: Store, key: string): string | undefined =>
  db.all<{ value: string }>('SELECT value FROM sync_kv WHERE key = ?', key)[0]?.value;

export const writeValue = ({ db }: Store, key: string, value: string) =>
  db.run(
    'INSERT INTO sync_kv (key, value) VALUES (?, ?) ON CONFLICT (key) DO UPDATE SET value = excluded.value',
    key,
    value,
  );

export const removeValue = ({ db }: Store, key: string) => db.run('DELETE FROM sync_kv WHERE key = ?', key);

/** Undefined for a text that was damaged. */
export function parseDoc(text: string): Doc | undefined {
  try {
    const doc: unknown = JSON.parse(text);
    if (isDoc(doc)) return doc;
  } catch {}
}

/** A list that was damaged counts as empty. */
export function readList(store: Store, key: string): unknown[] {
  try {
    const list: unknown = JSON.parse(readValue(store, key) ?? '[]');
    if (Array.isArray(list)) return list;
  } catch {}
  console.warn(`skipped damaged list ${key}`);
  return [];
}

export const readIds = (store: Store, key: string): Set<string> => new Set(readList(store, key).map(String));

export const writeIds = (store: Store, key: string, ids: ReadonlySet<string>) =>
  writeValue(store, key, JSON.stringify([...ids]));

/** The server answered, or nobody waits for its answer any more. */
export function forgetSent(store: Store, opId: string) {
  const sent = readIds(store, keys.sent);
  if (sent.delete(opId)) writeIds(store, keys.sent, sent);
}
