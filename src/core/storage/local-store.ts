// The store itself: runs the page's calls, one transaction each, and reports what they changed.
import { changesOf, type ListChange } from './lists.ts';
import { prepareSchema, type SqlDatabase, transaction } from './sql-database.ts';
import type { Store } from './store.ts';
import { type CallName, storeCalls } from './store-calls.ts';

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
    return { value, changes: changesOf(store) };
  }

  close() {
    this.#db.close();
  }
}
