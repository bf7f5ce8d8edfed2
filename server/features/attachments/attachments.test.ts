/*
 * Uploads photos to a running server and checks who can see, count and delete them. A helper
 * builds the upload form with usual values that a test overrides, and another sets up a device
 * whose household has one expense. The households share one server, so each test takes phone
 * numbers of its own. The expense has the same id in each household, which shows that a photo is
 * found by household as well as by id.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

/**
 * These same bytes are expected back from the download.
 */
const jpeg = [0xff, 0xd8, 0xff, 0xe0, 1, 2, 3];
const bill = '11111111-1111-4111-8111-111111111111';

/**
 * The given fields replace the usual ones or join them. Without an id among them, the server gives
 * the photo its own.
 */
function photoOf(fields: Readonly<Record<string, string>> = {}, bytes: ArrayLike<number> = jpeg) {
  const form = new FormData();
  const all = { objectType: 'transaction', objectColumn: 'rasid', objectId: bill, main: 'false', ...fields };
  for (const [name, value] of Object.entries(all)) form.set(name, value);
  // The declared type contradicts the content on purpose: the download must still say image/jpeg,
  // so the word of the sender is not what counts.
  form.set('file', new File([new Uint8Array(bytes)], 'photo.jpg', { type: 'text/html' }));
  return form;
}

/** A device whose household has one expense. */
async function household(mobile: string) {
  const device = await world.device(mobile);
  await device.push('create', 'transaction', bill, { mablagh: '5', transactionType: 'hazine' });
  const download = (id: string) =>
    world.app.inject({ url: `/api/v1/attachment/download/${id}`, headers: device.headers });
  // Reads the count through the sync, the way a phone learns of it, and not from the answer to the
  // upload.
  const count = async () => {
    const { data } = await device.send('/sync/pull', { entity: 'transaction' });
    return data.changes.find(({ id }: { id: string }) => id === bill).data.rasidCount;
  };
  return { ...device, download, count };
}

test('a photo is kept once, counted by its record, and out of reach with it', async () => {
  const device = await household('09121110081');
  const id = '22222222-2222-4222-8222-222222222222';
  // The answer was lost, and at the second time the server had forgotten the operation, too.
  for (const opId of ['a', 'a', 'b']) {
    // The second "a" repeats a known operation; "b" is a new operation with a photo id that is
    // already stored. All three must answer with the same id, and the count below stays at 1.
    expect((await device.send('/attachment', photoOf({ id }), { 'x-op-id': opId })).data).toEqual({ id });
  }
  expect(await device.count()).toBe(1);
  expect((await device.send(`/attachment/transaction/rasid/${bill}`)).data).toEqual([{ id, fileName: 'photo.jpg' }]);
  const { rawPayload, headers } = await device.download(id);
  expect([...rawPayload]).toEqual(jpeg);
  // Whatever else is hidden in it, no browser runs it, and none keeps it for the next person.
  expect(headers).toMatchObject({
    'content-type': 'image/jpeg',
    'x-content-type-options': 'nosniff',
    'cache-control': 'no-store',
    'content-security-policy': expect.stringContaining('sandbox'),
  });

  // The photo itself is not deleted here; losing its expense is enough to put it out of reach.
  await device.push('delete', 'transaction', bill);
  expect((await device.download(id)).statusCode).toBe(404);
});

test('nobody reaches the receipts of another household', async () => {
  const [owner, stranger] = [await household('09121110082'), await household('09121110083')];
  const { id } = (await owner.send('/attachment', photoOf())).data;
  expect((await stranger.download(id)).statusCode).toBe(404);
  // The answer is 404, the same as for the download, so it does not tell the stranger that the
  // photo exists.
  expect((await stranger.send(`/attachment/delete/${id}`, {})).status).toBe(404);
  // Both have an expense of this name, and each sees its own photos.
  expect((await stranger.send(`/attachment/transaction/rasid/${bill}`)).data).toEqual([]);
  // Nor can a stranger take the name of somebody's photo.
  expect((await stranger.send('/attachment', photoOf({ id }))).data.id).not.toBe(id);
  // Neither the refused deletion nor the stranger's own upload has touched the owner's count.
  expect(await owner.count()).toBe(1);
  expect((await owner.send(`/attachment/delete/${id}`, {})).status).toBe(200);
  expect(await owner.count()).toBe(0);
});

test('the photo of a payment finds the installment that a payment from another phone had begun', async () => {
  const device = await household('09121110087');
  const today = new Date().toISOString();
  // Two installments of 100 make up the loan of 200.
  const terms = { teadadAghsat: 2, mablahgEachAghsat: '100', tarikhAvalinSarresid: today };
  await device.push('create', 'aghsat', 'loan', { aghsatType: 'banki', mablaghKol: '200', aghsatBanki: terms });
  // The payments of 40 and 60 fill one installment of 100. The first to arrive begins it and gives
  // it its name, so "mine" is a payment within "theirs" and not an installment of its own.
  for (const [itemId, mablagh] of Object.entries({ theirs: '40', mine: '60' })) {
    await device.send('/aghsat/pardakht/loan', { itemId, mablagh, tarikhPardakht: today });
  }
  const proof = { objectType: 'aghsat_item', objectId: 'mine' };
  expect((await device.send('/attachment', photoOf(proof))).status).toBe(200);
  const { data } = await device.send('/aghsat/loan?preloads=aghsatBanki,items');
  // The photo was sent for "mine", but there is only the one item, and the photo is counted there.
  expect(data.items).toMatchObject([{ id: 'theirs', madrakCount: 1 }]);
  expect((await device.send('/attachment/aghsat_item/rasid/theirs')).data).toHaveLength(1);
});

/**
 * An SVG can carry script, and it is sent under the same name as the real photo, so only its
 * content can give it away.
 */
const svg = [...new TextEncoder().encode('<svg xmlns="http://www.w3.org/2000/svg" onload="alert(1)"/>')];
test('whatever is no photo of something of one’s own is refused', async () => {
  const device = await household('09121110086');
  // In each row one thing is wrong. The name "constructor" is found on ordinary JavaScript
  // objects, so looking a type up by its bare name would seem to succeed. The last file is 16 ×
  // 1024 × 1024 bytes long and is refused for its size.
  const refused: readonly (readonly [FormData, number])[] = [
    [photoOf({}, svg), 422],
    [photoOf({ objectId: 'gone' }), 404],
    [photoOf({ objectColumn: '../madrak' }), 404],
    [photoOf({ objectType: 'constructor' }), 404],
    [photoOf({ objectType: 'user', objectColumn: 'profile', objectId: 'somebody' }), 404],
    [photoOf({}, new Uint8Array(16 * 1024 * 1024)), 413],
  ];
  for (const [form, status] of refused) expect((await device.send('/attachment', form)).status).toBe(status);
  // None of the refused uploads has left a trace in the count.
  expect(await device.count()).toBe(0);
});

test('a new profile photo takes the place of the old one, and everybody sees it', async () => {
  const [person, friend] = [await household('09121110084'), await household('09121110085')];
  const { id: objectId } = (await person.send('/profile')).data;
  const fields = { objectType: 'user', objectColumn: 'profile', objectId, main: 'true' };
  const first = (await person.send('/attachment', photoOf(fields))).data.id;
  // The same fields once more, without an id: it is the place, the profile of this person, that
  // makes it a replacement.
  const second = (await person.send('/attachment', photoOf(fields))).data.id;
  expect((await person.send('/profile')).data.profile).toEqual({ id: second });
  // The friend belongs to another household, so a profile photo is open to more people than a
  // receipt is.
  expect((await friend.download(second)).statusCode).toBe(200);
  expect((await friend.download(first)).statusCode).toBe(404);
  // Seeing the photo does not include the right to delete it.
  expect((await friend.send(`/attachment/delete/${second}`, {})).status).toBe(404);
});
