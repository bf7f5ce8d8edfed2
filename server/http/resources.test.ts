/*
 * Runs the reminder and notification routes against one started server, which both tests share and
 * which is closed after the last. Each test signs in with mobile numbers of its own, so the totals
 * it expects are not changed by the other. Within a test the steps build on each other: later
 * requests use the id from an earlier answer.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { notify } from '../notifications.ts';
import { startServer } from '../testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

test('a reminder is made once, however often its request arrives, and belongs to its person', async () => {
  const [device, stranger] = [await world.device('09121110041'), await world.device('09121110042')];
  const reminder = {
    title: 'Water the plants',
    type: 'custom',
    payload: '',
    at: '2026-05-01T08:00:00.000Z',
    active: true,
  };
  const create = () => device.send('/reminder/custom', reminder, { 'x-op-id': 'op-1' });
  const { data: created } = await create();
  expect((await create()).data).toEqual(created);
  // As if the server had died before it could note its answer.
  world.server.db.sql.run`DELETE FROM answeredCall`;
  // The route runs again here, but the body has no id, so the record is saved under op-1 as
  // before. It is written over, and the total below stays 1.
  expect((await create()).data.id).toBe(created.id);
  expect((await device.send('/reminder/custom')).data).toMatchObject({ data: [reminder], total: 1 });
  const odd = `sort=${encodeURIComponent('-\\"')}&limit=99999999999999999999&page=-1`;
  expect((await device.send(`/reminder/custom?${odd}`)).data).toMatchObject({ data: [reminder] });

  // Records are looked up under the sender's own id, so somebody else's looks like a missing one:
  // 404.
  expect((await stranger.send(`/reminder/custom/edit/${created.id}`, { title: 'Mine' })).status).toBe(404);
  expect((await device.send(`/reminder/custom/edit/${created.id}`, { title: 12 })).status).toBe(422);
  // A null clears its field, while one that is not sent, here active, stays as it was.
  const edited = await device.send(`/reminder/custom/edit/${created.id}`, { title: 'Plants', at: null });
  expect(edited.data).toMatchObject({ title: 'Plants', active: true });
  expect(edited.data).not.toHaveProperty('at');
  expect((await device.send(`/reminder/custom/delete/${created.id}`, {})).status).toBe(200);
  expect((await device.send(`/reminder/custom/delete/${created.id}`, {})).status).toBe(404);
});

test('news is counted until it is read', async () => {
  const device = await world.device('09121110043');
  const { id } = (await device.send('/profile')).data;
  for (const title of ['One', 'Two']) notify(world.server, id, { event: 'aghsat.due', title, message: '' });
  const count = async () => (await device.send('/notification/unread-count')).data.count;
  const list = (await device.send('/notification?page=1&limit=1')).data;
  expect(list).toMatchObject({ data: [{ title: 'Two', event: 'aghsat.due' }], total: 2, lastPage: 2 });
  // The newest comes first, so this reads 'Two' and leaves 'One' as the single unread one.
  await device.send(`/notification/read/${list.data[0].id}`, {});
  expect(await count()).toBe(1);
  await device.send('/notification/read-all', {});
  expect(await count()).toBe(0);
  await device.send(`/notification/delete/${list.data[0].id}`, {});
  expect((await device.send('/notification')).data.total).toBe(1);
});
