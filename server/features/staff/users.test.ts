/*
 * Runs the office's account routes against a started server and checks who is refused, what is
 * kept and what is counted. The server and its database are shared by the tests here, and accounts
 * made in one are still there in the next. So each test signs in with mobile numbers of its own,
 * and the last one compares counts with each other instead of with fixed totals. Devices from
 * deviceAs act as somebody of a given role; world.call is used for signing in.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { startOfDay } from '#core/model/day-number.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { lastSeen } from '#server/http/calls.ts';
import { editPerson } from '#server/people/people.ts';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

/**
 * Ten characters, so it passes the rule of at least eight that a test below checks with 'abc'.
 */
const password = 'Varnu#2026';

test('nobody of the office reaches into the account of somebody who may do more', async () => {
  const [staff, root, home] = [
    await world.deviceAs('09121110071', 'staff'),
    await world.deviceAs('09121110072', 'root'),
    await world.deviceAs('09121110073', 'member'),
  ];
  // Sent in this order by the staff device. Editing or deleting root fails on the role the account
  // has, while giving out root fails on the role it would get. Deleting oneself is a 409 instead.
  // The last row succeeds, so home is staff from there on.
  const attempts: [path: string, body: object, expected: number][] = [
    [`/user/edit/${staff.id}`, { roleId: 'root' }, 403],
    [`/user/edit/${home.id}`, { roleId: 'root' }, 403],
    [`/user/edit/${root.id}`, { password }, 403],
    [`/user/edit/${root.id}`, { mobile: '09121110079' }, 403],
    [`/user/delete/${root.id}`, {}, 403],
    ['/user', { firstName: 'Boss', mobile: '09121110078', roleId: 'root', password }, 403],
    [`/user/delete/${staff.id}`, {}, 409],
    [`/user/edit/${home.id}`, { firstName: 'Sara', roleId: 'staff' }, 200],
  ];
  for (const [path, body, expected] of attempts) expect((await staff.send(path, body)).status, path).toBe(expected);

  // A code of root's would open the same door.
  const codesOf = async (device: typeof staff) =>
    (await device.send('/admin/verification-code')).data.data.map(({ receiver }: { receiver: string }) => receiver);
  // Home has become staff by now and its code is still listed: an equal role is within reach, only
  // a higher one is not.
  expect(await codesOf(staff)).toContain('09121110073');
  expect(await codesOf(staff)).not.toContain('09121110072');
  expect(await codesOf(root)).toContain('09121110072');

  // The last one who may do everything stays.
  expect((await root.send(`/user/edit/${root.id}`, { roleId: 'staff' })).status).toBe(409);
  // Both refusals come from comparing the account with the asker, not from counting how many roots
  // are left.
  expect((await root.send(`/user/delete/${root.id}`, {})).status).toBe(409);
});

test('an account that the office opens can be entered, however its number was typed', async () => {
  const root = await world.deviceAs('09121110074', 'root');
  // Spaces around the name and Persian digits are there on purpose: the account must come back
  // trimmed and with the number in Latin digits.
  const sent = { firstName: ' Omid ', mobile: '۰۹۱۲۱۱۱۰۰۵۵', roleId: 'member', password };
  expect((await root.send('/user', { ...sent, password: 'abc' })).message).toContain('at least 8');
  expect((await root.send('/user', { ...sent, mobile: '12' })).status).toBe(422);
  const { data } = await root.send('/user', sent);
  expect(data).toMatchObject({ firstName: 'Omid', mobile: '09121110055', enabled: true });
  // A missing or null password passes; only text here, such as a hash, would fail.
  expect(data).not.toHaveProperty('password', expect.any(String));
  // The number is normalized before it is looked up, so the same body now meets the account just
  // made.
  expect((await root.send('/user', sent)).status).toBe(409);
  const login = await world.call('/auth/login', { mobile: '09121110055', password });
  expect(login.data).toMatchObject({ userId: data.id, hasPassword: true });
});

test('a new password signs its person out everywhere, and brings back no role that was taken away meanwhile', async () => {
  const [root, other, home] = [
    await world.deviceAs('09121110083', 'root'),
    await world.deviceAs('09121110084', 'root'),
    await world.deviceAs('09121110085', 'staff'),
  ];
  const edit = (by: typeof root, body: object) => by.send(`/user/edit/${home.id}`, body);
  // Hashing holds up the first edit while the second can go through. Had the first read the
  // account before hashing, it would write the role 'staff' back over 'member'.
  await Promise.all([edit(root, { password }), edit(other, { roleId: 'member' })]);
  expect((await home.send('/profile')).status).toBe(401);
  const [account] = (await root.send('/user?q[mobile]=eq//09121110085')).data.data;
  expect(account.roleId).toBe('member');
});

test('who is disabled is out at once and comes in by no way, until enabled again', async () => {
  const [root, home] = [await world.deviceAs('09121110075', 'root'), await world.deviceAs('09121110076', 'member')];
  const mobile = '09121110076';
  await root.send(`/user/edit/${home.id}`, { password });
  await root.send(`/user/delete/${home.id}`, {});
  const statuses = async () => [
    (await home.send('/profile')).status,
    (await world.call('/auth/login', { mobile, password })).status,
    (await world.call('/auth/login/mobile/request', { mobile })).status,
  ];
  expect(await statuses()).toEqual([401, 403, 403]);
  const refusal = async () => (await world.call('/auth/login', { mobile, password })).message;
  expect(await refusal()).toBe('این حساب غیرفعال شده است.');
  await root.send('/admin/kifpool/tamas', { nam: 'Help', shomare: '02112345678', faal: true });
  expect(await refusal()).toContain('۰۲۱۱۲۳۴۵۶۷۸');
  await root.send(`/user/enable/${home.id}`, {});
  // Enabling lets the person sign in again but revives no session: the old device stays at 401.
  expect(await statuses()).toEqual([401, 200, 200]);
});

test('people are found by what is known of them, and counted the same way', async () => {
  const root = await world.deviceAs('09121110077', 'root');
  const { db } = world.server;
  const add = (firstName: string, mobile: string) =>
    root.send('/user', { firstName, lastName: 'Karimi', mobile, roleId: 'member', password });
  const { id } = (await add('Laleh', '09121110081')).data;
  await add('Ladan', '09121110082');
  // Written directly, because the routes take neither field from a body.
  editPerson(db, id, { source: 'friend', enabled: false });
  const found = async (query: string) =>
    (await root.send(`/user?${query}`)).data.data.map(({ firstName }: { firstName: string }) => firstName);
  const names = 'q[firstName,lastName,mobile,email]';
  const today = new Date().toISOString().slice(0, 10);
  // A text must fit within one field: 'la karimi' spans first and last name and finds nobody,
  // while '0081' fits the end of Laleh's number. Ladan comes first because the newest account
  // leads by default.
  for (const [query, expected] of [
    [`${names}=like//la karimi`, []],
    [`${names}=like//karimi`, ['Ladan', 'Laleh']],
    [`${names}=like//0081`, ['Laleh']],
    [`${names}=like//karimi&q[enabled]=eq//true`, ['Ladan']],
    ['q[manbaAshnaei]=eq//friend', ['Laleh']],
    [`${names}=like//karimi&q[createdAt]=range//2000-01-01//2001-01-01`, []],
    [`${names}=like//karimi&q[createdAt]=range//${today}//`, ['Ladan', 'Laleh']],
    [`${names}=like//karimi&neverLoggedIn=true&q[roleId]=eq//member`, ['Ladan', 'Laleh']],
  ] as const) {
    expect(await found(query), query).toEqual(expected);
  }
  const { data } = await root.send('/user/stats');
  // Every account was made during this run, so all of them count as new.
  expect(data).toMatchObject({ total: data.active + data.disabled, newLast30: data.total });
  expect(Object.values(data.byRole as Record<string, number>).reduce((sum, count) => sum + count, 0)).toBe(data.total);
  expect(data.neverLoggedIn).toBe((await root.send('/user?neverLoggedIn=true')).data.total);

  // Calls are noted a second later.
  await vi.waitFor(() => expect(lastSeen(db, root.id)).toBeTruthy(), 10_000);
  const { activeLast30 } = (await root.send('/user/stats')).data;
  // Thirty days are today and the 29 before it.
  const cameBefore = async (days: number) => {
    // Moves all visits but root's to one day, so root alone keeps the count from falling to zero.
    db.sql.run`
      UPDATE visit SET day = ${isoDateText(startOfDay(Date.now(), -days))} WHERE personId <> ${root.id}`;
    return (await root.send('/user/stats')).data.activeLast30;
  };
  expect(await cameBefore(29)).toBe(activeLast30);
  // Day 29 back is the first one counted; at 30 the others drop out and root remains.
  expect(await cameBefore(30)).toBe(1);
});
