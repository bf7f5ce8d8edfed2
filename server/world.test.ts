// What only a listening server shows: live news and a network that fails.
import { request } from 'node:http';
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { editPerson } from '#server/people/people.ts';
import { startServer } from './testing.ts';

/**
 * One server and one network serve all the tests here, so each test registers mobile numbers of
 * its own. Faults are the shared state that is cleared after each test, otherwise a planned
 * failure would hit the next one.
 */
let world: Awaited<ReturnType<typeof startServer>>;
let home: string;
beforeAll(async () => {
  world = await startServer();
  // Port 0 lets the system pick a free port, so home is known only after listening.
  home = await world.app.listen({ port: 0 });
});
afterAll(() => world.app.close());
afterEach(() => world.server.faults.clear());

const post = (path: string, body: object, headers: Record<string, string> = {}) =>
  fetch(home + path, {
    method: 'POST',
    headers: { 'content-type': 'application/json', ...headers },
    body: JSON.stringify(body),
  });

/**
 * Opens a live line with the token in the query and gathers its frames in the order they arrive.
 * The message handler is set before the opening is awaited, so a frame sent right on connecting is
 * not missed. A refused handshake rejects with an error that names the status, which the sign-out
 * case relies on.
 */
async function listen(token: string) {
  const frames: { type: string; payload: unknown }[] = [];
  const socket = new WebSocket(`${home.replace('http', 'ws')}/ws/connect?token=${token}`);
  socket.on('message', (data) => frames.push(JSON.parse(String(data))));
  await new Promise((resolve, reject) => socket.once('open', resolve).once('error', reject));
  return { frames, socket };
}

test('news reaches the person’s other devices and those who follow a topic, until they sign out', async () => {
  const { token, userId } = await world.register('09121110021');
  const { frames, socket } = await listen(token);
  const { realtime } = world.server;
  // This is not JSON. The line has to survive it, since the subscriptions go over the same socket
  // afterwards.
  socket.send('no frame');
  for (const topic of ['price-board', 'monitor']) socket.send(JSON.stringify({ type: `${topic}.subscribe` }));
  // Nothing tells the test when a subscription has taken hold, so it publishes again and again
  // until one batch arrives. More than one batch may come that way, which is why the count below
  // leaves them out.
  await vi.waitFor(() => {
    realtime.publish('price-board', 'price-board.batch', { items: [] });
    expect(frames).toContainEqual({ type: 'price-board.batch', payload: { items: [] } });
  });
  // Neither of these two may arrive: the topic is closed to this person, and the other news is for
  // somebody else. The person's own news is sent last on the same line, so once it is there the
  // earlier ones would have come too.
  realtime.publish('monitor', 'monitor.load', {});
  realtime.tell('somebody else', 'notification.unread');
  realtime.tell(userId, 'notification.unread', { unreadCount: 2 });
  await vi.waitFor(() => expect(frames.at(-1)?.type).toBe('notification.unread'));
  expect(frames.filter(({ type }) => type !== 'price-board.batch')).toHaveLength(1);

  await post('/api/v1/auth/logout', {}, { authorization: `Bearer ${token}` });
  await vi.waitFor(() => expect(socket.readyState).toBe(WebSocket.CLOSED));
  await expect(listen(token)).rejects.toThrow('401');
});

test('part of a topic is open to some people only, until they lose the right, and each reader hears their own', async () => {
  const [sara, reza] = [await world.register('09121110028'), await world.register('09121110029')];
  const { db, realtime } = world.server;
  // The right is asked of this set while the lines are open, so taking somebody out of it changes
  // what they may read without a new connection.
  const members = new Set([sara.userId, reza.userId]);
  realtime.addTopic('talk', {
    part: 'talkId',
    isFor: ({ id }, part) => part === 'ours' && members.has(id),
    begin: (_person, part, answer) => answer('talk.begins', { part }),
  });
  // A payload given as a function is worked out for each reader, and undefined leaves that reader
  // out. So whoever types does not hear of it.
  realtime.on('talk.typing', ({ id }, { talkId }) =>
    realtime.publish('talk', 'talk.typing', (reader) => (reader.id === id ? undefined : { id }), String(talkId)),
  );
  const comings: string[] = [];
  realtime.followPresence(({ personId }, isOpen) => comings.push(`${personId} ${isOpen}`));
  const [hers, his] = [await listen(sara.token), await listen(reza.token)];
  const say = ({ socket }: typeof hers, type: string, talkId: string) =>
    socket.send(JSON.stringify({ type, payload: { talkId } }));
  // The refused part is asked for first. One frame each then shows that it was passed over in
  // silence and that the next request on the same line still worked.
  for (const phone of [hers, his]) for (const talk of ['theirs', 'ours']) say(phone, 'talk.subscribe', talk);
  await vi.waitFor(() => expect([hers.frames.length, his.frames.length]).toEqual([1, 1]));
  expect(hers.frames).toEqual([{ type: 'talk.begins', payload: { part: 'ours' } }]);

  say(hers, 'talk.typing', 'ours');
  await vi.waitFor(() => expect(his.frames.at(-1)).toEqual({ type: 'talk.typing', payload: { id: sara.userId } }));
  // He misses the first message for want of the right, and that also ends his subscription: being
  // a member again does not bring the second one. Only a new subscribe would. The news told last
  // marks the point by which both would have reached him.
  members.delete(reza.userId);
  realtime.publish('talk', 'talk.said', {}, 'ours');
  members.add(reza.userId);
  realtime.publish('talk', 'talk.said', {}, 'ours');
  realtime.tell(reza.userId, 'end');
  await vi.waitFor(() => expect(his.frames.at(-1)?.type).toBe('end'));
  expect(his.frames.map(({ type }) => type)).toEqual(['talk.begins', 'talk.typing', 'end']);
  expect(hers.frames.map(({ type }) => type)).toEqual(['talk.begins', 'talk.said', 'talk.said']);

  // The role changes while his line is open, and the same line may then follow a topic for staff.
  editPerson(db, reza.userId, { role: 'staff' });
  his.socket.send(JSON.stringify({ type: 'monitor.subscribe' }));
  await vi.waitFor(() => {
    realtime.publish('monitor', 'monitor.load', {});
    expect(his.frames.at(-1)?.type).toBe('monitor.load');
  });
  editPerson(db, reza.userId, { role: 'member' });
  realtime.publish('monitor', 'monitor.secret', {});
  his.socket.close();
  // Two openings and one closing make three. Waiting for the closing also lets the server drop his
  // line before the lines are counted.
  await vi.waitFor(() => expect(comings).toHaveLength(3));
  expect(comings.at(-1)).toBe(`${reza.userId} false`);
  expect(his.frames.at(-1)?.type).toBe('monitor.load');
  // Both are members again by now, so the one line left is hers.
  expect(realtime.lines.filter(({ personId }) => members.has(personId))).toHaveLength(1);
});

test('a change of a record is told to the person’s other devices, once', async () => {
  const mobile = '09121110025';
  const { token } = await world.register(mobile);
  // Signing in again with the same number gives a second session, which plays the other device.
  await world.call('/auth/login/mobile/request', { mobile });
  const code = world.server.network.lastCode(mobile);
  const { data: second } = await world.call('/auth/login/mobile/verify', { mobile, code });
  const [mine, other] = [await listen(token), await listen(second.token)];
  const headers = { authorization: `Bearer ${token}` };
  const op = { opId: 'told', kind: 'create', entity: 'contract', entityId: 'parisa', payload: { firstName: 'Parisa' } };
  await post('/api/v1/sync/push', { ops: [op] }, headers);
  await post('/api/v1/sync/ack', {}, headers);
  const news = { type: 'notification.table', payload: { tableName: 'contract' } };
  // The list is compared whole, so a second telling, from the push or from the ack, would fail
  // here. The device that pushed hears nothing of its own change.
  await vi.waitFor(() => expect(other.frames).toEqual([news]));
  expect(mine.frames).toEqual([]);
});

test('what the office changes for everybody reaches every open phone, and the sync brings it', async () => {
  // Here home is an account and hides the server's address of the same name; listen still uses the
  // address.
  const [staff, home] = [await world.device('09121110031'), await world.register('09121110032')];
  editPerson(world.server.db, (await staff.send('/profile')).data.id, { role: 'staff' });
  const { frames } = await listen(home.token);
  const authorization = `Bearer ${home.token}`;
  const policy = { year: 1405, title: 'قانون ۱۴۰۵', insuranceEmployeePct: 0.07 };
  const { data: saved } = await staff.send('/wage-policy', policy);
  // The news names only the table and carries no row. The phone has to pull to get the policy
  // itself.
  await vi.waitFor(() =>
    expect(frames).toEqual([{ type: 'notification.table', payload: { tableName: 'wage-policy' } }]),
  );
  const pulled = await world.call('/sync/pull', { entity: 'wage-policy' }, { authorization });
  expect(pulled.data.changes.at(-1)).toMatchObject({ data: { id: saved.id, year: 1405 } });
});

test('whoever saves with somebody hears that the goal is gone', async () => {
  const mobile = '09121110027';
  const [owner, partner] = [await world.device('09121110026'), await world.device(mobile)];
  await owner.push('create', 'hadaf', 'trip', { onvan: 'Trip', vahedType: 'toman', meghdar: '9000000' });
  await owner.send('/hadaf/trip/members/invite', { displayName: 'Reza', mobile });
  // The partner starts to listen after the invitation, so the one frame expected is that of the
  // deletion. It names the membership, not the goal, which belongs to the owner.
  const { frames } = await listen(partner.headers.authorization.replace('Bearer ', ''));
  await owner.push('delete', 'hadaf', 'trip');
  const news = { type: 'notification.table', payload: { tableName: 'goal_member' } };
  await vi.waitFor(() => expect(frames).toEqual([news]));
});

test('a copied token ends the live line of its session too', async () => {
  const session = await world.register('09121110024');
  const { socket } = await listen(session.token);
  const renew = async (refreshToken: string) =>
    (await (await post('/api/v1/auth/oauth2/token/refresh', { refreshToken })).json()).data;
  const renewed = await renew(session.refreshToken);
  // The renewed token is used once before the old refresh token comes back, so the repeat cannot
  // be a client that never got its answer. It ends the session, and with it the line opened by the
  // first token.
  await post('/api/v1/sync/ack', {}, { authorization: `Bearer ${renewed.token}` });
  await renew(session.refreshToken);
  await vi.waitFor(() => expect(socket.readyState).toBe(WebSocket.CLOSED));
});

test('an address that cannot be read ends the line, not the server', async () => {
  const headers = { connection: 'Upgrade', upgrade: 'websocket' };
  const { port } = new URL(home);
  const status = await new Promise((resolve, reject) => {
    // The path goes out as it stands, while new URL('//', base) would throw. An ordinary answer
    // instead of an upgrade is what calls this callback.
    const call = request({ host: 'localhost', port, path: '//', headers }, (answer) => resolve(answer.statusCode));
    call.on('error', reject).end();
  });
  expect(status).toBe(401);
  // A second request that gets its usual refusal shows that the server still runs.
  expect((await fetch(`${home}/api/v1/profile`)).status).toBe(401);
});

test('planned faults lose requests and answers, refuse and delay, so often as wanted', async () => {
  const device = await world.device('09121110022');
  const { token } = await world.register('09121110023');
  const authorization = `Bearer ${token}`;
  // Every push repeats the same opId, which is how the server can tell a retry from a new
  // operation.
  const op = { opId: '1', kind: 'create', entity: 'transaction', entityId: 't', payload: { mablagh: '1' } };
  const push = () => post('/api/v1/sync/push', { ops: [op] }, { authorization });
  const status = async () => (await (await push()).json()).data.results[0].status;

  await post('/__local/faults', { path: '/sync/push', lose: 'request', times: 1 });
  await expect(push()).rejects.toThrow();
  // Here the work is done and only the answer is lost. The next push is therefore a duplicate,
  // whereas a lost request leaves nothing behind.
  await post('/__local/faults', { path: '/sync/push', lose: 'answer', times: 1 });
  await expect(push()).rejects.toThrow();
  expect(await status()).toBe('duplicate');

  await post('/__local/faults', { path: '/sync/push', breakAfter: 9, times: 1 });
  const broken = await push();
  // The pieces are gathered one by one, because reading the whole body at once would throw away
  // what came before the break. Nine bytes are exactly {"data":{.
  const arrived: Uint8Array[] = [];
  await expect(
    broken.body!.pipeTo(new WritableStream({ write: (piece) => void arrived.push(piece) })),
  ).rejects.toThrow();
  expect(Buffer.concat(arrived).toString()).toBe('{"data":{');

  // The shorter path covers /sync/push as well. Without times the fault stays in force until the
  // empty plan below lifts it.
  await post('/__local/faults', { path: '/sync', status: 503, delayMs: 30 });
  const start = performance.now();
  expect((await push()).status).toBe(503);
  // A timer may fire a little early by this clock, so the bound is just under the 30 ms.
  expect(performance.now() - start).toBeGreaterThan(28);
  await post('/__local/faults', {});

  await post('/__local/withhold', { permission: 'transaction_create' });
  // A missing right rejects the single operation; the push as a whole is still answered.
  expect(await device.push('create', 'transaction', 't')).toMatchObject({ status: 'rejected' });
  await post('/__local/expire-tokens', { mobile: '09121110022' });
  expect((await device.send('/profile')).status).toBe(401);
});

test('what the app reports is kept, also from somebody who is not signed in', async () => {
  const screens = (views: number) => ({ days: [{ day: '2026-01-31', screens: [{ screen: '/app/home', views }] }] });
  await post('/api/v1/telemetry/screens', screens(2));
  // The same day and screen again: the later count replaces the earlier one, so 5 is kept and not
  // 7.
  await post('/api/v1/telemetry/screens', screens(5));
  // The second entry is no error object and is dropped, while the one beside it is kept.
  await post('/api/v1/telemetry/client-error', { errors: [{ kind: 'ZoneError', message: 'x' }, 'none'], version: '1' });
  const { data } = await (await fetch(`${home}/__local/telemetry`)).json();
  expect(data).toMatchObject([
    { kind: 'ZoneError', message: 'x', version: '1', sender: '' },
    { day: '2026-01-31', screens: [{ views: 5 }] },
  ]);
});
