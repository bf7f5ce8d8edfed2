/*
 * Follows announcements from writing to reading through the routes of a test server: who sees
 * them, who is told, and who may change them. A household device reads and the root colleague
 * writes and publishes. The tests share one database, so announcements and notifications of
 * earlier tests remain; later ones go by an id of their own.
 */
import { expect, test } from 'vitest';
import { newId } from '#core/model/ids.ts';
import { provideStaff } from '#server/demo/staff.ts';
import { addPerson } from '#server/people/people.ts';
import { startServer } from '#server/testing.ts';

const { server, device, deviceAs } = await startServer();
const [, rootMobile] = provideStaff(server.db);
const reader = await device('09121110001');
const root = await device(rootMobile!);

const written = { title: 'Pause', message: 'On *Thursday*', contentFormat: 'markdown' };
/**
 * Gives back the id of a draft; the fields in more replace the usual ones.
 */
const write = async (more: object = {}) =>
  (await root.send('/admin/announcement', { id: newId(), ...written, ...more })).data.id as string;
const publish = (id: string) => root.send(`/admin/announcement/publish/${id}`, {});
/**
 * Titles in the order in which they are served, so the expectations check the order too.
 */
const seen = async (who = reader) =>
  (await who.send('/announcement')).data.data.map(({ title }: { title: string }) => title);
/**
 * Counts announcement notices only, as a person may have others.
 */
const told = async (who = reader) =>
  (await who.send('/notification')).data.data.filter(({ event }: { event: string }) => event === 'system.announcement')
    .length;

// Publishing twice in a row must not tell anybody a second time.
test('households read what is published for them, and hear of it once', async () => {
  const id = await write();
  expect(await seen()).toEqual([]);
  expect((await reader.send(`/announcement/${id}`)).status).toBe(404);
  await publish(id);
  await publish(id);
  expect([await seen(), await told()]).toEqual([['Pause'], 1]);

  // Taken back, it is gone for everybody; out again, it is no news.
  await root.send(`/admin/announcement/unpublish/${id}`, {});
  expect(await seen()).toEqual([]);
  // The notice stays after the announcement was taken back, so it must carry neither its title nor
  // its text.
  const [notice] = (await reader.send('/notification')).data.data;
  expect(JSON.stringify(notice)).not.toMatch(/Pause|Thursday/);
  await publish(id);
  expect([await seen(), await told()]).toEqual([['Pause'], 1]);

  // For colleagues first, then for all: only those hear of it who had not.
  const narrow = await write({ title: 'Desk', roleId: 'root', pinned: true });
  await publish(narrow);
  // The root colleague has heard of both, the household only of the first.
  expect([await seen(), await told(), await told(root)]).toEqual([['Pause'], 1, 2]);
  await root.send(`/admin/announcement/edit/${narrow}`, { roleId: null });
  await publish(narrow);
  // Opened to all, it is news to the household, whose count rises to 2, while that of the root
  // colleague stays at 2. The pinned one stands first.
  expect([await seen(), await told(), await told(root)]).toEqual([['Desk', 'Pause'], 2, 2]);
});

test('nothing faulty goes out, by whichever door', async () => {
  const yesterday = new Date(Date.now() - 86_400_000).toISOString();
  // One fault each: a blank message, an end that has passed, and a link with a misspelt scheme.
  const faulty = [{ message: ' ' }, { expiresAt: yesterday }, { message: '[x](htps://a.ir)' }];
  // Drafts may be faulty: writing them succeeds, and only publishing refuses.
  for (const fault of faulty) expect((await publish(await write(fault))).status).toBe(422);
  const id = await write();
  // Who writes cannot publish by writing.
  await root.send(`/admin/announcement/edit/${id}`, { status: 'published' });
  // The status sent with the edit has put nothing out, so the reader still finds nothing.
  expect((await reader.send(`/announcement/${id}`)).status).toBe(404);
  await publish(id);
  // Now that it is out, an edit has to meet the same rules as publishing.
  expect((await root.send(`/admin/announcement/edit/${id}`, { message: '[x](htps://a.ir)' })).status).toBe(422);
  // A date that has passed ends one that is out.
  expect((await root.send(`/admin/announcement/edit/${id}`, { expiresAt: yesterday })).status).toBe(200);
  expect((await reader.send(`/announcement/${id}`)).status).toBe(404);
  // There is no announcement x, yet the answer is 403 and not 404: a household learns nothing
  // about what exists.
  expect((await reader.send('/admin/announcement/publish/x', {})).status).toBe(403);
});

test('what is out changes only by somebody who may publish, and knows it', async () => {
  const { data: role } = await root.send('/role', { name: 'Writer', code: 'writer', roleType: 'admin' });
  // Publishing is left out on purpose of the test: this colleague may edit and delete, but not put
  // anything out.
  const permissions = ['menu', 'list', 'update', 'delete'].map((deed) => `announcement_${deed}`);
  await root.send(`/role/edit/${role.id}`, { permissions });
  const writer = await deviceAs('09121110002', role.id);
  const id = await write({ title: 'Held' });
  // Still a draft, so the right to edit is enough. The same edit is refused below once it is out.
  expect((await writer.send(`/admin/announcement/edit/${id}`, { message: 'On Friday' })).status).toBe(200);
  await publish(id);
  expect((await writer.send(`/admin/announcement/edit/${id}`, { message: 'Never' })).status).toBe(403);
  // Deleting would take it away from its readers, so the permission to delete does not suffice
  // either.
  expect((await writer.send(`/admin/announcement/delete/${id}`, {})).status).toBe(403);
  // Saved by an editor that was opened before.
  expect((await root.send(`/admin/announcement/edit/${id}`, { message: 'On', status: 'draft' })).status).toBe(409);
  // The text from before publishing shows that none of the refused edits left a trace.
  expect((await reader.send(`/announcement/${id}`)).data.message).toBe('On Friday');
});

test('what is taken back while many are being told reaches nobody else', async () => {
  const { db } = server;
  // A hundred more people, so that telling them all is still under way when the announcement is
  // taken back.
  db.transaction(() => {
    for (let number = 100; number < 200; number++) addPerson(db, `09121119${number}`);
  });
  const id = await write({ title: 'Mistake' });
  await publish(id);
  await root.send(`/admin/announcement/unpublish/${id}`, {});
  // Counts straight in the database, over all people, the notifications that mention this id.
  const told = () =>
    Number(
      db.sql.get`SELECT count(*) AS count FROM record WHERE kind = 'notification' AND doc LIKE ${`%${id}%`}`!.count,
    );
  const before = told();
  // Time enough for any telling that was still going on to show up in the second count.
  await new Promise((resolve) => setTimeout(resolve, 300));
  // Fewer than 100 proves that the telling was cut short; had everybody been told already, an
  // unchanged count would prove nothing.
  expect([before < 100, told()]).toEqual([true, before]);
});
