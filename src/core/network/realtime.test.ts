/*
 * Drives a RealtimeClient over a fake socket and a fake clock, so that a cut and the pause after
 * it happen exactly when a test says. Each connection adds a FakeSocket to a shared list, emptied
 * before each test, and the tests fire the handlers that the client hung on the newest one. A
 * client starts closed, so resume() has to come before any use of a socket.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { RealtimeEvent } from '#core/model/realtime-event.ts';
import { RealtimeClient } from './realtime.ts';

class FakeSocket {
  static all: FakeSocket[] = [];
  sent: unknown[] = [];
  onopen?: () => void;
  onclose?: () => void;
  onmessage?: (message: { data: unknown }) => void;
  address: URL;
  constructor(address: URL) {
    this.address = address;
    FakeSocket.all.push(this);
  }
  send(text: string) {
    this.sent.push(JSON.parse(text));
  }
  /**
   * Runs onclose inside the call, so a client that closes on purpose must have let go of the
   * socket before, or it would connect again.
   */
  close() {
    this.onclose?.();
  }
}
const socket = () => FakeSocket.all.at(-1)!;

beforeEach(() => {
  FakeSocket.all = [];
  vi.useFakeTimers();
  vi.stubGlobal('WebSocket', FakeSocket);
  // Takes the random part out of the pauses: the first is then exactly 2000 ms.
  vi.spyOn(Math, 'random').mockReturnValue(0);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

test('a lost line comes back with the present token, and every subscription is asked for again', () => {
  let token = 'first';
  const client = new RealtimeClient('ws://varnu.test/ws/connect', () => token);
  const reload = vi.fn();
  const prices = { subscribe: { type: 'price-board.subscribe' }, unsubscribe: { type: 'price-board.unsubscribe' } };
  const leaveHome = client.subscribe({ ...prices, onConnected: reload });
  client.resume();
  client.send('typing.start');
  socket().onopen!();
  token = 'second';
  socket().close();
  vi.advanceTimersByTime(1999);
  expect(FakeSocket.all).toHaveLength(1);
  vi.advanceTimersByTime(1);
  expect(socket().address.search).toBe('?token=second');
  socket().onopen!();
  expect(socket().sent).toEqual([prices.subscribe]);
  expect(reload).toHaveBeenCalledTimes(2);

  // Its unsubscribe frame equals that of the first subscription, so both share a topic and only
  // the last to leave may end it.
  const leaveBoard = client.subscribe(prices);
  leaveBoard();
  expect(socket().sent).not.toContainEqual(prices.unsubscribe);
  leaveHome();
  expect(socket().sent.at(-1)).toEqual(prices.unsubscribe);
});

test('each failure waits longer, up to half a minute; a closed line stays closed', () => {
  const client = new RealtimeClient('ws://varnu.test/ws/connect', () => undefined);
  client.resume();
  // None of these sockets opens, so the failures keep adding up. The fifth pause would be 32
  // seconds and is cut to 30.
  const pauses = [2, 4, 8, 16, 30, 30].map((seconds) => {
    const before = FakeSocket.all.length;
    socket().close();
    vi.advanceTimersByTime(seconds * 1000 - 1);
    const early = FakeSocket.all.length - before;
    vi.advanceTimersByTime(1);
    return [early, FakeSocket.all.length - before];
  });
  expect(pauses).toEqual(Array(6).fill([0, 1]));
  client.close();
  vi.runAllTimers();
  expect([FakeSocket.all.length, client.status]).toEqual([7, 'disconnected']);
});

test('frames that are none of ours leave the line open', () => {
  const client = new RealtimeClient('ws://varnu.test/ws/connect', () => undefined);
  const events: RealtimeEvent[] = [];
  client.events.listen((event) => events.push(event));
  client.resume();
  socket().onopen!();
  // Only the last one makes an event: a type without a meaning here still arrives, as unknown.
  for (const data of ['no json', '[1]', new ArrayBuffer(1), '{"type":"role.permissions.changed"}']) {
    socket().onmessage!({ data });
  }
  expect(events).toEqual([{ kind: 'unknown', type: 'role.permissions.changed', payload: null }]);
  expect(client.status).toBe('connected');
});
