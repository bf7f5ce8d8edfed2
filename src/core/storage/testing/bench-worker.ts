// The yardstick of the measurement: the same rows, the same tables and settings, and nothing but insertions.
import { prepareSchema, transaction } from '../sql-database.ts';
import { openStoreFile } from '../sqlite-file.ts';

export interface BareRow {
  readonly id: string;
  readonly version: string;
  readonly doc: string;
}

addEventListener('message', async ({ data: rows }: MessageEvent<readonly BareRow[]>) => {
  const file = await openStoreFile('varnudex-bench-bare');
  // Rows left by a run that broke off must not be in the table when the measurement starts.
  file.remove();
  const db = file.open();
  prepareSchema(db);
  // Opening the file and preparing the tables stay outside the measured time; the end of the
  // transaction is inside it.
  const start = performance.now();
  transaction(db, () => {
    for (const { id, doc, version } of rows) {
      // `?3` is bound once and fills two columns, `server_version` and `updated_at`.
      db.run(
        `INSERT INTO local_records (collection, id, doc, sync, server_version, deleted, updated_at)
         VALUES ('transaction', ?1, ?2, 'synced', ?3, 0, ?3)`,
        id,
        doc,
        version,
      );
    }
  });
  const time = performance.now() - start;
  db.close();
  file.remove();
  postMessage(time);
});
