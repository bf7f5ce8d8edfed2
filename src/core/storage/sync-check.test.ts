/*
 * Checks what `scan` reports of records the server has not confirmed, and which of them
 * `queueAgain` puts back in the queue. The states come from the order of calls: `create` queues an
 * operation, `nextBatch` hands out what is queued, and `settle` or `discard` then decides about
 * single operations. The tests share one store, which is wiped before each.
 */
import { beforeEach, expect, test } from 'vitest';
import type { Doc } from '#core/model/record.ts';
import { DaraeiKarbari } from '#core/model/records/daraei.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { TalabPardakht } from '#core/model/records/talab.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { refusalOf } from './store-calls.ts';
import { readDocs } from './testing/device-model.ts';
import { memoryStore } from './testing/memory-store.ts';

const ask = memoryStore();
const expense = (id: string, tarikh: string | null, description = id) =>
  Transaction.read({ id, tarikh, description, mablagh: '1500', currencyId: 'rial' });
/**
 * Months count from zero, so this is 1 June 2026, and a window of 90 days begins on 3 March.
 */
const now = Date.UTC(2026, 5, 1);
const states = async (since: number | null = null) =>
  (await ask('scan', since)).rows.map(({ id, state }) => `${id} ${state}`);

beforeEach(() => ask('wipe'));

test('the check lists what the server has not confirmed, newest first, within the window', async () => {
  await ask('take', 'transaction', [{ id: 'known', tarikh: '2026-05-31T10:00:00Z' }]);
  await ask('create', 'transaction', [
    expense('sent', '2026-05-01T10:00:00Z'),
    expense('old', '2025-01-01T10:00:00Z'),
    expense('refused', '2026-05-20T10:00:00Z'),
    expense('undated', null),
  ]);
  // Whatever is queued by now counts as sending. `waiting` is created only afterwards and so stays
  // queued.
  await ask('nextBatch');
  const ops = await readDocs(ask, 'queue');
  const opOf = (id: string) => ops.find((op: Doc) => op.entityId === id)!.opId as string;
  await ask('settle', [refusalOf(opOf('refused'), 'no')]);
  await ask('create', 'transaction', [expense('waiting', '2026-05-02T10:00:00Z', '')]);
  // Its operation is dropped but the record stays, which makes it an orphan: unknown to the
  // server, with nothing on its way.
  await ask('discard', [opOf('undated')]);
  const found = await ask('scan', now - 90 * 86_400_000);
  // The five are `known`, `sent`, `refused`, `undated` and `waiting`. `old` lies before the
  // window, while a record without a date is counted and listed last.
  expect(found).toMatchObject({ scanned: 5, synced: 1 });
  // This is `waiting`: with an empty description, the name of its collection serves as the title.
  expect(found.rows[1]).toMatchObject({ title: 'transaction', amount: 1500, currencyId: 'rial' });
  expect(await states(now - 90 * 86_400_000)).toEqual([
    'refused failed',
    'waiting queued',
    'sent sending',
    'undated orphan',
  ]);
  expect(await states()).toContain('old sending');
});

test('a payment that waits is told in the currency of its debt, and ten grams of gold are no money', async () => {
  await ask('take', 'talab', [{ id: 'loan', mablagh: '5000000', currencyId: 'toman' }]);
  const payment = { id: 'paid', talabId: 'loan', tarikh: '2026-05-01', mablagh: '1500000' };
  await ask('create', 'talab-pardakht', [TalabPardakht.read(payment)]);
  await ask('create', 'daraei', [DaraeiKarbari.read({ id: 'gold', meghdar: '10' })]);
  // The payment names no currency itself, so toman comes from the debt `loan`.
  expect((await ask('scan', null)).rows).toMatchObject([{ amount: 1_500_000, currencyId: 'toman' }, { amount: null }]);
});

test('a record that is gone from the server travels whole, and a deletion after that is sent too', async () => {
  const a = { collection: 'hesab-banki', id: 'a' };
  await ask('take', 'hesab-banki', [{ id: 'a', name: 'A', updatedAt: '2026-01-01T00:00:00Z' }]);
  await ask('save', 'hesab-banki', [HesabBanki.read({ id: 'a', name: 'B' })]);
  const [op] = await ask('nextBatch');
  // The change was an update to a record the server knew. After this conflict, queueing it again
  // has to make it a `create` with the whole record.
  await ask('settle', [{ ...refusalOf(op!.opId, null), status: 'conflict' }]);
  expect(await ask('queueAgain', [a])).toBe(1);
  expect(await readDocs(ask, 'queue')).toMatchObject([{ kind: 'create', payload: { name: 'B' } }]);
  await ask('remove', 'hesab-banki', ['a']);
  expect(await readDocs(ask, 'queue')).toMatchObject([{ kind: 'delete' }]);
  // The record is deleted here, so there is nothing to queue again. The next line asks for the
  // same id in another collection, which holds no such record.
  expect(await ask('queueAgain', [a])).toBe(0);
  expect(await ask('queueAgain', [{ collection: 'currency', id: 'a' }])).toBe(0);
});
