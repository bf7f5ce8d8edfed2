/*
 * Runs the device's photo queue against an in-memory store and a model of the server. Records and
 * photos enter the queue through `ask`; `sync` then sends the records first and the photos after
 * them, through a client whose answers to uploads a test can script in `troubles`. What went out
 * is read from `uploads`, what the device still holds from its lists and its stored bytes. One
 * store serves the whole file, so it is wiped before each test.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { Transaction } from '#core/model/records/transaction.ts';
import { type ApiClient, HttpClientException } from '#core/network/index.ts';
import { attaching } from './attachments.ts';
import { runSync, sendFiles } from './sync-run.ts';
import { readDocs } from './testing/device-model.ts';
import { memoryStore } from './testing/memory-store.ts';
import { answerWith, clientOf, ServerModel } from './testing/server-model.ts';

const ask = memoryStore();
let server: ServerModel;
let uploads: FormData[];
/** The server's answers to photos, one after the other; then it takes them all. */
let troubles: ('answer lost' | 'strange page' | number)[];

const client = (): ApiClient => ({
  ...clientOf(server),
  async request(path, body, query, options) {
    if (path !== '/attachment') return clientOf(server).request(path, body, query, options);
    uploads.push(body as FormData);
    const isKnown = server.present('transaction').some(({ id }) => id === (body as FormData).get('objectId'));
    // A scripted trouble goes first. Without one, an upload for a transaction that the model does
    // not hold gets a 404, so a photo sent ahead of its record would fail.
    const trouble = troubles.shift() ?? (isKnown ? undefined : 404);
    if (trouble === 'answer lost') throw new HttpClientException('timeout', 'lost');
    const refusal = { message: trouble === 404 ? 'not found' : 'too blurred' };
    if (trouble) {
      // A strange page has status 404 but no body, unlike the model's own 404 with its message;
      // the first test expects the photo to stay queued after it.
      const answer = answerWith(
        trouble === 'strange page' ? 404 : trouble,
        trouble === 'strange page' ? null : refusal,
      );
      throw new HttpClientException('badResponse', 'refused', answer);
    }
    return answerWith(200, { data: { id: (body as FormData).get('id') } });
  },
});

/**
 * The result is that of the photos alone. `runSync` has to come first, because the model takes a
 * photo only once its record is there.
 */
async function sync() {
  const world = { ask, client: client(), onGivenUp: () => {} };
  await runSync(world);
  return sendFiles(world);
}

beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  server = new ServerModel();
  [uploads, troubles] = [[], []];
  await ask('wipe');
});

const record = (mablagh: string) => Transaction.read({ id: 'bill', mablagh });
const photo = { id: 'photo', name: 'image.jpg', picture: new Blob(['pixels']) };
const photograph = async () => ask('together', [await attaching('transaction', 'bill', photo)]);
/** An expense with a photo, both made without a network. */
async function recordBill(mablagh = '5') {
  await ask('together', [['create', 'transaction', [record(mablagh)]], await attaching('transaction', 'bill', photo)]);
  return photo.id;
}
const photos = () => readDocs(ask, 'attachment');
const refused = () => readDocs(ask, 'refused-photo');
const queue = () => readDocs(ask, 'queue');

test('a photo follows its record, under one name however often it is sent', async () => {
  const id = await recordBill();
  expect(await photos()).toMatchObject([{ id, objectId: 'bill', fileName: 'image.jpg' }]);
  // The page did not hear that the store had kept it, and the person saved once more.
  await photograph();
  // Three rounds: a 404 without a message, a timeout, then success as the list is used up. The
  // record leaves in the first round, so the one entry left after two is the photo.
  troubles = ['strange page', 'answer lost'];
  expect(await sync()).toEqual({ answered: 0, isCutOff: true });
  expect(await sync()).toEqual({ answered: 0, isCutOff: true });
  expect(await queue()).toHaveLength(1);
  expect(await sync()).toEqual({ answered: 1, isCutOff: false });
  expect(uploads.map((form) => form.get('id'))).toEqual([id, id, id]);
  expect(await (uploads[2]!.get('file') as File).text()).toBe('pixels');
  expect(await queue()).toEqual([]);
  expect(await photos()).toMatchObject([{ id, objectId: 'bill' }]);
  expect(await ask('file', id)).toBeUndefined();
});

test('the photo of a refused record waits with it, and goes when it is given up', async () => {
  const id = await recordBill('a lot');
  await sync();
  await sync();
  expect(uploads).toEqual([]);
  expect(await ask('file', id)).toBeDefined();
  // The photo follows the record's entry in the queue, so discarding that one operation takes the
  // photo's entry, row and bytes with it.
  const refused = (await queue()).find(({ entity }) => entity === 'transaction')!;
  await ask('discard', [refused.opId as string]);
  expect(await queue()).toEqual([]);
  expect(await photos()).toEqual([]);
  expect(await ask('file', id)).toBeUndefined();
});

test('an expense that is deleted before it was ever sent takes its photo along', async () => {
  await recordBill();
  await ask('remove', 'transaction', ['bill']);
  expect(await queue()).toEqual([]);
});

test('so does the payment of a loan', async () => {
  const payment = { collection: 'aghsat-pardakht', entityId: 'paid', path: '/aghsat/pardakht/loan' };
  // The photo hangs on the payment `paid`, not on the loan whose document is changed: `follows`
  // must name the same collection and id as the queued payment, or the deletion below would leave
  // the photo waiting.
  const proof = await attaching('aghsatPardakht', 'paid', photo);
  await ask('together', [['change', 'aghsat', 'loan', { id: 'loan' }, { ...payment, kind: 'create' }], proof]);
  await ask('together', [['change', 'aghsat', 'loan', { id: 'loan' }, { ...payment, kind: 'delete' }]]);
  expect(await queue()).toEqual([]);
  expect(await photos()).toEqual([]);
});

test('a photo that the server refuses is not sent again, and stays until the person has decided', async () => {
  await recordBill();
  troubles = [422];
  await sync();
  await sync();
  // The one 422 is used up by the first round; a second upload would have been accepted, and
  // counted here.
  expect(uploads).toHaveLength(1);
  const [kept] = await refused();
  expect(kept).toMatchObject({ fileName: 'image.jpg', reason: 'too blurred', isGone: false });
  const id = kept!.id as string;
  expect(new TextDecoder().decode(await ask('file', id))).toBe('pixels');
  expect(await photos()).toEqual([]);
  await ask('letGoOfPhotos', [id]);
  expect([await refused(), await ask('file', id)]).toEqual([[], undefined]);
});

describe('a photo of an expense that was deleted on the other phone', () => {
  beforeEach(async () => {
    await ask('together', [['create', 'transaction', [record('5')]]]);
    await sync();
    // Deleted on the server only: the device has not heard of it when the photo is queued.
    server.write('transaction', 'bill', null);
    await photograph();
  });

  test('stays with the person, however many there are', async () => {
    await ask('together', [await attaching('transaction', 'bill', { ...photo, id: 'second' })]);
    await sync();
    expect(await refused()).toMatchObject([{ isGone: true }, { isGone: true }]);
    expect(await queue()).toEqual([]);
  });

  test('waits while the person may bring the expense back, and comes back with it', async () => {
    await ask('save', 'transaction', [record('6')]);
    await sync();
    const [edit] = (await queue()).filter(({ entity }) => entity === 'transaction');
    // The edit fails because the record is gone on the server, and the photo holds back behind it,
    // neither uploaded nor refused.
    expect([edit, uploads, await refused()]).toMatchObject([{ status: 'failed' }, [], []]);
    await ask('save', 'transaction', [record('7')]);
    await sync();
    expect(uploads).toHaveLength(1);
    expect(await queue()).toEqual([]);
  });

  test('goes with the person’s own deletion without a word', async () => {
    await ask('remove', 'transaction', ['bill']);
    await sync();
    expect([uploads, await refused(), await queue(), await photos()]).toEqual([[], [], [], []]);
  });
});

test('the list of one record leaves the photos of the others alone', async () => {
  const place = (objectId: string) => ({ objectType: 'transaction', objectColumn: 'rasid', objectId });
  await ask('mirror', 'attachment', [{ id: 'a', ...place('other') }], place('other'));
  const id = await recordBill();
  await ask('mirror', 'attachment', [{ id: 'b', ...place('bill') }], place('bill'));
  // An empty answer clears only what was mirrored for `bill`: `b` goes, `a` belongs to another
  // place, and the unsent photo is not the server's to remove.
  await ask('mirror', 'attachment', [], place('bill'));
  expect((await photos()).map((photo) => photo.id)).toEqual(['a', id]);
});
