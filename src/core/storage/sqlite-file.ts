// The store's file in the origin's private file system. Runs in a worker only: nowhere else are its files readable at once.
import sqlite3InitModule, { type PreparedStatement, type Sqlite3Static } from '@sqlite.org/sqlite-wasm';
import type { SqlDatabase, SqlValue } from './sql-database.ts';

const fileName = '/varnudex.sqlite';
/** For the file, its log and what SQLite keeps beside them for a moment. */
const places = 6;

/**
 * One writer, so the file stays locked. With a write-ahead log a saved record takes well under a millisecond here, a
 * tenth of what a rollback journal takes; the cache holds the indexes, whose random ids would else be read over and over.
 * A file keeps the size of pages with which it began; with large ones it fills faster. The log may grow to 16 MB, so that
 * a full download does not write the same pages again and again.
 */
const settings = [
  'page_size = 16384',
  'locking_mode = exclusive',
  'journal_mode = wal',
  'synchronous = normal',
  'cache_size = -32000',
  'wal_autocheckpoint = 1000',
];

interface Loading {
  instantiateWasm(imports: WebAssembly.Imports, take: (instance: WebAssembly.Instance) => void): void;
}

/** Its types leave out what it takes. */
const startSqlite: (loading?: Loading) => Promise<Sqlite3Static> = sqlite3InitModule;

/** Begins with the worker, before anybody asks for a file. */
const sqlite = Promise.resolve(globalThis.sqliteCode).then((code) =>
  startSqlite(code && { instantiateWasm: (imports, take) => take(new WebAssembly.Instance(code, imports)) }),
);

export type StoreFile = Awaited<ReturnType<typeof openStoreFile>>;

/** What every start asks for, on a store without records. */
const usualWork = [
  ...settings.map((setting) => `PRAGMA ${setting}`),
  'CREATE TABLE warm (kind TEXT, doc TEXT, PRIMARY KEY (kind, doc))',
  'CREATE INDEX by_date ON warm (kind, doc DESC)',
  "INSERT INTO warm VALUES ('a', '{}')",
  `SELECT group_concat(doc) FROM (SELECT rowid, doc FROM warm WHERE kind = 'a' AND (doc < 'x' OR rowid > 1)
    ORDER BY doc DESC, rowid LIMIT 1 OFFSET 0)`,
];

/** The browser compiles each function of SQLite when it is first called: much of that is done while the files open. */
async function warmUp({ oo1 }: Sqlite3Static, files: Promise<unknown>) {
  let isOver = false;
  const end = () => {
    isOver = true;
  };
  files.then(end, end);
  const db = new oo1.DB(':memory:');
  for (const statement of usualWork) {
    if (isOver) break;
    db.exec(statement);
    await new Promise((resolve) => setTimeout(resolve));
  }
  db.close();
}

/** @param folder where in the private file system; one worker at a time has it open */
export async function openStoreFile(folder: string) {
  if (!navigator.storage?.getDirectory) throw new Error('Unable to get application documents directory');
  // What could not be fetched ahead may be had by now.
  const sqlite3 = await sqlite.catch(() => startSqlite());
  const files = sqlite3.installOpfsSAHPoolVfs({ name: folder, preserveOnInitFailure: true });
  await warmUp(sqlite3, files);
  const pool = await files;
  // A page that was left while it made the folder has made only some of the places in it.
  await pool.reserveMinimumCapacity(places);
  return {
    open(): SqlDatabase {
      const file = new pool.OpfsSAHPoolDb(fileName);
      try {
        for (const setting of settings) file.exec(`PRAGMA ${setting}`);
      } catch (error) {
        file.close();
        throw error;
      }
      const statements = new Map<string, PreparedStatement>();
      const prepare = (sql: string) => {
        const statement = statements.get(sql) ?? file.prepare(sql);
        statements.set(sql, statement);
        return statement;
      };
      const bound = (sql: string, values: readonly SqlValue[]) => {
        const statement = prepare(sql);
        return values.length > 0 ? statement.bind(values) : statement;
      };
      return {
        run(sql, ...values) {
          const statement = bound(sql, values);
          try {
            statement.step();
            return file.changes() as number;
          } finally {
            statement.reset();
          }
        },
        all<Row>(sql: string, ...values: readonly SqlValue[]) {
          const statement = bound(sql, values);
          const rows: Row[] = [];
          try {
            while (statement.step()) rows.push(statement.get({}) as Row);
          } finally {
            statement.reset();
          }
          return rows;
        },
        close() {
          for (const statement of statements.values()) statement.finalize();
          file.close();
        },
      };
    },
    read: () => pool.exportFile(fileName),
    remove: () => pool.unlink(fileName),
    /** Whether the browser closed the file unasked, as an iPhone does while the app sleeps. */
    wasClosed(): boolean {
      try {
        pool.exportFile(`${fileName}-wal`);
        return false;
      } catch (error) {
        return (error as Error).name === 'InvalidStateError';
      }
    },
    /** Frees the file for another tab. */
    release: () => pool.pauseVfs(),
  };
}
