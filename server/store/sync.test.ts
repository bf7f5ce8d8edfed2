/*
 * Runs the sync protocol against one started server and compares its answers with what each push,
 * pull and acknowledgement should give. The tests share that server and, but for the one on
 * paging, a single device, so records stay from test to test. Later tests build on earlier ones:
 * the one about the full disk books on account a of the first test, and the one about cheques
 * creates rent again after it was deleted. They therefore need their order and their distinct ids.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { tomanCurrencyId } from '#core/model/money.ts';
import { startServer } from '#server/testing.ts';
import { changeRecords } from './changes.ts';

let world: Awaited<ReturnType<typeof startServer>>;
let device: Awaited<ReturnType<typeof world.device>>;
beforeAll(async () => {
  world = await startServer();
  device = await world.device('09121110001');
});
afterAll(() => world.app.close());

const day = '2026-03-01T10:00:00.000Z';
/**
 * Balances are in rials while the expenses below are in toman, so an expense of 10 takes 100 off
 * an account.
 */
const account = (mojodiAvaliye: string) => ({ name: 'Card', bank: 'melli', mojodiAvaliye, noe: 'card' });
const expense = (hesabBankiId: string, mablagh: string) => ({
  mablagh,
  currencyId: tomanCurrencyId,
  transactionType: 'hazine',
  tarikh: '2026-03-01T10:00:00.000Z',
  hesabBankiId,
  contracts: [],
});

test('a transaction moves its accounts, and its answer brings them along', async () => {
  await device.push('create', 'hesab-banki', 'a', account('5000000'));
  await device.push('create', 'hesab-banki', 'b', account('0'));
  // 100000 toman are 1000000 rials, so 5000000 falls to 4000000. The 900 of karmozd leave the
  // balance as it is.
  const bought = await device.push('create', 'transaction', 't', { ...expense('a', '100000'), karmozd: '900' });
  expect(bought).toMatchObject({
    status: 'applied',
    serverEntity: { id: 't', mablagh: '100000', hesabBankiId: 'a' },
    sideEffects: { 'hesab-banki': [{ id: 'a', mojodi: '4000000', lastTransactionAt: '2026-03-01T10:00:00.000Z' }] },
  });

  const moved = await device.push('update', 'transaction', 't', {
    transactionType: 'enteghal',
    hesabBankiMaghsadId: 'b',
  });
  // The list must match in length, too: account a stays at 4000000 and is not sent again, only b
  // comes with its new 1000000.
  expect(moved.sideEffects['hesab-banki']).toMatchObject([{ id: 'b', mojodi: '1000000' }]);

  const removed = await device.push('delete', 'transaction', 't');
  expect(removed.sideEffects['hesab-banki']).toMatchObject([
    { id: 'a', mojodi: '5000000' },
    { id: 'b', mojodi: '0' },
  ]);
  // A mojodi that a device sends is ignored. The balance is worked out from mojodiAvaliye and the
  // transactions, and as the only one is deleted, 7000000 is left and there is no
  // lastTransactionAt.
  const answer = await device.push('update', 'hesab-banki', 'a', { mojodiAvaliye: '7000000', mojodi: '1' });
  expect(answer.serverEntity).toMatchObject({ mojodi: '7000000' });
  expect(answer.serverEntity.lastTransactionAt).toBeUndefined();
});

test('an operation that comes again is not carried out again', async () => {
  await device.push('create', 'hesab-banki', 'twice', account('1000'));
  const op = {
    opId: 'lost-answer',
    kind: 'create',
    entity: 'transaction',
    entityId: 'once',
    payload: expense('twice', '10'),
  };
  const first = await device.send('/sync/push', { ops: [op] });
  // Changes the record between the two sendings, so that the repeated answer can be told from a
  // stored one: it holds the records as they are now, 1000 - 20 × 10 = 800, and not the 900 of the
  // first time.
  await device.push('update', 'transaction', 'once', { mablagh: '20' });
  const again = await device.send('/sync/push', { ops: [op, op] });
  expect(first.data.results[0].status).toBe('applied');
  for (const result of again.data.results) {
    expect(result).toMatchObject({
      status: 'duplicate',
      serverEntity: { mablagh: '20' },
      sideEffects: { 'hesab-banki': [{ mojodi: '800' }] },
    });
  }
  // Acknowledging deletes the row in acceptedOp. After that the server no longer knows the opId,
  // and the same operation counts as a new one.
  await device.send('/sync/ack', { ackedOpIds: ['lost-answer'] });
  expect((await device.send('/sync/push', { ops: [op] })).data.results[0].status).toBe('applied');
});

test('only an edit that the device has not seen is a conflict', async () => {
  const created = await device.push('create', 'hesab-banki', 'c', account('1000'));
  const seen = { baseVersion: created.serverEntity.updatedAt };
  // Moves the balance of c to 900 without being an edit of c. Lateness is measured against
  // editedAt, so the rename below still goes through with the version from before this
  // transaction.
  await device.push('create', 'transaction', 'moves-c', expense('c', '10'));
  const renamed = await device.push('update', 'hesab-banki', 'c', { name: 'Home' }, seen);
  expect(renamed).toMatchObject({ status: 'applied', serverEntity: { name: 'Home', mojodi: '900' } });

  const late = await device.push('update', 'hesab-banki', 'c', { name: 'Work' }, seen);
  expect(late).toMatchObject({ status: 'conflict', current: { name: 'Home', id: 'c' } });
  // The version is as old as in the conflict above, but the name is Home already. judge compares
  // the contents before it looks at versions, so this counts as applied.
  const same = await device.push('update', 'hesab-banki', 'c', { name: 'Home' }, seen);
  expect(same.status).toBe('applied');
  const resolved = await device.push(
    'update',
    'hesab-banki',
    'c',
    { name: 'Work' },
    { baseVersion: late.current.updatedAt },
  );
  expect(resolved.status).toBe('applied');
});

test('an edit that says what stands here anyway is no conflict, also where the record left its defaults out', async () => {
  const { id: owner } = (await device.send('/profile')).data;
  // Writes past push, so the stored doc holds nothing but mablagh. judge has to run the stored doc
  // through mergeFields as well; otherwise the defaults filled in on one side alone would look
  // like a difference, and the 10 below would be a conflict.
  changeRecords(world.server.db, owner, [{ kind: 'transaction', id: 'short', doc: { mablagh: '10' } }]);
  const late = { baseVersion: '2020-01-01T00:00:00.000Z' };
  expect((await device.push('update', 'transaction', 'short', { mablagh: '10' }, late)).status).toBe('applied');
  expect((await device.push('update', 'transaction', 'short', { mablagh: '11' }, late)).status).toBe('conflict');
});

test('what two phones recorded by themselves goes when one of them deletes it, unless the other edited it', async () => {
  const unseen = { baseVersion: '1970-01-01T00:00:00.000Z' };
  for (const id of ['rent', 'raised']) {
    await device.push('create', 'transaction', id, expense('', '10'), unseen);
    // Stands for the second phone. The record is known by now, so nothing is written and madeAt
    // still equals editedAt, which is what lets the late delete of rent pass. The update of raised
    // parts the two times.
    await device.push('create', 'transaction', id, expense('', '10'), unseen);
  }
  await device.push('update', 'transaction', 'raised', { mablagh: '12' });
  expect((await device.push('delete', 'transaction', 'rent', {}, unseen)).status).toBe('applied');
  expect((await device.push('delete', 'transaction', 'raised', {}, unseen)).status).toBe('conflict');
});

test('the server notes when a sender was linked, once', async () => {
  // createdAt is set by the server: the year 2000 that the device sends gives way to the present
  // time, and the later update keeps that first value.
  const created = await device.push('create', 'sms-sender', 's', { sender: 'BANK', createdAt: '2000-01-01T00:00:00Z' });
  const { createdAt } = created.serverEntity;
  expect(Math.abs(Date.parse(createdAt) - Date.now())).toBeLessThan(60_000);
  expect((await device.push('update', 'sms-sender', 's', { name: 'Bank' })).serverEntity).toMatchObject({ createdAt });
});

test('null clears a field, an absent one stays, and a record can come back after its deletion', async () => {
  await device.push('create', 'transaction', 'n', { ...expense('', '10'), description: 'Bread', refundOfId: 'x' });
  const none = '00000000-0000-0000-0000-000000000000';
  const edited = await device.push('update', 'transaction', 'n', { description: null, refundOfId: none });
  expect(edited.serverEntity).toMatchObject({ mablagh: '10' });
  expect(edited.serverEntity).not.toHaveProperty('description');
  expect(edited.serverEntity).not.toHaveProperty('refundOfId');

  expect(await device.push('delete', 'transaction', 'n')).toMatchObject({ status: 'applied' });
  // Deleting what is gone already changes nothing and is still applied, so a device need not care
  // who was first.
  expect(await device.push('delete', 'transaction', 'n')).toMatchObject({ status: 'applied' });
  const gone = await device.push('update', 'transaction', 'n', { mablagh: '11' });
  // An update can't revive a deleted record. There is no current version to show, so the conflict
  // carries nothing but its opId.
  expect(gone).toEqual({ opId: gone.opId, status: 'conflict' });
  // A create whose base is not the unseen version starts the record anew. With that version the
  // deleted row would count as known, and the record would stay gone.
  const back = await device.push('create', 'transaction', 'n', { ...expense('', '12'), id: 'n' });
  expect(back).toMatchObject({ status: 'applied', serverEntity: { mablagh: '12' } });
});

test.each([
  ['a kind that is only read', 'create', 'currency', { name: 'Gold' }, /can’t be changed/],
  ['an unknown kind', 'create', 'constructor', {}, /can’t be changed/],
  ['an amount that is a number', 'create', 'transaction', { mablagh: 12 }, /aren’t valid/],
  ['an amount that is no amount', 'create', 'transaction', { mablagh: 'many' }, /aren’t valid/],
  [
    'a payment of each day since the year 1',
    'create',
    'recurring-transaction',
    { mablagh: '5', startDate: '0001-01-01T00:00:00.000Z', nextRunAt: day },
    /aren’t valid/,
  ],
])(
  '%s is refused with a sentence, and the rest of the batch goes on',
  async (_what, kind, entity, payload, sentence) => {
    // Two rows share the entity transaction and the kind create, so the payload is needed to tell
    // their ids apart. Otherwise the good operation of the second would come back as duplicate.
    const bad = { opId: `bad-${entity}-${kind}-${JSON.stringify(payload)}`, kind, entity, entityId: 'bad', payload };
    const good = {
      ...bad,
      opId: `good ${bad.opId}`,
      entity: 'transaction',
      entityId: 'good',
      payload: expense('', '1'),
    };
    const { data } = await device.send('/sync/push', { ops: [bad, good] });
    expect(data.results).toMatchObject([
      { status: 'rejected', error: expect.stringMatching(sentence) },
      { status: 'applied' },
    ]);
  },
);

test('a device reads only its own changes, once each, page by page', async () => {
  const other = await world.device('09121110002');
  for (const id of ['p1', 'p2', 'p3']) await other.push('create', 'transaction', id, expense('', '1'));
  // A deletion gives the record a new seq, so p1 moves behind p2 and p3 and comes last, on the
  // second page.
  await other.push('delete', 'transaction', 'p1');

  const first = (await other.send('/sync/pull', { entity: 'transaction', limit: 2 })).data;
  expect(first).toMatchObject({ changes: [{ id: 'p2' }, { id: 'p3' }], hasMore: true });
  const rest = (await other.send('/sync/pull', { entity: 'transaction', limit: 2, sinceSeq: first.nextCursor.seq }))
    .data;
  expect(rest).toMatchObject({
    changes: [{ id: 'p1', data: { id: 'p1' }, deletedAt: expect.any(String) }],
    hasMore: false,
  });

  // A null cursor reads from the start. The one for transaction stands at the end already, so that
  // kind is named in skipped instead of getting an empty page.
  const cursors = { currency: null, transaction: rest.nextCursor.seq };
  const all = (await other.send('/sync/pull-all', { cursors, limit: 500 })).data;
  expect(all.skipped).toEqual(['transaction']);
  expect(all.entities.currency.changes.map((change: any) => change.data.name)).toContain('تومان');
});

test('a full disk loses nothing: the operation stays with the device and is taken once there is room', async () => {
  const { db } = world.server.db.sql;
  const { page_count: pages } = db.prepare('PRAGMA page_count').get() as { page_count: number };
  const op = { opId: 'large', kind: 'create', entity: 'transaction', entityId: 'large' };
  const payload = { ...expense('a', '10'), description: 'x'.repeat(900_000) };
  const push = () => device.send('/sync/push', { ops: [{ ...op, payload }] });
  const complaint = vi.spyOn(console, 'error').mockReturnValue();
  // The limit holds for this connection alone, so it has to be set on the server's own handle.
  // With pages of 4096 bytes the description needs about 220 of them, and 20 are left.
  db.exec(`PRAGMA max_page_count = ${pages + 20}`);
  expect(await push()).toMatchObject({ status: 507, message: expect.stringContaining('disk space') });
  db.exec('PRAGMA max_page_count = 1000000');
  expect(complaint).toHaveBeenCalledWith(expect.stringContaining('disk is full'));
  // The same opId is applied and not a duplicate: the failed attempt was rolled back together with
  // its note in acceptedOp.
  expect((await push()).data.results).toMatchObject([{ status: 'applied' }]);
});

test('a cheque that was not cashed after all takes its money back, whatever somebody made of that, but not what was only linked', async () => {
  await device.push('create', 'hesab-banki', 'cheques', account('500'));
  // Both rounds send the same fields and differ in their ids alone: own-1 is named after its
  // cheque, rent is not.
  for (const [id, transactionId] of [
    ['own', 'own-1'],
    ['linked', 'rent'],
  ] as const) {
    await device.push('create', 'transaction', transactionId, expense('cheques', '10'));
    await device.push('create', 'chek', id, {
      tarikhSarRasid: day,
      mablagh: '10',
      vaziat: 'vosul_shode',
      transactionId,
    });
    // The amount no longer matches the 10 of the cheque, which must not save own-1 from going.
    await device.push('update', 'transaction', transactionId, { mablagh: '12' });
    await device.push('update', 'chek', id, { vaziat: 'bargashti', transactionId: null });
  }
  const { changes } = (await device.send('/sync/pull', { entity: 'transaction' })).data;
  // Deleted records are pulled too, with deletedAt set, so being in the list does not yet mean
  // being there.
  const there = (wanted: string) => changes.find(({ id }: { id: string }) => id === wanted).deletedAt === undefined;
  expect([there('own-1'), there('rent')]).toEqual([false, true]);
});
