// The store in memory, for tests that run without a browser.
import { DatabaseSync, type StatementSync } from 'node:sqlite';
import type { AskStore, StorePort } from '../connection.ts';
import { LocalStore } from '../local-store.ts';
import type { SqlDatabase } from '../sql-database.ts';

/**
 * Runs the local store in the test's own process, on Node's built-in SQLite. A call goes from the
 * asking function through a port to a LocalStore, which works on a database wrapped to three
 * functions. The asker adds the present time to each call and hands back just the value of the
 * result.
 */
export function memoryDatabase(file = ':memory:'): SqlDatabase {
  const database = new DatabaseSync(file);
  const statements = new Map<string, StatementSync>();
  const prepare = (sql: string) => {
    const statement = statements.get(sql) ?? database.prepare(sql);
    statements.set(sql, statement);
    return statement;
  };
  return {
    run: (sql, ...values) => Number(prepare(sql).run(...values).changes),
    all: <Row>(sql: string, ...values: (string | number | null)[]) => prepare(sql).all(...values) as Row[],
    close: () => database.close(),
  };
}

export function memoryPort(db = memoryDatabase()): StorePort {
  const store = new LocalStore(db);
  return {
    // Arguments and result are both cloned, so a test that changes an object afterwards cannot
    // reach into the store, nor the store into the test.
    call: async (name, args, now, user) => structuredClone(store.call(name, structuredClone(args), now, user)),
  };
}

/** A store that is asked directly, without the page's side of it. */
export function memoryStore(port = memoryPort()): AskStore {
  return (async (call, ...args) => (await port.call(call, args, new Date().toISOString())).value) as AskStore;
}
