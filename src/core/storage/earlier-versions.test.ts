// A small household, as each landed version stored it on server and phone, is opened by the present one. A new version is
// added with `node scripts/keep-household.ts`; where its number has one already, the folder gets a "-2".
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { expect, test } from 'vitest';
import { numbersToCall } from '#server/features/reference/routes.ts';
import { startServer } from '#server/testing.ts';
import { runSync } from './sync-run.ts';
import { readDocs } from './testing/device-model.ts';
import { memoryDatabase, memoryPort, memoryStore } from './testing/memory-store.ts';
import { clientOf } from './testing/server-model.ts';

const households = join(import.meta.dirname, 'earlier-versions');

test.each(readdirSync(households))(
  'what version %s left on server and phone is all there, and goes on',
  async (version) => {
    const folder = mkdtempSync(join(tmpdir(), 'varnu-'));
    for (const [name, file] of [
      ['server.sql', 'varnu.sqlite'],
      ['phone.sql', 'phone.sqlite'],
    ] as const) {
      const db = new DatabaseSync(join(folder, file));
      db.exec(readFileSync(join(households, version, name), 'utf8'));
      db.close();
    }
    const world = await startServer(folder);
    expect(numbersToCall(world.server.db), 'numbers that nobody answers').toEqual([]);
    const { send } = await world.device('09120001111');
    const client = clientOf({ answer: async (path, body) => (await send(path, body)).data });
    const transactions = async (ask: ReturnType<typeof memoryStore>) =>
      (await readDocs(ask, 'transaction')).map(({ description, mablagh }) => `${description} ${mablagh}`).sort();

    const phone = memoryStore(memoryPort(memoryDatabase(join(folder, 'phone.sqlite'))));
    const left = ['نان 25000', 'پنیر 80000'];
    expect(await transactions(phone)).toEqual(left);
    expect(await readDocs(phone, 'queue')).toHaveLength(3);
    await runSync({ ask: phone, client, onGivenUp: () => {} });
    expect(await readDocs(phone, 'queue')).toEqual([]);

    // What the phone had not sent reached the server once: a new phone finds the same.
    const next = memoryStore();
    await runSync({ ask: next, client, onGivenUp: () => {} });
    expect(await transactions(next)).toEqual(left);
    const [account] = await readDocs(next, 'hesab-banki');
    expect(account).toMatchObject({ mojodi: expect.anything() });
    expect(await readDocs(next, 'hesab-banki')).toContainEqual(expect.objectContaining({ name: 'کارت' }));
    await world.app.close();
    rmSync(folder, { recursive: true });
  },
);
