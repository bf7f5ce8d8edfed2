// The store itself: runs the page's calls, one transaction each, and reports what they changed.
import { prepareSchema, type SqlDatabase, transaction } from './sql-database.ts';
import { queueList, type Store } from './store.ts';
import { type CallName, queueEntry, storeCalls } from './store-calls.ts';

/** What changed in one list: the new document of each id, null for those that left. */
export interface ListChange {
  readonly list: string;
  readonly ids: readonly string[];
  readonly docs: readonly (string | null)[];
}

export interface Reply {
  readonly value: unknown;
  readonly changes: readonly ListChange[];
}

export class LocalStore {
  readonly #db: SqlDatabase;
  readonly #watched = new Set<string>();

  constructor(db: SqlDatabase) {
    this.#db = db;
    try {
      prepareSchema(db);
    } catch (error) {
      db.close();
      throw error;
    }
  }

  call(name: CallName, args: readonly unknown[], now: string): Reply {
    const store: Store = { db: this.#db, now, watched: this.#watched, changes: new Map() };
    const run = storeCalls[name] as (store: Store, ...args: readonly unknown[]) => unknown;
    const value = transaction(this.#db, () => run(store, ...args));
    return { value, changes: [...store.changes].map(([list, entries]) => changeOf(store, list, entries)) };
  }

  close() {
    this.#db.close();
  }
}

const changeOf = (store: Store, list: string, entries: ReadonlyMap<string, string | null>): ListChange => ({
  list,
  ids: [...entries.keys()],
  docs: [...entries].map(([id, doc]) => (list === queueList && doc !== null ? queueEntry(store, id) : doc)),
});
