/*
 * Runs the three reporters against a mocked post and checks what was sent and what stays in the
 * preferences. Two clocks are moved apart from each other: the fake timers fire the delayed sends,
 * while phone.now sets the time used for days and for the gaps between repeats and sends. A
 * restart is played by a second reporter that loads the same preferences.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type KeyValueStore, loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { phone } from '#core/platform/phone.ts';
import { override, startAppStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, buildEnvironment } from '#core/state/environment.ts';
import { CrashReporter } from './crash-reporter.ts';
import { EventQueue } from './event-queue.ts';
import { ScreenCounter } from './screen-counter.ts';

let preferences: KeyValueStore;
const post = vi.fn(async (_path: string, _body: any): Promise<unknown> => undefined);
const sentLists = (name: string) => post.mock.calls.map(([, body]) => body[name]);

beforeEach(() => {
  vi.useFakeTimers();
  post.mockReset();
  phone.now = Date.parse('2026-03-21T08:00:00Z');
  preferences = loadKeyValueStore({ length: 0, setItem() {}, removeItem() {} } as unknown as Storage);
  // Crash and screen reports read the app's version from this environment when they are sent.
  startAppStore([override(appEnvironmentProvider, buildEnvironment('http://varnu.test'))]);
});
afterEach(() => {
  vi.useRealTimers();
  phone.now = undefined;
});

const errorsSent = () => sentLists('errors').map((errors) => errors.map(({ message }: { message: string }) => message));

// The first error waits for attach, and the next one starts the five seconds again. The second
// 'late' has the same kind, message and route within two minutes, so it is dropped.
test('errors go out together once it is quiet, repeats count once, and failures wait for the next start', async () => {
  const reporter = new CrashReporter(post);
  reporter.load(preferences);
  reporter.record('ZoneError', new Error('early'));
  reporter.attach();
  reporter.record('ZoneError', new Error('late'));
  reporter.record('ZoneError', new Error('late'));
  post.mockRejectedValueOnce(new Error('offline'));
  await vi.advanceTimersByTimeAsync(5000);
  expect(errorsSent()).toEqual([['Error: early', 'Error: late']]);

  const nextRun = new CrashReporter(post);
  nextRun.load(preferences);
  nextRun.attach();
  await vi.advanceTimersByTimeAsync(5000);
  expect(errorsSent()).toHaveLength(2);
  // Both errors went out again, and an emptied queue removes its key.
  expect(preferences.keys()).toEqual([]);
});

// Forty different messages get past the check for repeats, so the limit per run is what stops
// them.
test('a run that fails without end reports twenty errors', async () => {
  const reporter = new CrashReporter(post);
  reporter.attach();
  for (let index = 0; index < 40; index++) reporter.record('ZoneError', `failure ${index}`);
  await vi.runAllTimersAsync();
  expect(errorsSent()[0]).toHaveLength(20);
});

test('an error that comes while others are sent is kept', async () => {
  const reporter = new CrashReporter(post);
  reporter.load(preferences);
  reporter.attach();
  reporter.record('ZoneError', 'first');
  // Recording from inside the post puts the second error into the queue before the first is
  // removed. Its own send is due five seconds later, beyond this test.
  post.mockImplementationOnce(async () => reporter.record('ZoneError', 'second'));
  await vi.advanceTimersByTimeAsync(5000);
  expect(preferences.getString('crash_reporter.queue.v1')).toContain('second');
  expect(preferences.getString('crash_reporter.queue.v1')).not.toContain('first');
});

// The queue holds 200, so events 0 to 49 are pushed out. Events 50 to 149 are sent, and 150 to 249
// fail and stay.
test('the newest events wait in batches; a failed batch stops the rest', async () => {
  const events = new EventQueue(post);
  events.load(preferences);
  for (let index = 0; index < 250; index++) events.add(`event ${index}`);
  post.mockResolvedValueOnce(undefined).mockRejectedValueOnce(new Error('offline'));
  events.attach();
  await vi.advanceTimersByTimeAsync(0);
  expect(sentLists('events').map((batch) => [batch.length, batch[0].name])).toEqual([
    [100, 'event 50'],
    [100, 'event 150'],
  ]);
  expect(JSON.parse(preferences.getString('product_events.queue.v1')!)).toHaveLength(100);
});

test('screens are counted by the day in Iran and sent as running totals, once an hour', async () => {
  const counter = new ScreenCounter(post);
  counter.load(preferences);
  counter.attach();
  // 20:29 UTC is 23:59 in Iran, so the minute added below begins a new day there.
  phone.now = Date.parse('2026-03-21T20:29:00Z');
  counter.recordView('/app/home');
  await vi.advanceTimersByTimeAsync(0);
  phone.now += 60_000;
  counter.recordView('/app/home');
  counter.recordView('/app/aghsat/:id');
  await vi.advanceTimersByTimeAsync(0);
  // The first view was sent at once; one minute later the hour is not over, so the next two only
  // count.
  expect(post).toHaveBeenCalledTimes(1);
  phone.now += 60 * 60_000;
  counter.recordView('/app/home');
  await vi.advanceTimersByTimeAsync(0);
  expect(sentLists('days')[1]).toEqual([
    { day: '2026-03-21', screens: [{ screen: '/app/home', views: 1 }] },
    {
      day: '2026-03-22',
      screens: [
        { screen: '/app/home', views: 2 },
        { screen: '/app/aghsat/:id', views: 1 },
      ],
    },
  ]);
  // After a successful send only the current day is kept, to go on counting.
  expect(Object.keys(JSON.parse(preferences.getString('screen_counter.days.v1')!))).toEqual(['2026-03-22']);
});
