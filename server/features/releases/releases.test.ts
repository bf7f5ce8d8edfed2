/*
 * Drives releases of the app through a real server: which one a phone is offered, which are
 * refused, where store buttons lead, and how an installation file goes up in parts and comes down
 * whole. Each test gets its own folder and server, so version codes can be used again. Releases
 * are made and switched on by publish, while begin, sendPart and installed carry one random file
 * through an upload and back.
 */
import { randomBytes } from 'node:crypto';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { startServer } from '#server/testing.ts';
import { partSize } from './release-files.ts';

/**
 * The helpers read these at the moment of a call, because the restart test puts a new server and
 * device in their place.
 */
let world: Awaited<ReturnType<typeof startServer>>;
let staff: Awaited<ReturnType<typeof world.deviceAs>>;
let folder: string;
beforeEach(async () => {
  // The server keeps its data in this folder, so starting a second one on it finds what the first
  // one stored.
  folder = await mkdtemp(join(tmpdir(), 'varnu-'));
  world = await startServer(folder);
  staff = await world.deviceAs('09121110062', 'staff');
});
afterEach(async () => {
  // Closed first, so the folder isn't removed under a running server.
  await world.app.close();
  await rm(folder, { recursive: true });
});

/**
 * What is given in more is spread last and replaces the defaults, which lets a test spoil a single
 * field.
 */
const release = (versionCode: number, kind: string, more: object = {}) => ({
  version: `1.0.${versionCode}`,
  versionCode,
  changeLog: ['سریع‌تر'],
  downloadLinks: [{ kind, label: '', url: '', enabled: true }],
  ...more,
});

/**
 * A new release starts switched off, so offering it takes a second call. The returned data is from
 * before that and still says isActive false.
 */
async function publish(versionCode: number, kind: string) {
  const { data } = await staff.send('/admin/android-version', release(versionCode, kind));
  expect(data.isActive).toBe(false);
  await staff.send(`/admin/android-version/toggle-active/${data.id}`, { isActive: true });
  return data;
}

test('a phone is offered the newest release that is open to it', async () => {
  const home = await world.device('09121110061');
  const latest = async (query: string) => (await home.send(`/android-version/latest?${query}`)).data;
  const first = await publish(60, 'bazaar');
  const second = await publish(61, 'myket');
  // The newest, but its only way in is the installation file and none was uploaded. So 61 is
  // offered to direct phones, and the store channel gets 60.
  await publish(62, 'apk');
  await staff.send(`/admin/android-version/toggle-force-update/${second.id}`, {});
  expect(await latest('version=1.0.54&channel=direct')).toMatchObject({ version: '1.0.61', forceUpdate: true });
  expect(await latest('version=1.0.54&channel=store')).toMatchObject({ id: first.id, links: [{ kind: 'bazaar' }] });
  // A phone that already has the newest release open to it gets an empty answer.
  expect(await latest('version=1.0.61&channel=direct')).toEqual({});
  // latestVersion counts 62 though no phone is offered it, while storeVersion and directVersion
  // follow what the two channels get.
  expect((await staff.send('/admin/android-version/stats')).data).toMatchObject({
    total: 3,
    active: 3,
    force: 1,
    latestVersion: '1.0.62',
    storeVersion: '1.0.60',
    directVersion: '1.0.61',
    directForce: true,
  });

  // Two colleagues switch it off.
  const off = () => staff.send(`/admin/android-version/toggle-active/${second.id}`, { isActive: false });
  // Both say false outright instead of asking for a flip, so the second can't switch it on again.
  // Phones then fall back to 60.
  await Promise.all([off(), off()]);
  expect(await latest('version=1.0.54&channel=direct')).toMatchObject({ version: '1.0.60' });
});

test.each([
  ['a version code in use', release(60, 'myket')],
  ['two ways into one store', release(61, '', { downloadLinks: Array(2).fill(release(1, 'bazaar').downloadLinks[0]) })],
  ['a version in four parts', release(61, 'bazaar', { version: '1.0.61.0' })],
  ['nothing that is new', release(61, 'bazaar', { changeLog: [' '] })],
])('%s is refused', async (_, sent) => {
  // Takes version code 60, which the first case then collides with. The other cases use 61, so
  // they are refused for their own reason.
  await staff.send('/admin/android-version', release(60, 'bazaar'));
  expect((await staff.send('/admin/android-version', sent)).status).toBe(422);
});

test('a store button opens the address of the office, which lies in that store', async () => {
  await publish(60, 'bazaar');
  const links = '/admin/android-version/store-links';
  const shown = async () => (await staff.send('/android-version/latest?version=1&channel=store')).data.links[0].url;
  const usual = await shown();
  // Three near misses: the store's name at the front of another host, the right host without
  // https, and a host that ends in the same letters with no dot before them. A real subdomain is
  // accepted below.
  for (const url of [
    'https://cafebazaar.ir.evil.example/app',
    'http://cafebazaar.ir/app',
    'https://notcafebazaar.ir/a',
  ]) {
    expect((await staff.send(links, { bazaar: url })).status, url).toBe(422);
  }
  const { data } = await staff.send(links, { bazaar: 'https://web.cafebazaar.ir/app/varnu' });
  expect(data.stores[0]).toMatchObject({ isCustom: true, defaultUrl: usual });
  expect(await shown()).toBe('https://web.cafebazaar.ir/app/varnu');
  // The form was opened while the usual address still held. Another one has been saved since, so
  // the answer is 409 with the present address, and nothing is overwritten.
  const late = { bazaar: 'https://cafebazaar.ir/app/late', before: { bazaar: usual } };
  expect(await staff.send(links, late)).toMatchObject({ status: 409, present: { bazaar: await shown() } });
  await staff.send(links, { bazaar: '' });
  expect(await shown()).toBe(usual);
});

/**
 * Two full parts and one byte make three parts, the last as short as can be. Random bytes make
 * parts in the wrong order show up in the comparison. The mark is written over the start because
 * part 1 is refused without it.
 */
const file = randomBytes(2 * partSize + 1);
file.write('PK');

async function begin(releaseId: string) {
  const target = { objectId: releaseId, objectType: 'android_version', objectColumn: 'apk_attachment' };
  const about = { fileName: 'a.apk', fileType: '', fileSize: file.length, main: true };
  return (await staff.send('/attachment/upload-session/start', { ...target, ...about })).data;
}

/**
 * By default cuts out the bytes that belong to the number. For part 3 subarray stops at the end of
 * the file and gives 1 byte.
 */
async function sendPart(
  session: string,
  number: number,
  bytes = file.subarray((number - 1) * partSize, number * partSize),
) {
  const headers = { ...staff.headers, 'content-type': 'application/octet-stream' };
  const url = `/api/v1/attachment/upload-session/${session}/chunk/${number}`;
  return (await world.app.inject({ method: 'POST', url, headers, payload: bytes })).statusCode;
}

/**
 * True or false tells whether the bytes are the same, and a number is the status of a failed
 * download. No headers are sent, as downloading needs no sign-in.
 */
const installed = async (of: string) => {
  const { statusCode, rawPayload } = await world.app.inject(`/api/v1/android-version/${of}/apk`);
  return statusCode === 200 ? file.equals(rawPayload) : statusCode;
};

test('an upload survives a restart and parts that come twice, and its bytes come out the same', async () => {
  const { id: releaseId } = await publish(60, 'apk');
  const { id, totalChunks } = await begin(releaseId);
  expect(totalChunks).toBe(3);
  // The last part goes first and then again, since neither order nor repetition may matter.
  expect(await sendPart(id, 3)).toBe(200);
  expect(await sendPart(id, 3)).toBe(200);
  // 100 bytes where part 1 must have 1,048,576. Had they been kept, the right bytes could not take
  // their place later.
  expect(await sendPart(id, 1, file.subarray(0, 100))).toBe(422);
  expect((await staff.send(`/attachment/upload-session/${id}/complete`, {})).status).toBe(409);
  expect(await installed('latest')).toBe(404);

  await world.app.close();
  world = await startServer(folder);
  staff = await world.deviceAs('09121110062', 'staff');
  // Only part 3 outlived the restart, hence the single byte.
  expect((await staff.send(`/attachment/upload-session/${id}`)).data).toMatchObject({
    uploadedBytes: 1,
    missingChunks: [1, 2],
    completedAttachmentId: null,
  });
  await Promise.all([sendPart(id, 1), sendPart(id, 2)]);
  // The first answer was lost.
  for (const _ of [1, 2])
    expect((await staff.send(`/attachment/upload-session/${id}/complete`, {})).data).toEqual({ id });
  expect([await installed('latest'), await installed(releaseId)]).toEqual([true, true]);
});

test('the file that was chosen last counts, and it goes with its release', async () => {
  const { id: releaseId } = await publish(60, 'apk');
  // One after the other, so that it is certain which began last. The second start removes the
  // first upload, and its part gets 404.
  const [wrong, right] = [await begin(releaseId), await begin(releaseId)];
  expect(await sendPart(wrong.id, 1)).toBe(404);
  for (const number of [1, 2, 3]) await sendPart(right.id, number);
  await staff.send(`/attachment/upload-session/${right.id}/complete`, {});
  // An edit that began before leaves the file where it is.
  await staff.send(`/admin/android-version/edit/${releaseId}`, { description: 'x', apkAttachmentId: null });
  expect(await installed(releaseId)).toBe(true);

  await staff.send(`/admin/android-version/delete/${releaseId}`, {});
  expect(await installed(releaseId)).toBe(404);
  // Counted in the table itself, because the 404 above would look the same if the bytes had been
  // left behind.
  expect(world.server.db.sql.get`SELECT count(*) AS count FROM releaseFilePart`).toEqual({ count: 0 });
});
