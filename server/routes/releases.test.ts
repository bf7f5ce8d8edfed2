/*
 * Runs the release routes against a started server with two devices, one of an ordinary person and
 * one made staff. The staff device enters releases 60, 61 and 62, each with one link of another
 * kind, and the refusals are tried in between. The questions at the end depend on exactly these
 * three being stored, so the order of the steps matters.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { editPerson } from '../people/people.ts';
import { startServer } from '../testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

test('a phone is offered the newest release that is open to it', async () => {
  const [home, staff] = [await world.device('09121110061'), await world.device('09121110062')];
  // The role is set straight in the store, after the device has signed in.
  editPerson(world.server.db, (await staff.send('/profile')).data.id, { role: 'staff' });
  const latest = async (query: string) => (await home.send(`/android-version/latest?${query}`)).data;
  const release = (versionCode: number, kind: string) => ({
    ...{ version: `1.0.${versionCode}`, versionCode, isActive: true, forceUpdate: true, changeLog: ['سریع‌تر'] },
    downloadLinks: [{ kind, label: '', url: '', enabled: true }],
  });
  expect((await home.send('/admin/android-version', release(60, 'myket'))).status).toBe(403);
  const { data: first } = await staff.send('/admin/android-version', release(60, 'bazaar'));
  await staff.send('/admin/android-version', release(61, 'myket'));
  await staff.send('/admin/android-version', release(62, 'apk'));
  // Code 61 already belongs to the release before last, and another kind of link does not make it
  // free.
  expect((await staff.send('/admin/android-version', release(61, 'bazaar'))).status).toBe(409);
  // Two links of the kind `bazaar` in one release. Code 63 is still unused, so only the links can
  // be the reason for the refusal.
  const twice = {
    ...release(63, 'bazaar'),
    downloadLinks: [...release(1, 'bazaar').downloadLinks, ...first.downloadLinks],
  };
  expect((await staff.send('/admin/android-version', twice)).status).toBe(422);

  // Release 62 has the highest code, yet 61 is the one expected here.
  expect(await latest('version=1.0.54&channel=direct')).toMatchObject({ version: '1.0.61', forceUpdate: true });
  expect(await latest('version=1.0.54&channel=store')).toMatchObject({ id: first.id, links: [{ kind: 'bazaar' }] });
  expect(await latest('version=1.0.61&channel=direct')).toEqual({});
});
