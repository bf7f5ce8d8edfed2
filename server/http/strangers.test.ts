// What nobody who uses the app would send.
import { request } from 'node:http';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
let device: Awaited<ReturnType<typeof world.device>>;
let token: string;
let port: number;
beforeAll(async () => {
  world = await startServer();
  device = await world.device('09121110071');
  token = (await world.register('09121110072')).token;
  // Port 0 lets the system choose a free one. A real listener is needed because statusOf connects
  // over the network instead of using inject.
  port = Number(new URL(await world.app.listen({ host: '127.0.0.1', port: 0 })).port);
});
afterAll(() => world.app.close());

const statusOf = (path: string, headers: Record<string, string>) =>
  new Promise<number | undefined>((resolve, reject) => {
    const asked = request({ host: '127.0.0.1', port, path, headers }, (answer) => resolve(answer.resume().statusCode));
    // An accepted upgrade arrives here and not in the response callback. resolve returns
    // undefined, so the ?? goes on to destroy the socket, which nobody else would close.
    asked.on('upgrade', (answer, socket) => resolve(answer.statusCode) ?? socket.destroy());
    asked.on('error', reject).end();
  });

// A local name counts with or without a port, but not as the mere beginning of a longer name.
test.each([
  ['localhost:5173', 200, 101],
  ['127.0.0.1', 200, 101],
  ['[::1]:80', 200, 101],
  ['varnu.example', 421, 401],
  ['localhost.varnu.example:5173', 421, 401],
  ['127.0.0.1.varnu.example', 421, 401],
])('asked under the name %s it answers %i, and %i to a live connection', async (host, status, upgrade) => {
  expect(await statusOf('/__local/codes/09121110071', { host })).toBe(status);
  const version = { 'sec-websocket-version': '13', 'sec-websocket-key': 'dGhlIHNhbXBsZSBub25jZQ==' };
  const headers = { host, connection: 'Upgrade', upgrade: 'websocket', ...version };
  expect(await statusOf(`/ws/connect?token=${token}`, headers)).toBe(upgrade);
});

/**
 * A depth of 2 gives {"layout":{"widgets":[[]]}}.
 */
const layoutOf = (depth: number) => `{"layout":{"widgets":${'['.repeat(depth)}${']'.repeat(depth)}}}`;

// The bodies are written as text on purpose: in an object literal __proto__ would set the
// prototype, and JSON.stringify would leave it out. A row with an empty body is sent as a GET.
test.each<[string, string, string, number]>([
  ['a name that is in every object', '/daraei/price-board?sort=__proto__', '', 200],
  ['another one', '/transaction/karmozd?mablagh=5000000&ravesh=constructor', '', 200],
  ['a way into every object', '/home-layout', '{"layout":{"__proto__":{"admin":true}}}', 400],
  ['a layout of a reasonable depth', '/home-layout', layoutOf(50), 200],
  ['a very deep one', '/home-layout', layoutOf(5000), 400],
])('%s gets a plain answer', async (_, path, payload, status) => {
  const headers = { authorization: `Bearer ${token}`, ...(payload && { 'content-type': 'application/json' }) };
  const method = payload ? 'POST' : 'GET';
  expect((await world.app.inject({ method, url: `/api/v1${path}`, headers, payload })).statusCode).toBe(status);
});

// The amounts travel as strings. As numbers, 1e400 would be Infinity and turn into null in JSON,
// and 9007199254740993 would be rounded to 9007199254740992 before it was sent.
test.each(['1e308', '-1e308', '1e400', '9007199254740993'])('an amount of %s is refused', async (mablagh) => {
  const expense = { mablagh, transactionType: 'hazine', tarikh: '2026-03-21T08:00:00.000Z' };
  expect(await device.push('create', 'transaction', `t${mablagh}`, expense)).toMatchObject({ status: 'rejected' });
});
