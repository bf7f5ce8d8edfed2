// `node scripts/keep-household.ts`: keeps a small household as the present version stores it on server and phone. Every
// later version has to open it (src/core/storage/earlier-versions.test.ts).
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { runSync } from '#core/storage/sync-run.ts';
import { memoryDatabase, memoryPort, memoryStore } from '#core/storage/testing/memory-store.ts';
import { clientOf } from '#core/storage/testing/server-model.ts';
import { startServer } from '#server/testing.ts';

const root = join(import.meta.dirname, '..');
const { version } = JSON.parse(readFileSync(join(root, 'package.json'), 'utf8'));
/**
 * One folder for each version in package.json, so running this again under the same version
 * overwrites its two files.
 */
const place = join(root, 'src/core/storage/earlier-versions', version);
const folder = mkdtempSync(join(tmpdir(), 'varnu-household-'));

const world = await startServer(folder);
const { send } = await world.device('09120001111');
/**
 * The phone's store is a real file beside the server's, since write() later opens both from this
 * folder.
 */
const ask = memoryStore(memoryPort(memoryDatabase(join(folder, 'phone.sqlite'))));
const client = clientOf({ answer: async (path, body) => (await send(path, body)).data });

const expense = (id: string, mablagh: string, description: string) =>
  Transaction.read({ id, mablagh, description, hesabBankiId: 'card', tarikh: '2026-12-01T08:00:00.000Z' });
await ask('create', 'hesab-banki', [HesabBanki.read({ id: 'card', name: 'کارت', mojodiAvaliye: '900000' })]);
await ask('create', 'transaction', [expense('bread', '20000', 'نان'), expense('milk', '50000', 'شیر')]);
// The account, bread and milk reach the server here. No run follows the later changes, so the
// server's file keeps bread at 20000 and milk, while the phone's has bread at 25000 and cheese,
// still unsent.
await runSync({ ask, client, onGivenUp: () => {} });
// Without a network: a new one, an edit and a deletion.
await ask('create', 'transaction', [expense('cheese', '80000', 'پنیر')]);
await ask('save', 'transaction', [expense('bread', '25000', 'نان')]);
await ask('remove', 'transaction', ['milk']);
await world.app.close();

/** The file as SQL text. */
function write(file: string, name: string) {
  const db = new DatabaseSync(join(folder, file));
  // Indexes that SQLite makes by itself have no SQL, and its own sqlite_ tables cannot be created
  // by a statement.
  const tables = db.prepare(
    "SELECT type, name, sql FROM sqlite_schema WHERE sql IS NOT NULL AND name NOT LIKE 'sqlite%'",
  );
  const lines: string[] = [];
  for (const { type, name: table, sql } of tables.all()) {
    lines.push(`${sql};`);
    if (type !== 'table') continue;
    const columns = db.prepare(`PRAGMA table_info(${table})`).all();
    // For columns id and name this gives quote("id") || ', ' || quote("name"), and a row reads
    // 'card', NULL. quote() turns a null into the word NULL; a bare null would make the whole
    // joined row null.
    const values = columns.map((column) => `quote("${column.name}")`).join(" || ', ' || ");
    const rows = db.prepare(`SELECT ${values} AS row FROM ${table}`).all();
    // No columns are named, so the values must stand in the table's own order, as table_info lists
    // them.
    lines.push(...rows.map(({ row }) => `INSERT INTO ${table} VALUES (${row});`));
  }
  // The number lives in the file's header, not in a table, so the rows above do not carry it.
  const { user_version } = db.prepare('PRAGMA user_version').get()!;
  db.close();
  writeFileSync(join(place, name), `${lines.join('\n')}\nPRAGMA user_version = ${user_version};\n`);
}
mkdirSync(place, { recursive: true });
write('varnu.sqlite', 'server.sql');
write('phone.sqlite', 'phone.sql');
rmSync(folder, { recursive: true });
