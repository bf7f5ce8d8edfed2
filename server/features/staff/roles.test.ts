/*
 * Tries the rules for roles through requests of devices signed in as root, staff or member,
 * reaching into the database where no request would do. All tests share one server, so the roles
 * and people of one are still there for the next. That is why the count of roles in the first test
 * holds only while it runs first, and why the tests that cut down the member role give its
 * permissions back at the end.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { Permission } from '#core/model/records/permission.ts';
import { editPerson, register } from '#server/people/people.ts';
import { everyPermission, indispensable, systemRoles, usable } from '#server/people/permissions.ts';
import { provideRoles } from '#server/people/roles.ts';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

test('nobody of the office gives away more than they have, and what root gives counts at once', async () => {
  const [staff, other, root] = [
    await world.deviceAs('09121110051', 'staff'),
    await world.deviceAs('09121110052', 'member'),
    await world.deviceAs('09121110053', 'root'),
  ];
  const { permissions } = (await staff.send('/profile')).data;
  const purge = 'monitor_purge_logs';
  const status = async (path: string, body: object, who = staff) => (await who.send(path, body)).status;
  // Root makes a role with a right that staff lack and marks it as a system role, so that staff
  // can be seen failing to weaken it.
  const auditor = {
    id: 'auditor',
    name: 'Auditor',
    code: 'auditor',
    roleType: 'admin',
    isSystem: true,
    permissions: [purge],
  };
  await root.send('/role', auditor);
  // All are sent by staff, in this order. 403 stands for going beyond their own rights, 409 for
  // something that the role itself has to keep, 422 for an unusable name. The last one passes
  // because it keeps the right that staff lack and adds only one that they have.
  const attempts: [path: string, body: object, expected: number][] = [
    ['/role', { name: 'Boss', code: 'boss', roleType: 'root' }, 403],
    ['/role', { name: 'Boss', code: 'boss', roleType: 'admin', permissions: [purge] }, 403],
    ['/role/edit/staff', { roleType: 'root' }, 403],
    ['/role/edit/staff', { permissions: [...permissions, purge] }, 403],
    ['/role/edit/root', { name: 'Mine' }, 403],
    ['/role/delete/staff', {}, 409],
    ['/role/edit/member', { enabled: false }, 409],
    ['/role/edit/member', { permissions: ['transaction_list', 'user_list'] }, 409],
    ['/role/edit/member', { permissions: [] }, 409],
    ['/role/edit/staff', { name: ' ' }, 422],
    ['/role/edit/staff', { name: 'Helpers' }, 200],
    ['/role/edit/auditor', { permissions: [] }, 403],
    ['/role/edit/auditor', { enabled: false }, 403],
    ['/role/edit/auditor', { isSystem: false }, 403],
    ['/role/delete/auditor', {}, 403],
    ['/role/edit/auditor', { permissions: [purge, 'role_list'] }, 200],
  ];
  // One after the other, since an edit that succeeds changes the role for the next. The path is
  // given as the message, to show which attempt failed.
  for (const [path, body, expected] of attempts) expect(await status(path, body), path).toBe(expected);
  expect(await status('/role', { name: 'Reviewer', code: 'r' }, other)).toBe(403);

  const reviewer = { name: 'Reviewer', code: 'reviewer', roleType: 'admin', permissions: ['role_list'] };
  const { id: role } = (await root.send('/role', reviewer)).data;
  // Changes the role directly in the database while the device stays signed in, so the next
  // requests show whether it counts at once.
  editPerson(world.server.db, other.id, { role });
  // Root, staff and member, with the auditor and the reviewer made above; the refused ones left
  // nothing behind.
  expect((await other.send('/role')).data.total).toBe(5);
  // A colleague has a household, too.
  expect((await other.send('/plan/month/progress')).status).toBe(200);
  // Not even root may delete a role while somebody holds it.
  expect(await status(`/role/delete/${role}`, {}, root)).toBe(409);
  // The list replaces the old one, so role_list is gone and the next request fails without a new
  // sign-in.
  await root.send(`/role/edit/${role}`, { permissions: ['role_create'] });
  expect((await other.send('/role')).status).toBe(403);
  // Whose role is switched off has a household all the same.
  await root.send(`/role/edit/${role}`, { enabled: false });
  // With their role switched off, the person counts as a plain user and can still write to their
  // own household, as the push below shows.
  expect((await other.send('/profile')).data).toMatchObject({ roleType: 'user' });
  expect(await other.push('create', 'contract', 'parisa', { firstName: 'Parisa' })).toMatchObject({
    status: 'applied',
  });
});

test('who may not open a page changes nothing of it by token, and all that counts before counts with it', async () => {
  const [root, clerk] = [await world.deviceAs('09121110058', 'root'), await world.deviceAs('09121110059', 'member')];
  // Holds the right to create holidays, but not the menu right of that page.
  const changes = ['official_holiday_create', 'monitor_purge_logs', 'currency_list'];
  const role = { name: 'Clerk', code: 'clerk', roleType: 'admin', permissions: changes };
  const { id } = (await root.send('/role', role)).data;
  editPerson(world.server.db, clerk.id, { role: id });
  const holiday = { title: 'Yalda', holidayDate: '2026-12-21T00:00:00.000Z', year: 1405 };
  // Refused although the role names this very right: without the menu right it does not count.
  expect((await clerk.send('/official-holiday', holiday)).status).toBe(403);
  // The rest of the role does apply, so the refusal above comes from the missing menu right alone.
  expect((await clerk.send('/profile')).data.permissions).toContain('currency_list');
  await root.send(`/role/edit/${id}`, { permissions: [...changes, 'official_holiday_menu'] });
  expect((await clerk.send('/official-holiday', holiday)).status).toBe(200);
  // Nothing drops out of the roles that come with the program, so each of their rights has what it
  // depends on.
  for (const { permissions } of systemRoles) expect(usable(permissions)).toEqual(permissions);
});

test('whoever puts a role together finds all that can be allowed, once and in words', async () => {
  const staff = await world.deviceAs('09121110055', 'staff');
  const { permissions } = (await staff.send('/basic-info?items=permissions')).data;
  const groups: Permission[] = permissions.map(Permission.read);
  const codes = groups.flatMap(({ children }) => children.map(({ code }) => code));
  // Both lists are sorted in full and not made into sets, so a right listed twice fails as surely
  // as a missing one.
  expect(codes.toSorted()).toEqual(everyPermission.toSorted());
  for (const { name, children } of groups) {
    expect(children, name).not.toEqual([]);
    // Two rights with the same name in one group would fall together in the set and make it
    // smaller.
    expect(new Set(children.map((child) => child.name)).size, name).toBe(children.length);
  }
});

test('the roles that the office changed stay so, and learn only what a new version brings', async () => {
  const { db } = world.server;
  const root = await world.deviceAs('09121110054', 'root');
  const codes = async () => (await root.send('/role?q[code]=eq//member')).data.data[0].permissions as string[];
  const before = await codes();
  await root.send('/role/edit/member', { permissions: before.filter((code) => code !== 'support_create') });
  // Runs provideRoles again over a database that already has its roles.
  const shipped = () => db.transaction(() => provideRoles(db));
  shipped();
  // What the office took away does not come back, because the setting lists it as already known.
  expect(await codes()).not.toContain('support_create');
  // As if the last version had not known it.
  db.sql.run`UPDATE setting SET value = replace(value, '"padash_vaziat",', '') WHERE name = 'permissions'`;
  // Cuts the role down as far as it may go, so that anything provideRoles adds stands out.
  await root.send('/role/edit/member', { permissions: indispensable });
  shipped();
  // Only the right that was struck from the setting is added. The others that the office removed
  // were known before and stay away.
  expect(await codes()).toEqual([...indispensable, 'padash_vaziat']);
  await root.send('/role/edit/member', { permissions: before });
});

test('what takes something from many is done only by whoever is sure of it, and can be given back', async () => {
  const { db } = world.server;
  const [root, staff] = [await world.deviceAs('09121110056', 'root'), await world.deviceAs('09121110057', 'staff')];
  const newcomer = { lastName: null, role: 'member', source: null, createdAt: new Date().toISOString() };
  // Thirty people, numbered 10 to 39; two digits keep each mobile number at its full length.
  for (let number = 10; number < 40; number++) {
    register(db, { ...newcomer, id: `many-${number}`, mobile: `091211100${number}`, firstName: 'Ada' });
  }
  const { permissions } = (await root.send('/role?q[code]=eq//member')).data.data[0];
  const less = { permissions: permissions.filter((code: string) => !code.startsWith('dong')) };
  const asked = await staff.send('/role/edit/member', less);
  // The thirty and a few other members of this server are counted, hence a number in the thirties.
  // Nothing has changed yet: the 428 only asks.
  expect(asked).toMatchObject({ status: 428, message: expect.stringMatching(/3\d people/) });
  expect((await staff.send('/role/edit/member', less, { 'x-sure': 'yes' })).status).toBe(200);
  // Giving rights back takes nothing from anybody, so it passes without the header.
  expect((await staff.send('/role/edit/member', { permissions })).status).toBe(200);
});
