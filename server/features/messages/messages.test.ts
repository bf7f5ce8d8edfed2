/*
 * Starts a new server for each test and lets an office device with the root role send texts and
 * announcements through its routes. The first test follows a bulk text from the numbers given to
 * the list of results, the monitor's figures and the checks of delivery. The second sends an
 * announcement to hundreds and measures whether another call is still answered promptly. Both
 * delete the remembered answers and send again under the same operation id, because a repeated
 * call must not reach anybody twice.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startOfDay } from '#core/model/day-number.ts';
import { register } from '#server/people/people.ts';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
let office: Awaited<ReturnType<typeof world.deviceAs>>;
beforeEach(async () => {
  world = await startServer();
  office = await world.deviceAs('09120000401', 'root');
});
afterEach(() => world.app.close());

const people = 600;
/**
 * One transaction for all 600, so that preparing them stays quick. The padding gives eleven
 * digits: number 7 becomes 09350000007.
 */
const crowd = () =>
  world.server.db.transaction(() => {
    for (let number = 0; number < people; number++) {
      const mobile = `0935${String(number).padStart(7, '0')}`;
      const newcomer = { lastName: null, role: 'member', source: null, createdAt: new Date().toISOString() };
      register(world.server.db, { ...newcomer, id: `somebody-${number}`, mobile, firstName: 'Ada' });
    }
  });

test('each number gets one message, however it was written, and what is none is skipped', async () => {
  const heard: string[] = [];
  // Only this number listens. The other valid one has nobody to receive it, so its message stays
  // 'sent' further down.
  const off = world.server.network.switchOn('09120000101', ({ body }) => heard.push(body));
  // Three spellings of one number, a second number, and one that is no mobile number: 2 are queued
  // and 5 - 2 = 3 are skipped.
  const mobiles = ['۰۹۱۲۰۰۰۰۱۰۱', '09120000101', '+98 912 000 0101', '09120000102', '123'];
  const send = () => office.send('/admin/sms/bulk', { message: ' Hello ', mobiles }, { 'x-op-id': 'one' });
  expect((await send()).data).toMatchObject({ queued: 2, skipped: 3 });
  // The answer was lost, and with it the note of it.
  world.server.db.sql.run`DELETE FROM answeredCall`;
  // The operation id alone now shows that this is the same sending, so the text is still heard
  // only once.
  await send();
  expect(heard).toEqual(['Hello']);
  off();
  expect((await office.send('/admin/sms/bulk', { message: ' ', mobiles })).status).toBe(422);

  const { data: rows } = (await office.send('/sms-result')).data;
  // The list also holds texts of other kinds, such as sign-in codes.
  const bulk = rows.filter(({ kind }: { kind: string }) => kind === 'bulk');
  expect(bulk.map(({ to, status }: Record<string, string>) => [to, status]).sort()).toEqual([
    ['09120000101', 'delivered'],
    ['09120000102', 'sent'],
  ]);
  // Whoever watches over the server reads the same.
  const { smsProviders, smsDays } = (await office.send('/monitor/dependencies?days=1')).data;
  const cost = rows.reduce((sum: number, row: { cost: number }) => sum + row.cost, 0);
  expect(smsProviders).toMatchObject([{ provider: 'smsir', total: rows.length, delivered: 1, cost }]);
  expect(smsDays).toMatchObject([{ total: rows.length, failed: 0 }]);
  // Whoever reads the list could sign in with the codes.
  const code = world.server.network.lastCode('09120000401')!;
  expect(JSON.stringify(rows)).toContain('••••');
  expect(JSON.stringify(rows)).not.toContain(code);
  const waiting = bulk.find(({ status }: { status: string }) => status === 'sent');
  // At 300 days old the message lies far outside the usual 7 days, so the check below asks for 400
  // to reach it. By that age it counts as undelivered.
  const longAgo = startOfDay(Date.now(), -300).toISOString();
  world.server.db.sql.run`UPDATE textMessage SET createdAt = ${longAgo} WHERE id = ${waiting.id}`;
  await office.send(`/admin/sms-result/check/${waiting.id}`, {});
  expect((await office.send('/admin/sms-result/check-recent?days=400', {})).data).toMatchObject({ undelivered: 1 });

  expect((await office.send('/admin/sms/tanzimat', { activeDriver: 'backup' })).status).toBe(422);
  expect((await office.send('/admin/sms/tanzimat', { activeDriver: 'smsir' })).status).toBe(200);
});

test('news for hundreds holds up nobody, and reaches each of them once', async () => {
  crowd();
  const { sql } = world.server.db;
  const told = () => Number(sql.get`SELECT count(*) AS n FROM record WHERE kind = 'notification'`!.n);
  const send = () =>
    office.send('/notification/announce', { title: 'News', message: 'For all' }, { 'x-op-id': 'broadcast' });
  // The answer comes before the work is done: fewer than half of the 600 may have been told by
  // now.
  await send();
  // Others are answered meanwhile.
  expect(told()).toBeLessThan(people / 2);
  const start = performance.now();
  await office.send('/notification/unread-count');
  expect(performance.now() - start).toBeLessThan(200);
  // The crowd of 600 and the office's own account make 601.
  await vi.waitFor(() => expect(told()).toBe(people + 1), 20_000);
  sql.run`DELETE FROM answeredCall`;
  await send();
  // The mailing keeps a setting while it runs. Waiting for it to vanish makes sure the repeat has
  // finished before the count is compared; otherwise late duplicates would go unnoticed.
  await vi.waitFor(() => expect(sql.get`SELECT 1 FROM setting WHERE owner = 'mailing'`).toBeUndefined(), 20_000);
  expect(told()).toBe(people + 1);
  expect((await office.send('/notification/announce', { title: 'News', message: ' ' })).status).toBe(422);
  // A role that doesn't exist is refused instead of being taken as everybody.
  const toNobody = { title: 'News', message: 'For some', roleId: 'gone' };
  expect((await office.send('/notification/announce', toNobody)).status).toBe(404);
});
