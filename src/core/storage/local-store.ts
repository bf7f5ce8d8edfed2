// The store itself: runs the page's calls, one transaction each, and reports what they changed.
import { changesOf, type ListChange } from './lists.ts';
import { prepareSchema, type SqlDatabase, transaction } from './sql-database.ts';
import type { Store } from './store.ts';
import { type CallName, claim, storeCalls } from './store-calls.ts';

export interface Reply {
  readonly value: unknown;
  readonly changes: readonly ListChange[];
}

/** In pages of the file. */
const longLog = 100;

export class LocalStore {
  readonly #db: SqlDatabase;
  readonly #watched = new Set<string>();
  /** Whose data this is, as far as it was looked up. */
  #owner: string | undefined;

  constructor(db: SqlDatabase) {
    this.#db = db;
    try {
      prepareSchema(db);
    } catch (error) {
      db.close();
      throw error;
    }
  }

  /** @param user in whose name the page asks; what somebody else left is wiped before they see anything */
  call(name: CallName, args: readonly unknown[], now: string, user?: string): Reply {
    const store: Store = { db: this.#db, now, watched: this.#watched, changes: new Map() };
    const run = storeCalls[name] as (store: Store, ...args: readonly unknown[]) => unknown;
    const value = transaction(this.#db, () => {
      if (user !== undefined && user !== this.#owner) claim(store, user);
      return run(store, ...args);
    });
    this.#owner = name === 'wipe' ? undefined : user;
    if (name === 'wipe') this.#erase();
    if (name === 'finishPull') this.#shortenLog();
    return { value, changes: changesOf(store) };
  }

  /** Deleted rows would stay readable in the file until something else is written over them. */
  #erase() {
    this.#db.run('VACUUM');
    this.#db.all('PRAGMA wal_checkpoint(TRUNCATE)');
  }

  /** The next start reads all of the log before it gives its first answer. */
  #shortenLog() {
    const [state] = this.#db.all<{ log: number }>('PRAGMA wal_checkpoint(NOOP)');
    if (state!.log > longLog) this.#db.all('PRAGMA wal_checkpoint(TRUNCATE)');
  }

  close() {
    this.#db.close();
  }
}
