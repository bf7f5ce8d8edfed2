/*
 * Plays whole synchronisation runs between a device store in memory and a modelled server, then
 * compares what the two sides hold. Calls to `ask` stand for what a person does on the device,
 * `server.write` for changes made elsewhere, and `sync` carries both across: first the push, then
 * the pull. The order of these steps is what a test is about, since a change conflicts or not
 * depending on whether the device had heard the news before it. Database and store are shared by
 * the tests, so both sides are emptied before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Doc } from '#core/model/record.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { type ApiClient, HttpClientException } from '#core/network/index.ts';
import { runSync } from './sync-run.ts';
import { readDocs } from './testing/device-model.ts';
import { memoryDatabase, memoryPort, memoryStore } from './testing/memory-store.ts';
import { answerWith, clientOf, ServerModel } from './testing/server-model.ts';

/**
 * Kept apart from the store so that tests can damage rows with SQL behind its back.
 */
const db = memoryDatabase();
const ask = memoryStore(memoryPort(db));
const list = (name: string) => readDocs(ask, name);
const account = (id: string, name: string) => HesabBanki.read({ id, name });

let server: ServerModel;
/** The paths and bodies of all requests. */
let sent: { readonly path: string; readonly body: Doc }[];

/** Answers some calls otherwise than the server would. */
const sync = (instead: (path: string, body: Doc) => unknown = () => undefined) => {
  // Made anew for each run because `beforeEach` replaces the server; a client made once would not
  // follow.
  const plain = clientOf(server);
  const client: ApiClient = {
    ...plain,
    // Only an answer of undefined reaches the modelled server. Another value comes back as a 200
    // with that value under `data`, and a throw rejects the request, as a failed call would.
    async request(path, body, query, options) {
      sent.push({ path, body: body as Doc });
      const answer = instead(path, body as Doc);
      return answer === undefined ? plain.request(path, body, query, options) : answerWith(200, { data: answer });
    },
  };
  return runSync({ ask, client, onGivenUp: () => {} });
};
/**
 * The status picks the way through `pushSafely`: 413 splits a batch and fails an operation that is
 * refused alone, 500 splits it too but leaves the operation queued, and 503 ends the push at once.
 */
const refuse = (status: number) => {
  throw new HttpClientException('badResponse', 'refused', answerWith(status, { message: 'too much' }));
};

beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  server = new ServerModel();
  sent = [];
  await ask('wipe');
});

test.each([
  ['changed elsewhere', (id: string) => server.write('hesab-banki', id, { name: 'Theirs' })],
  ['deleted elsewhere', (id: string) => server.write('hesab-banki', id, null)],
])(
  'a change of a record that was %s waits for the person, and their next edit settles it',
  async (_what, elsewhere) => {
    // The first run gives the device the record. The write that follows it stays unknown here, so
    // the saved change rests on an outdated state and is refused as a conflict.
    server.write('hesab-banki', 'a', { name: 'Old' });
    await sync();
    elsewhere('a');
    await ask('save', 'hesab-banki', [account('a', 'Mine')]);
    await sync();
    expect(await list('queue')).toMatchObject([{ status: 'failed', lastError: 'conflict', payload: { name: 'Mine' } }]);
    await ask('save', 'hesab-banki', [account('a', 'Mine after all')]);
    await sync();
    expect(await list('queue')).toEqual([]);
    expect(server.present('hesab-banki')).toMatchObject([{ name: 'Mine after all' }]);
    expect(await list('hesab-banki')).toEqual(server.present('hesab-banki').map(HesabBanki.read));
  },
);

test.each<[string, (op: Doc) => Promise<unknown>]>([
  ['sent again', ({ opId }) => ask('retry', [opId as string])],
  ['sent by the check', () => ask('queueAgain', [{ collection: 'hesab-banki', id: 'a' }])],
  [
    'corrected in the form',
    async ({ payload }) =>
      ask('save', 'hesab-banki', [HesabBanki.read({ ...(await list('hesab-banki'))[0], ...(payload as Doc) })]),
  ],
])('a refused change that is %s leaves alone what the person did not change', async (_how, decide) => {
  const theirs = (name: string, noe: string) => server.write('hesab-banki', 'a', { name, bank: 'melli', noe });
  theirs('Old', 'cash');
  await sync();
  const [held] = await list('hesab-banki');
  theirs('Theirs', 'cash');
  // `held` was read before the server's name changed, as in a form left open. Against it only the
  // name differs, and that is the one thing this change may carry.
  await ask('save', 'hesab-banki', [HesabBanki.read({ ...held, name: 'Mine' })]);
  await sync();
  theirs('Theirs', 'savings');
  await sync();
  await decide((await list('queue'))[0]!);
  // The next edit builds on what was decided.
  await ask('save', 'hesab-banki', [HesabBanki.read({ ...(await list('hesab-banki'))[0], bank: 'mellat' })]);
  await sync();
  // `noe` became savings on the server after the conflict. Had the decision sent the record whole,
  // the old value cash would have come back with it.
  expect(server.present('hesab-banki')).toMatchObject([{ name: 'Mine', bank: 'mellat', noe: 'savings' }]);
  expect(await list('queue')).toEqual([]);
});

test('a refused change outlives an edit that leaves it alone', async () => {
  server.write('hesab-banki', 'a', { name: 'Old' });
  await sync();
  server.write('hesab-banki', 'a', { name: 'Theirs' });
  await ask('save', 'hesab-banki', [account('a', 'Mine')]);
  await sync();
  // After the conflict the device shows the server's record, so this edit starts from the name
  // Theirs and changes the bank alone. The bank gets through while the name Mine stays refused.
  await ask('save', 'hesab-banki', [HesabBanki.read({ ...(await list('hesab-banki'))[0], bank: 'mellat' })]);
  await sync();
  expect(server.present('hesab-banki')).toMatchObject([{ name: 'Theirs', bank: 'mellat' }]);
  const [refused, ...others] = await list('queue');
  // The empty list proves that the second edit left no operation of its own behind.
  expect([refused, others]).toMatchObject([{ status: 'failed', payload: { name: 'Mine', bank: 'mellat' } }, []]);
  await ask('retry', [refused!.opId as string]);
  await sync();
  expect(server.present('hesab-banki')).toMatchObject([{ name: 'Mine', bank: 'mellat' }]);
});

test('a change that is given up without a network gives way to what the server last said', async () => {
  for (const id of ['a', 'b', 'c']) server.write('hesab-banki', id, { name: 'Theirs' });
  await sync();
  await ask('save', 'hesab-banki', [account('a', 'Mine'), account('b', 'Mine')]);
  await ask('remove', 'hesab-banki', ['b', 'c']);
  await ask(
    'discard',
    (await list('queue')).map(({ opId }) => opId as string),
  );
  // No run follows the discard, so these names can only come from what the device itself kept.
  // Record b checks an edit followed by a deletion, c a deletion alone.
  expect((await list('hesab-banki')).map(({ name }) => name)).toEqual(['Theirs', 'Theirs', 'Theirs']);
});

test('a new record that the server refuses goes from the phone when it is given up', async () => {
  await ask('create', 'transaction', [Transaction.read({ id: 'typo', mablagh: 'many' })]);
  await sync();
  const [refused] = await list('queue');
  expect([refused, await list('transaction')]).toMatchObject([{ status: 'failed' }, [{ id: 'typo' }]]);
  await ask('discard', [refused!.opId as string]);
  expect([await list('transaction'), await list('queue')]).toEqual([[], []]);
});

test('a form that was open while its record was deleted elsewhere brings the record back', async () => {
  server.write('hesab-banki', 'a', { name: 'Old' });
  await sync();
  server.write('hesab-banki', 'a', null);
  await sync();
  expect(await list('hesab-banki')).toEqual([]);
  // Unlike a change made before the deletion was heard of, this one meets no conflict: the device
  // had already dropped the record, so saving it counts as bringing it back.
  await ask('save', 'hesab-banki', [account('a', 'Mine')]);
  await sync();
  expect([server.present('hesab-banki'), await list('queue')]).toMatchObject([[{ name: 'Mine' }], []]);
});

test('what was deleted elsewhere is gone here too, and does not come back when its change is given up', async () => {
  server.write('hesab-banki', 'a', { name: 'Old' });
  await sync();
  await ask('save', 'hesab-banki', [account('a', 'Mine')]);
  server.write('hesab-banki', 'a', null);
  // The news of the deletion arrives while the change still waits, so it is passed over.
  await sync((path) => (path === '/sync/push' ? refuse(503) : undefined));
  expect(await list('hesab-banki')).toMatchObject([{ name: 'Mine' }]);
  // Now the push gets an answer. The change is refused, and the record goes from the list while
  // the operation waits for a decision.
  await sync();
  expect(await list('hesab-banki')).toEqual([]);
  await ask('discard', [(await list('queue'))[0]!.opId as string]);
  expect([await list('hesab-banki'), await list('queue')]).toEqual([[], []]);
});

test('a deletion that waits shows what the server will delete, without the edits that never got there', async () => {
  server.write('hesab-banki', 'a', { name: 'Old' });
  server.write('hesab-banki', 'b', { name: 'Old' });
  await sync();
  await ask('save', 'hesab-banki', [account('a', 'Sent')]);
  await sync();
  await ask('save', 'hesab-banki', [account('a', 'Unsent'), account('b', 'Unsent')]);
  await ask('remove', 'hesab-banki', ['a', 'b']);
  // The server confirmed Sent for a, and for b it has nothing newer than Old. One entry per record
  // also shows that the unsent edit no longer waits beside the deletion.
  expect(await list('queue')).toMatchObject([{ record: { name: 'Sent' } }, { record: { name: 'Old' } }]);
});

test('one operation that spoils its batch fails alone, with what the server said', async () => {
  await ask(
    'create',
    'hesab-banki',
    Array.from({ length: 30 }, (_, index) => account(`${index}`, `n${index}`)),
  );
  await sync((path, body) => {
    const ops = (body.ops ?? []) as Doc[];
    return path === '/sync/push' && ops.some(({ entityId }) => entityId === '7') ? refuse(413) : undefined;
  });
  // One attempt is counted although the operation travelled twice, in its batch and then alone:
  // only the answer to the second is settled.
  expect(await list('queue')).toMatchObject([{ entityId: '7', status: 'failed', attempts: 1, lastError: 'too much' }]);
  expect(server.present('hesab-banki')).toHaveLength(29);
});

test('an operation on which the server breaks waits, and holds up no other', async () => {
  await ask(
    'create',
    'hesab-banki',
    ['a', 'b', 'c'].map((id) => account(id, id)),
  );
  const breaks = (path: string, body: Doc) =>
    path === '/sync/push' && (body.ops as Doc[]).some(({ entityId }) => entityId === 'b') ? refuse(500) : undefined;
  await sync(breaks);
  expect(await list('queue')).toMatchObject([{ entityId: 'b', status: 'pending', attempts: 0 }]);
  // In the first run a and c were answered, so the push counted as a success. Now b is alone in
  // the queue, nothing gets an answer, and the error comes out.
  expect((await sync(breaks)).pushError).toMatchObject({ kind: 'server' });
});

test('a push without an answer leaves everything queued, and the pull still runs', async () => {
  server.write('hesab-banki', 'theirs', { name: 'Theirs' });
  await ask('create', 'hesab-banki', [account('mine', 'Mine')]);
  const { pushError, pullError } = await sync((path) => (path === '/sync/push' ? refuse(503) : undefined));
  expect([pushError?.kind, pullError]).toEqual(['server', undefined]);
  expect(await list('queue')).toMatchObject([{ status: 'pending', attempts: 0 }]);
  expect((await list('hesab-banki')).map(({ id }) => id)).toEqual(['mine', 'theirs']);
  // Whether everything was read depends on the pull alone; the failed push does not hold it back.
  expect(await ask('marks')).toMatchObject({ bootstrapped: true });
});

// The refusal is a 500 on purpose. After a 404 or 405 `sync-run.ts` stops asking for everything at
// once, and since it remembers that between runs, the later cases would not reach their answers.
test.each([
  ['no answer to the call for everything', (path: string) => (path === '/sync/pull-all' ? refuse(500) : undefined)],
  ['an answer of another shape', (path: string) => (path === '/sync/pull-all' ? [] : undefined)],
  [
    'a damaged entry for the kind',
    (path: string) => (path === '/sync/pull-all' ? { entities: { 'hesab-banki': 'none' } } : undefined),
  ],
])('%s: the kinds are read one by one', async (_what, instead) => {
  for (let index = 0; index < 12; index++) server.write('hesab-banki', `${index}`, { name: 'x' });
  expect(await sync(instead)).toMatchObject({ pullError: undefined, isPartial: false });
  expect(await list('hesab-banki')).toHaveLength(12);
});

test('a change that makes no sense is left out, the rest of its page is taken in', async () => {
  // Of the three changes one has no id and one has text for data. The cursor must still reach 3,
  // or the same page would be read again.
  const good = { id: 'a', seq: 3, updatedAt: '2026-01-01T00:00:00Z', data: { name: 'Good' } };
  const page = { changes: [{ seq: 1 }, { ...good, id: 'b', data: 'text' }, good], hasMore: false };
  await sync((path) => (path === '/sync/pull-all' ? { entities: { 'hesab-banki': page } } : undefined));
  await ask('take', 'hesab-banki', [{}, { name: 'Nobody' }]);
  expect(await list('hesab-banki')).toMatchObject([{ id: 'a', name: 'Good' }]);
  expect(await ask('cursors')).toMatchObject({ 'hesab-banki': 3 });
});

test('more than one run may read goes on in the next one', async () => {
  // More than the 50 pages that a run reads of one kind from this server. The second run goes on
  // from the stored cursor.
  for (let index = 0; index < 300; index++) server.write('hesab-banki', `${index}`, { name: 'x' });
  expect(await sync()).toMatchObject({ isPartial: true });
  expect(await ask('marks')).toMatchObject({ bootstrapped: false });
  expect(await sync()).toMatchObject({ isPartial: false });
  expect(await list('hesab-banki')).toHaveLength(300);
});

test('what is to be read again while a run is reading is read again', async () => {
  for (let index = 0; index < 12; index++) server.write('hesab-banki', `${index}`, { name: 'x' });
  let calls = 0;
  await sync((path) => {
    // Not awaited, so that the discard reaches the store while pages are still travelling.
    // `pullKind` then has to follow the cursor that the store gives back, not the one it expected.
    if (path === '/sync/pull' && ++calls === 1) ask('discardRecord', 'hesab-banki', '0');
    return undefined;
  });
  expect(await list('hesab-banki')).toHaveLength(12);
});

test('a record that was damaged on the device comes back from the server', async () => {
  for (const id of ['a', 'b']) server.write('hesab-banki', id, { name: id });
  await sync();
  // Nothing was written on the server since the first run, so the record returns only if the store
  // asks for it again.
  db.run("UPDATE local_records SET doc = '{' WHERE id = 'a'");
  expect(await list('hesab-banki')).toMatchObject([{ name: 'b' }]);
  await sync();
  expect(await list('hesab-banki')).toHaveLength(2);
});

test('rows damaged by hand are mended or set aside, everything else goes on', async () => {
  await ask(
    'create',
    'hesab-banki',
    ['a', 'b', 'c', 'd', 'e'].map((id) => account(id, id.toUpperCase())),
  );
  // Either half can mend the other: a still has its record, b its payload. Only e loses both, so
  // nothing is left to send and it ends as failed.
  db.run("UPDATE outbox SET payload = 'no json' WHERE entity_id IN ('a', 'e')");
  db.run("UPDATE outbox SET status = '' WHERE entity_id = 'c'");
  db.run("UPDATE outbox SET kind = '?' WHERE entity_id = 'd'");
  db.run("UPDATE local_records SET doc = '{' WHERE id IN ('b', 'e')");
  db.run("INSERT INTO sync_kv VALUES ('rest-replay:queue', '[1, {}]'), ('offline:cursor:transaction', 'x')");
  // Unreadable records are counted too, and none is confirmed before the first run.
  expect(await ask('scan', null)).toMatchObject({ scanned: 5, synced: 0 });
  await sync();
  expect(await list('queue')).toMatchObject([{ entityId: 'e', status: 'failed' }]);
  const names = async (docs: Promise<Doc[]> | readonly Doc[]) => (await docs).map(({ name }) => name).sort();
  expect(await names(server.present('hesab-banki'))).toEqual(['A', 'B', 'C', 'D']);
  expect(await names(list('hesab-banki'))).toEqual(['A', 'B', 'C', 'D']);
});
