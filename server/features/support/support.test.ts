/*
 * Drives the support and chat routes of a started server through three devices: an owner who opens
 * tickets, a stranger, and a helper who answers for the team. The server and its database are
 * shared by the tests, so each test opens a ticket of its own and finds it by id among those left
 * by earlier ones. Together they follow a ticket from being sent twice, through who may read it
 * before and after a claim, to unread counts, reopening and paging.
 */
import { expect, test } from 'vitest';
import { newId } from '#core/model/ids.ts';
import { hireHelper } from '#server/demo/staff.ts';
import { startServer } from '#server/testing.ts';

const { server, device, app } = await startServer();
// Comes before the helper's device is made, as the tests need that person to have the rights of
// the team.
server.db.transaction(() => hireHelper(server.db));
const owner = await device('09121110001');
const stranger = await device('09121110002');
const helper = await device('09120000002');

const opened = { category: 'bug', subject: 'Two receipts', content: 'It stands twice.' };
/**
 * What is given in more wins over the standard fields, which is how a test sets its own id or
 * attachments.
 */
const open = async (more: object = {}) =>
  (await owner.send('/support/ticket', { ...opened, ...more })).data.id as string;
/**
 * Gives back the whole answer, so that a test can look at the status of a refusal as well as at
 * the data.
 */
const say = (who: typeof owner, conversationId: string, content: string, more: object = {}) =>
  who.send('/chat/message', { conversationId, type: 'text', content, ...more });
const textsOf = async (who: typeof owner, id: string) =>
  (await who.send(`/chat/messages/${id}`)).data.map(({ content }: { content: string }) => content);

test('what is sent again after a lost answer stands once, for tickets and messages', async () => {
  const id = newId();
  // The two calls are awaited one after the other, so the second is a true repeat of a ticket that
  // already exists.
  expect([await open({ id }), await open({ id })]).toEqual([id, id]);
  const message = { id: newId() };
  await say(owner, id, 'And again.', message);
  expect((await say(owner, id, 'And again.', message)).data.id).toBe(message.id);
  // A repeat that was stored again would make three texts here. The newest comes first.
  expect(await textsOf(owner, id)).toEqual(['And again.', 'It stands twice.']);
  // Nobody takes over what another person sent, by guessing its name.
  expect((await say(stranger, id, 'Mine', message)).status).toBe(404);
});

test('only those who take part read a conversation and its files', async () => {
  const form = new FormData();
  // The character U+202E makes what follows it appear from right to left, which can hide the true
  // ending of a name.
  const script = new File(['<script>alert(1)</script>'], 'fdp\u202elmth.page.html', { type: 'text/html' });
  form.append('file', script);
  const { data: file } = await owner.send('/chat/attachment', form);
  // Nothing turns a name around, so that it would end otherwise for the eye.
  expect(file.fileName).toBe('fdplmth.page.html');
  // Whoever writes still sees what they brought; nobody else does.
  const draftSeen = async (who: typeof owner) =>
    (await app.inject({ url: `/api/v1/chat/attachment/${file.storageKey}`, headers: who.headers })).statusCode;
  // At this point the file is uploaded but belongs to no message yet.
  expect([await draftSeen(owner), await draftSeen(stranger)]).toEqual([200, 404]);
  const id = await open({ attachments: [file] });
  const [{ attachments }] = (await owner.send(`/chat/messages/${id}`)).data;
  // Once sent, the file is asked for by the id of the attachment, no longer by its storage key.
  const paths = [`/chat/messages/${id}`, `/chat/attachment/${attachments[0].id}`];
  const statuses = (who: typeof owner) =>
    Promise.all(
      paths.map(async (path) => (await app.inject({ url: `/api/v1${path}`, headers: who.headers })).statusCode),
    );
  expect(await statuses(owner)).toEqual([200, 200]);
  expect(await statuses(stranger)).toEqual([404, 404]);
  // The helper may see the inbox but has not joined this conversation, so the right alone opens
  // neither path.
  expect(await statuses(helper)).toEqual([404, 404]);
  expect((await stranger.send(`/chat/conversation/${id}`)).status).toBe(404);
  // The support team sees what it is about, and nothing that was said.
  const seen = (await helper.send(`/chat/conversation/${id}`)).data;
  expect(seen).toMatchObject({ isMember: false, ticket: { subject: 'Two receipts' } });
  // The whole answer is searched as text, so the words would be noticed in whatever field they
  // turned up.
  expect(JSON.stringify(seen)).not.toContain('stands twice');
  // The claim makes the helper a member, and the same two paths that gave 404 now open.
  await helper.send(`/support/ticket/claim/${id}`, {});
  expect(await statuses(helper)).toEqual([200, 200]);
  // A page that somebody sent is handed out as data.
  const { headers } = await app.inject({ url: `/api/v1${paths[1]}`, headers: helper.headers });
  // The file came as text/html. The general type together with nosniff keeps a browser from
  // showing it as a page.
  expect(headers).toMatchObject({
    'content-type': 'application/octet-stream',
    'content-disposition': 'attachment',
    'x-content-type-options': 'nosniff',
  });
  // Files of others cannot be sent on, nor their words quoted.
  const stolen = await stranger.send('/support/ticket', { ...opened, attachments: [file] });
  // readMessage looks for the files among the sender's own, finds fewer than were named and
  // answers not found.
  expect(stolen.status).toBe(404);
  const { data: own } = await stranger.send('/support/ticket', opened);
  const [message] = (await owner.send(`/chat/messages/${id}`)).data;
  // Unlike the foreign file, the foreign quote does not stop the message: it is sent without it.
  expect((await say(stranger, own.id, 'What?', { replyToId: message.id })).data.replyTo).toBeUndefined();
});

test('unread counts follow the marks of both sides, and writing moves the ticket on', async () => {
  const id = await open();
  const unread = async () => {
    const { data: list } = await owner.send('/chat/conversations?type=support');
    const { data: page } = await helper.send('/support/inbox?limit=100');
    return [
      list.find((one: { id: string }) => one.id === id).unreadCount,
      page.data.find(({ conversation }: { conversation: { id: string } }) => conversation.id === id).unreadCount,
    ];
  };
  const statusOf = async () => (await owner.send(`/chat/conversation/${id}`)).data.ticket.status;
  // The owner comes first, the helper second. Nobody's own words count as unread, and the untaken
  // ticket waits for the helper.
  expect(await unread()).toEqual([0, 1]);
  await helper.send(`/support/ticket/claim/${id}`, {});
  const { data: answer } = await say(helper, id, 'Look at the list.');
  // Answering does not mark what came before as read, so the helper still has the owner's first
  // message waiting.
  expect([await statusOf(), await unread()]).toEqual(['answered', [1, 1]]);

  const read = (who: typeof owner, lastReadMessageId: string) =>
    who.send(`/chat/conversation/read/${id}`, { lastReadMessageId });
  await read(helper, answer.id);
  await read(owner, answer.id);
  // The list begins with the newest, so the second entry is the message that opened the ticket.
  const [, first] = (await owner.send(`/chat/messages/${id}`)).data;
  // Marks an older message after a newer one. Had the mark gone back, the answer would count as
  // unread again and the next line would give 1 for the owner.
  await read(owner, first.id);
  expect(await unread()).toEqual([0, 0]);

  await owner.send(`/support/ticket/close/${id}`, {});
  expect(await statusOf()).toBe('closed');
  await say(owner, id, 'It is back.');
  // The owner's new message opens the closed ticket again and waits for the helper alone.
  expect([await statusOf(), await unread()]).toEqual(['open', [0, 1]]);
});

test('older messages are found by the time of the oldest that is held', async () => {
  const id = await open();
  // Sent one at a time, so that the times follow the numbers.
  for (let number = 1; number <= 6; number++) await say(owner, id, String(number));
  const page = async (before = '') =>
    (await owner.send(`/chat/messages/${id}?limit=3${before && `&before=${before}`}`)).data;
  const newest = await page();
  // The oldest held is 4, and its time is the bound. If the bound were included, 4 would come
  // twice. The opening message, older than 1, stays beyond both pages.
  const older = await page(newest.at(-1).createdAt);
  expect([...newest, ...older].map(({ content }) => content)).toEqual(['6', '5', '4', '3', '2', '1']);
});
