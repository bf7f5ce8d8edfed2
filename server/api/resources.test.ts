/*
 * Drives the record routes over requests to one running server: personal reminders, a holiday list
 * kept by staff, and notifications. The tests share that server and its database, so each signs in
 * with mobile numbers of its own to keep personal lists apart. What a request cannot bring about,
 * such as a role or a lost answer, is done directly on the server.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { tomanCurrencyId } from '#core/model/money.ts';
import { editPerson } from '#server/people/people.ts';
import { startServer } from '#server/testing.ts';
import { notify } from './notifications.ts';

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
  // The operation's id becomes the record's id, as the body names none; that is how a repeat finds
  // what the first call made.
  const create = () => device.send('/reminder/custom', reminder, { 'x-op-id': 'op-1' });
  const { data: created } = await create();
  expect((await create()).data).toEqual(created);
  // As if the server had died before it could note its answer.
  world.server.db.sql.run`DELETE FROM answeredCall`;
  expect((await create()).data.id).toBe(created.id);
  expect((await device.send('/reminder/custom')).data).toMatchObject({ data: [reminder], total: 1 });
  // A sort with a backslash and a quote, a limit of twenty digits and a negative page must still
  // give the list.
  const odd = `sort=${encodeURIComponent('-\\"')}&limit=99999999999999999999&page=-1`;
  expect((await device.send(`/reminder/custom?${odd}`)).data).toMatchObject({ data: [reminder] });

  // 404 and not 403: the record is looked up among the stranger's own.
  expect((await stranger.send(`/reminder/custom/edit/${created.id}`, { title: 'Mine' })).status).toBe(404);
  expect((await device.send(`/reminder/custom/edit/${created.id}`, { title: 12 })).status).toBe(422);
  // Null takes a field away, while `active`, which is not sent, stays as it was.
  const edited = await device.send(`/reminder/custom/edit/${created.id}`, { title: 'Plants', at: null });
  expect(edited.data).toMatchObject({ title: 'Plants', active: true });
  expect(edited.data).not.toHaveProperty('at');
  expect((await device.send(`/reminder/custom/delete/${created.id}`, {})).status).toBe(200);
  expect((await device.send(`/reminder/custom/delete/${created.id}`, {})).status).toBe(404);
});

test('lists for everybody are kept by whoever has the right, and can be filtered', async () => {
  const [home, staff] = [await world.device('09121110044'), await world.device('09121110045')];
  editPerson(world.server.db, (await staff.send('/profile')).data.id, { role: 'staff' });
  // Both days share the year 1500, by which the queries below pick them out.
  const day = { title: 'نوروز', holidayDate: '2026-03-21T00:00:00.000Z', year: 1500 };
  // This title has the Arabic yeh and the search below the Persian one; they have to match all the
  // same.
  const later = { title: 'روز طبيعت', holidayDate: '2026-04-02T00:00:00.000Z', year: 1500 };
  const { data: first } = await staff.send('/official-holiday', day);
  for (const [path, body] of [
    ['', undefined],
    ['', later],
    [`/edit/${first.id}`, later],
    [`/delete/${first.id}`, {}],
  ] as const) {
    expect((await home.send(`/official-holiday${path}`, body)).status).toBe(403);
  }
  const second = (await staff.send('/official-holiday', later)).data.id;
  // Who may add must not replace what is there.
  expect((await staff.send('/official-holiday', { ...day, id: second })).data.title).toBe(later.title);
  const idsWith = async (query: string) =>
    (await staff.send(`/official-holiday?q[year]=eq//1500&${query}`)).data.data.map(({ id }: { id: string }) => id);
  // The range starts on 22 March and has no end, so it leaves out 21 March and keeps 2 April. An
  // unknown operator finds nothing.
  for (const [query, ids] of [
    ['sort=-holidayDate', [second, first.id]],
    ['q[title]=like//طبیعت', [second]],
    ['q[title,year]=like//نوروز 1500', [first.id]],
    ['q[holidayDate]=range//2026-03-22//', [second]],
    ['q[title]=in//نوروز,یلدا', [first.id]],
    ['q[note]=nonil', []],
    ["q[title]=none//x' OR 1", []],
  ] as const) {
    expect(await idsWith(query), query).toEqual(ids);
  }
  // The right and the record are checked earlier, with 403 and 404, so 409 means that the deletion
  // itself was refused.
  expect((await staff.send(`/currency/delete/${tomanCurrencyId}`, {})).status).toBe(409);
});

test('news is counted until it is read', async () => {
  const device = await world.device('09121110043');
  const { id } = (await device.send('/profile')).data;
  for (const title of ['One', 'Two']) notify(world.server, id, { event: 'aghsat.due', title, message: '' });
  const count = async () => (await device.send('/notification/unread-count')).data.count;
  const list = (await device.send('/notification?page=1&limit=1')).data;
  // The newest comes first: with one to a page, two notifications make two pages, and "Two" is on
  // the first.
  expect(list).toMatchObject({ data: [{ title: 'Two', event: 'aghsat.due' }], total: 2, lastPage: 2 });
  await device.send(`/notification/read/${list.data[0].id}`, {});
  expect(await count()).toBe(1);
  await device.send('/notification/read-all', {});
  expect(await count()).toBe(0);
  await device.send(`/notification/delete/${list.data[0].id}`, {});
  // Reading leaves a notification in the list; only the deleted one is gone, so one of two
  // remains.
  expect((await device.send('/notification')).data.total).toBe(1);
});
