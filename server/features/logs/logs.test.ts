/*
 * Runs a whole server and checks what its logs show the office and what they hold back. Both tests
 * share one world and its database, so notes of the first are still there in the second. Each test
 * acts through devices of different roles, then reads the logs, which come newest first.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { noteLook } from '#server/clock/jobs.ts';
import { editPerson } from '#server/people/people.ts';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

test('the logs say who did what, and keep to themselves what is in it', async () => {
  const [root, home] = [await world.deviceAs('09121110091', 'root'), await world.device('09121110092')];
  const { id } = root;
  // The name gives the notes something to show as firstName beside what root does.
  editPerson(world.server.db, id, { firstName: 'Ada' });
  const rowsOf = async (path: string) => (await root.send(path)).data.data as Record<string, unknown>[];

  await home.push('create', 'contract', 'parisa', { firstName: 'Parisa', phone: '09120001122' });
  await home.push('update', 'contract', 'parisa', { firstName: 'Pari' });
  await root.send('/official-holiday', { title: 'Yalda', holidayDate: '2026-12-21T00:00:00.000Z', year: 1405 });
  // Newest first, so the three come in the reverse order of the calls above.
  const [holiday, renamed, made] = await rowsOf('/audit-log');
  expect(holiday).toMatchObject({ action: 'create', table: 'official-holiday', firstName: 'Ada', method: 'POST' });
  expect(holiday!.data).toContain('Yalda');
  // Of an update in a household only the names of the changed fields are noted: firstName, but not
  // Pari.
  expect(renamed).toMatchObject({ action: 'update', table: 'contract', username: '09121110092', data: 'firstName' });
  expect(made).toMatchObject({ action: 'create', data: expect.stringContaining('phone') });

  const password = 'Varnu#2026';
  await root.send('/user', { firstName: 'Sara', mobile: '09121110093', roleId: 'member', password });
  // The household that comes with an account is nobody's work.
  expect((await rowsOf('/audit-log')).slice(0, 2)).toMatchObject([{ action: 'create', table: 'user' }, holiday]);
  // This device has no role in the office, so the call is refused with 403; refused calls must be
  // logged too.
  await home.send('/role', {});
  // Calls are written down once a second.
  await vi.waitFor(async () => {
    const [refused] = await rowsOf('/audit-api-log?q[requestURI]=like///role');
    expect(refused).toMatchObject({ requestURI: '/role', status: 403, responseBody: expect.any(String) });
  }, 3000);
  // Neither names, phone numbers nor the password sent above may turn up in any of the three logs.
  for (const path of ['/audit-log', '/audit-api-log', '/event-log']) {
    expect(JSON.stringify(await rowsOf(path))).not.toMatch(/Parisa|09120001122|Varnu#|eyJ/);
  }
  // The log can be narrowed down by a part of the route alone; another filter gives an empty page,
  // not an unfiltered one.
  expect(await rowsOf('/audit-api-log?q[status]=eq//403')).toEqual([]);

  // An error marks the person's job as failed, and the next look without one clears it, so the
  // count goes from 1 back to 0.
  noteLook(world.server.db, id, new Error('no such table'));
  expect(await rowsOf('/queue?q[failedAt]=nonil')).toMatchObject([{ attempts: 1, errorMessage: 'no such table' }]);
  expect((await root.send('/queue/stats')).data.failed).toBe(1);
  noteLook(world.server.db, id);
  expect((await root.send('/queue/stats')).data.failed).toBe(0);
});

test('what holds for everybody is noted wherever it lies, but no key and nothing that people wrote', async () => {
  const [root, staff] = [await world.deviceAs('09121110094', 'root'), await world.deviceAs('09121110095', 'staff')];
  await root.send('/map-provider', { name: 'Roads', tileUrlTemplate: 'https://tiles.example/{z}/{x}/{y}?key=S3CRET' });
  // The key lies two levels deep, to show that it is masked inside nested objects as well.
  const rate = { fromCurrencyId: 'A', toCurrencyId: 'B', rate: 2, fetcherConfig: { source: { apiKey: 'S3CRET' } } };
  await root.send('/admin/currency-rate', rate);
  await root.send('/admin/android-version/store-links', { myket: 'https://myket.ir/app/other' });
  await root.send('/support/saved-reply', { title: 'Thanks', content: 'Thank you' });
  // Of the office, too, but at home.
  expect((await staff.send('/app-rating', { noe: 'answered', setare: 2, nazar: 'Slow' })).status).toBe(200);
  const rows: { table: string; data: string }[] = (await root.send('/audit-log')).data.data;
  // Where a table has several rows, the Map keeps the last one put in, which is the oldest, as
  // rows come newest first.
  const noted = new Map(rows.map(({ table, data }) => [table, data]));
  expect(noted.get('map-provider')).toContain('{z}/{x}/{y}?key=…');
  expect(noted.get('currency-rate')).toContain('"apiKey":"…"');
  expect(noted.get('storePages')).toContain('myket.ir/app/other');
  expect(noted.get('savedReply')).toContain('Thank you');
  // The name of the field is noted, while its text, Slow, must not be.
  expect(noted.get('app-rating')).toContain('nazar');
  expect(JSON.stringify(rows)).not.toMatch(/S3CRET|Slow/);
  // Whole numbers and network addresses are for few.
  expect(JSON.stringify((await staff.send('/audit-log')).data)).not.toMatch(/09121110094|127\.0\.0\.1/);
});
