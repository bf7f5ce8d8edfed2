/*
 * Puts whole LiveState values through afterFrames and afterRefresh and checks what comes out, with
 * no server, timer or mock. The tests start mostly from one shared state, which is safe to reuse
 * because each step returns a new state. Frames are applied at a fixed clock of 1000, so ages can
 * be worked out by hand.
 */
import { expect, test } from 'vitest';
import { afterFrames, afterRefresh, ageOf, type Frame, type LiveState, newlyCritical, nothingHeard } from './live.ts';
import { Status } from './reports.ts';

const frame = (type: string, payload: object = {}): Frame => ({ type: `monitor.${type}`, payload: { ...payload } });
const disk = (severity: string, active = true) => frame('alert', { key: 'disk', severity, active, message: 'Disk' });
const after = (state: LiveState, ...frames: Frame[]) => afterFrames(state, frames, 1000);
const read = (status: object = {}) => ({ status: Status.read(status), events: [] });
/**
 * An empty answer still gives a defined status, and that matters: presence frames are ignored and
 * nothing counts as newly critical while status is undefined.
 */
const open = afterRefresh(nothingHeard, read(), [], 0);

test('an alert that came while the page was read again is still there, and one that ended is gone', () => {
  const seen = after(open, disk('critical'));
  expect(afterRefresh(seen, read(), [disk('critical')], 2000).alerts).toMatchObject([{ key: 'disk' }]);
  // The answer still lists the alert, but the frame that ended it came later and wins by key.
  const older = read({ alerts: [{ key: 'disk', severity: 'warning' }] });
  expect(afterRefresh(open, older, [disk('', false)], 2000).alerts).toEqual([]);
});

test('what just became critical is news, but not what was so before', () => {
  const critical = after(open, disk('critical'));
  const eased = after(critical, disk('warning'));
  for (const [before, next, news] of [
    [nothingHeard, afterRefresh(nothingHeard, read({ alerts: [{ key: 'disk', severity: 'critical' }] }), [], 0), 0],
    [open, critical, 1],
    [critical, after(critical, disk('critical')), 0],
    [critical, eased, 0],
    [eased, after(eased, disk('critical')), 1],
  ] as const) {
    expect(newlyCritical(before, next)).toHaveLength(news);
  }
});

test('a server that says nothing more grows old', () => {
  const spoke = after(open, frame('tick', { collectorAgeMs: 400 }));
  // 400 ms at the source plus 15,600 - 1000 here makes exactly 15,000.
  expect([ageOf(spoke, 1000), ageOf(spoke, 15_600), ageOf(spoke, 15_601)]).toEqual([400, 15_000, 15_001]);
});

test('people come, open a second device and leave; a tick takes nobody away', () => {
  const users = (state: LiveState) => state.status!.users.map(({ name, sessions }) => `${name} ${sessions}`);
  const sara = (connected: boolean, sessions: number, name = 'Sara') =>
    frame('presence', { userId: 's', name, sessions, connected, counts: { onlineUsers: sessions && 1 } });
  const one = after(open, sara(true, 1));
  // The empty name must not wipe out the known one.
  const two = after(one, sara(true, 2, ''), frame('tick', { presence: { onlineUsers: 1 } }));
  expect([users(one), users(two), users(after(two, sara(false, 1))), users(after(two, sara(false, 0)))]).toEqual([
    ['Sara 1'],
    ['Sara 2'],
    ['Sara 1'],
    [],
  ]);
  // Someone unknown who leaves is not added.
  expect(after(open, sara(false, 0)).status!.users).toEqual([]);
});

test('the newest hundred are kept, each with a number of its own, and an event comes once', () => {
  const busy = after(open, ...Array.from({ length: 130 }, (_, status) => frame('request', { status })));
  expect(busy.requests).toHaveLength(100);
  expect(busy.requests[0]).toMatchObject({ status: 129 });
  // Numbers count arrivals, not places in the list, so the hundred kept here are 30 to 129.
  expect(new Set(busy.requests.map(({ number }) => number)).size).toBe(100);
  expect(after(open, frame('login', { id: '7' }), frame('login', { id: '7' })).events).toHaveLength(1);
});
