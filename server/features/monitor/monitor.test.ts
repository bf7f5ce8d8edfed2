/*
 * Drives a whole server through its API and checks what the monitor then reports. The server, its
 * database and three logged-in devices are made once and shared, so rows, alerts and counts left
 * by one test are there for the next; only planned faults are cleared between them. A typical test
 * lets a device act, waits in settled() until that is written, and reads the outcome through ask()
 * as root, while some write rows or build Alerts directly. Order matters: the first test counts
 * failures exactly and must find none before its own.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { isoDateText } from '#core/model/jalali.ts';
import type { Doc } from '#core/model/record.ts';
import { provideStaff } from '#server/demo/staff.ts';
import { usersOf } from '#server/features/analytics/index.ts';
import { keepCall, lastSeen } from '#server/http/calls.ts';
import { runJob } from '#server/http/happenings.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { startServer } from '#server/testing.ts';
import { Alerts, type Condition } from './alerts.ts';
import { monitorOf } from './monitor.ts';
import { withoutPeople } from './names.ts';

type World = Awaited<ReturnType<typeof startServer>>;
type Device = Awaited<ReturnType<World['device']>>;

const home = '09121110001';
let world: World;
let household: Device;
let helper: Device;
let root: Device;
beforeAll(async () => {
  world = await startServer();
  // The order of the two numbers counts: the last test relies on root seeing addresses that the
  // helper may not see.
  const [helperMobile, rootMobile] = provideStaff(world.server.db);
  [household, helper, root] = [
    await world.device(home),
    await world.device(helperMobile!),
    await world.device(rootMobile!),
  ];
  // Whatever is printed as an error during these tests is swallowed, the unexpected too. Take this
  // away when looking for the cause of a failing test.
  vi.spyOn(console, 'error').mockImplementation(() => {});
});
afterAll(() => world.app.close());
// A fault that was planned but never met would otherwise strike a request of the next test.
beforeEach(() => world.server.faults.clear());

/** What came in is written a second later. */
async function settled() {
  // The 100 ms above the second are a margin. The flush comes after the wait, since the monitor
  // queues its own notes apart from the calls.
  await new Promise((resolve) => setTimeout(resolve, 1100));
  monitorOf(world.server).flush();
}

/**
 * The default is read at each call, so it finds the root that beforeAll has set. Only the data
 * comes back: a refused request shows as data that does not match, not as a status.
 */
const ask = async (path: string, who = root) => (await who.send(`/monitor${path}`)).data;

async function change(method: 'PUT' | 'DELETE', path: string, body?: object) {
  // Borrows the headers of root's session, so that the request counts as root's. Unlike ask() it
  // gives the status too, which the tests of refused input need.
  const { headers } = root;
  const answer = await world.app.inject({
    method,
    url: `/api/v1/monitor${path}`,
    headers,
    ...(body && { payload: body }),
  });
  return { status: answer.statusCode, data: answer.json().data };
}

async function fail(path: string) {
  // One fault for one request. The 500 is asserted so that a fault that missed its path does not
  // pass unnoticed, and each failure is written before the next one begins.
  world.server.faults.plan({ path, times: 1, status: 500 });
  expect((await household.send(path)).status).toBe(500);
  await settled();
}

test('an error is one problem however often it comes, and is back when it comes after it was solved', async () => {
  await fail('/profile');
  await fail('/profile');
  const { groups, summary } = await ask('/error-groups');
  expect(groups).toMatchObject([{ route: '/profile', method: 'GET', status: 'open', occurrences: 2, users: 1 }]);
  expect(summary).toMatchObject({ occurrences: 2, s5xx: 2, open: 1 });

  const [{ fingerprint }] = groups;
  // Solving it takes the problem off the list that is given by default; with ?status=all it could
  // still be found.
  await root.send(`/monitor/error-groups/${fingerprint}/status`, { status: 'resolved' });
  const solved = await ask('/error-groups');
  expect(solved.groups).toEqual([]);
  // What happened stays explained, whichever problems are listed.
  expect(solved.summary).toMatchObject({ occurrences: 2, s5xx: 2, open: 0 });
  expect(await ask(`/error-groups/${fingerprint}`)).toMatchObject({
    status: 'resolved',
    statusChangedBy: 'مدیر سامانه',
  });

  // The same failure once more has to find its old fingerprint: the count goes on from 2 to 3
  // instead of a new problem starting at 1.
  await fail('/profile');
  expect((await ask('/error-groups')).groups).toMatchObject([{ fingerprint, status: 'regressed', occurrences: 3 }]);
});

test('an alert opens and closes by what is measured, keeps its past, and outlives the server', async () => {
  const alerts = async () => (await ask('')).alerts.map(({ kind, severity }: Doc) => `${kind} ${severity}`);
  // No share reaches 101 percent, so neither the failures of the test before nor the load of the
  // machine that runs the tests can open an alert.
  const quiet = {
    errorRateWarnPct: 101,
    errorRateCritPct: 101,
    cpuPct: 101,
    memPct: 101,
    diskWarnPct: 101,
    diskCritPct: 101,
  };
  await change('PUT', '/config', quiet);
  expect(await alerts()).toEqual([]);
  // Any disk has reached 0 percent, so exactly this alert opens whatever machine runs the test.
  // Setting the limit back to 101 closes it.
  await change('PUT', '/config', { diskCritPct: 0 });
  expect(await alerts()).toEqual(['disk critical']);
  expect(await ask('/alert-history')).toMatchObject({ open: [{ kind: 'disk' }], recent: [] });
  await change('PUT', '/config', quiet);
  expect(await alerts()).toEqual([]);
  expect(await ask('/alert-history')).toMatchObject({ open: [], recent: [{ kind: 'disk', closedByRestart: false }] });

  // As a server finds it that died meanwhile.
  const { sql } = world.server.db;
  // Without an end, the finished episode looks like one whose server stopped before it could close
  // it.
  sql.run`UPDATE alertEpisode SET closedAt = NULL`;
  // A second Alerts on the same database stands for the next start: it has to take the open
  // episode over from the table, as it shares no memory with the monitor's own.
  const next = new Alerts(world.server.db);
  expect(next.active((_fa, en) => en)).toMatchObject([{ kind: 'disk', active: true }]);
  // No condition holds any more, so the episode closes in memory, and save() writes the end. That
  // it was taken over from an earlier run is what turns closedByRestart from false to true.
  next.settle([], Date.now());
  next.save();
  expect((await ask('/alert-history')).recent).toMatchObject([{ kind: 'disk', closedByRestart: true }]);
});

test('an alert is told while nothing can be written, and its past is complete once there is room', () => {
  const { db } = world.server;
  const alerts = new Alerts(db);
  const disk = { kind: 'disk', subject: 'full', severity: 'critical', value: 100, threshold: 95 } as const;
  // The test has no await, so no timer of the running server can come upon the broken transaction
  // before it is restored.
  const write = vi.spyOn(db, 'transaction').mockImplementation(() => {
    throw Object.assign(new Error('database or disk is full'), { errcode: 13 });
  });
  // Gives one flag for each piece of news: true for an alert that opened, false for one that
  // closed. An empty list means that nothing changed.
  const told = (conditions: readonly Condition[]) =>
    alerts.settle(conditions, Date.now()).map((news) => news((_fa, en) => en).active);
  expect(told([disk])).toEqual([true]);
  expect(() => alerts.save()).toThrow('full');
  // The failed save must not make the alert news again: it was told when it opened, and it still
  // holds.
  expect(told([disk])).toEqual([]);
  expect(told([])).toEqual([false]);
  write.mockRestore();
  // It opened and closed while nothing could be written, so this one save has to bring the whole
  // episode, its end included.
  alerts.save();
  expect(db.sql.all`SELECT closedAt IS NULL AS isOpen FROM alertEpisode WHERE subject = 'full'`).toEqual([
    { isOpen: 0 },
  ]);
});

test('a job that fails is told of at once, and the phone that watches is no user of the app', async () => {
  const monitor = monitorOf(world.server);
  // The error goes no further than runJob, or the test would end here. The monitor hears of it as
  // a run with an error.
  await runJob(world.server.happenings, 'reminder.fire', () => {
    throw new Error('no power');
  });
  // Judges right now; otherwise the alert would have to wait for the next tick.
  monitor.look();
  const kinds = async () => (await ask('')).alerts.map(({ kind }: Doc) => kind);
  expect(await kinds()).toContain('job_failing');
  await runJob(world.server.happenings, 'reminder.fire', () => {});
  monitor.look();
  expect(await kinds()).not.toContain('job_failing');

  await settled();
  const { id } = findPersonByMobile(world.server.db, '09120000003')!;
  // Shows that this person did call, so that their absence from both lists below is no mere lack
  // of data.
  expect(lastSeen(world.server.db, id)).toBeDefined();
  for (const list of [await ask('/day-users'), (await ask('/users')).top]) {
    expect(list.map(({ userId }: Doc) => userId)).not.toContain(id);
  }
});

test('a log is kept for a day at least, and what cannot be read deletes nothing', async () => {
  await settled();
  const rows = async () => (await ask('/log-size')).tables.find(({ name }: Doc) => name === 'call').rows;
  const before = await rows();
  // In an empty log, a deletion that went through by mistake would not be seen.
  expect(before).toBeGreaterThan(0);
  for (const days of [0, -1, 1.5, 'x', null]) {
    expect((await change('PUT', '/config', { retention: [{ table: 'call', days }] })).status, String(days)).toBe(422);
  }
  // A missing or empty number must not be read as 0, as Number('') does, because 0 days clears the
  // log entirely. In the last query the days are valid, and it is the unknown table that is
  // refused.
  for (const query of [
    '',
    '?olderThanDays=',
    '?olderThanDays=x',
    '?olderThanDays=-1',
    '?olderThanDays=0&table=visit',
  ]) {
    expect((await change('DELETE', `/logs${query}`)).status, query).toBe(422);
  }
  // Not equal but at least as many: the requests made meanwhile may be logged as well.
  expect(await rows()).toBeGreaterThanOrEqual(before);
  // The date has the right form, but there is no such day.
  expect((await root.send('/monitor/day-users?date=2027-02-30')).status).toBe(422);
  expect(await ask('/config')).toMatchObject({
    retention: expect.arrayContaining([{ table: 'call', days: 30, defaultDays: 30 }]),
  });
});

test('as many rows go as were estimated, and everybody was here last when they were', async () => {
  const { db } = world.server;
  const { id } = findPersonByMobile(db, home)!;
  await household.send('/profile');
  await settled();
  const seen = lastSeen(db, id);
  const old = new Date(Date.now() - 3 * 86_400_000).toISOString();
  // Makes about half of the calls three days old. A limit of 5 days leaves them all, while a limit
  // of 1 day reaches back to the start of yesterday only and takes them.
  db.sql.run`UPDATE call SET at = ${old} WHERE number % 2 = 0`;
  const estimate = async (days: number) =>
    (await ask(`/logs/preview?olderThanDays=${days}`)).tables.find(({ name }: Doc) => name === 'call').rows;
  expect(await estimate(5)).toBe(0);
  const expected = await estimate(1);
  expect(expected).toBeGreaterThan(0);
  // What is called between estimate and deletion does not disturb the number, since calls of today
  // lie after the limit.
  expect((await change('DELETE', '/logs?olderThanDays=1&table=call')).data).toEqual({ deleted: { call: expected } });
  expect(await estimate(1)).toBe(0);
  // With 0 days the limit is the start of tomorrow, so today's calls go too. When somebody was
  // last here and the totals of the services must survive that.
  await change('DELETE', '/logs?olderThanDays=0');
  expect(lastSeen(db, id)).toBe(seen);
  expect((await ask('/services?days=7')).totals.requests).toBeGreaterThan(0);
});

test('a log of the app’s reports can go, and everybody has still had their first insight', async () => {
  const users = async () => (await usersOf(world.server.db)).filter(({ firstInsight }) => firstInsight !== null).length;
  await household.send('/telemetry/event', { events: [{ name: 'first_aha' }, { name: 'other' }] });
  expect(await users()).toBe(1);
  await change('DELETE', '/logs?olderThanDays=0&table=telemetry');
  const { tables } = await ask('/logs/preview?olderThanDays=0');
  // The estimate counts what would go, not what is there: the rows that lastingReports names are
  // left out of it, and two of them are still found below.
  expect(tables.find(({ name }: Doc) => name === 'telemetry').rows).toBe(0);
  // What comes next is heard, though the log began anew.
  await helper.send('/telemetry/event', { events: [{ name: 'other' }] });
  const { sql } = world.server.db;
  expect(sql.all`SELECT doc ->> 'name' AS name FROM telemetry ORDER BY number`.map(({ name }) => name)).toEqual([
    'first_aha',
    'other',
    'other',
  ]);
});

test('the reports on the product say the same after the log that they rest on was cleared', async () => {
  // Two shown and one tapped make the rate of 50 on a base of 2. The ids end in different numbers,
  // yet all four events have to land under the one code 'step tidy'.
  const events = [
    ...['action_shown', 'action_shown', 'action_tapped'].map((name) => ({ name, props: { id: 'step tidy 140510' } })),
    { name: 'insight_feedback', props: { code: 'step tidy 140509', ref: 'a', vote: 'up' } },
  ];
  await household.send('/telemetry/event', { events });
  const day = isoDateText(Date.now());
  // Two of the entries name no screen and must be passed over without spoiling the good one
  // between them.
  const screens = (views: number) => ({
    days: [{ day, screens: ['?', { screen: '/app/chek/1', views }, { views: 1 }] }],
  });
  // The second report of a day takes the place of the first.
  for (const views of [2, 5]) await household.send('/telemetry/screens', screens(views));
  const reports = async () => [
    (await root.send('/admin/product/insights')).data,
    (await root.send('/admin/analytics/modules')).data,
    (await root.send('/admin/analytics/north-star')).data.metrics.find(
      ({ key }: Doc) => key === 'advice_action_rate_pct',
    ),
    await ask('/screens'),
  ];
  const before = await reports();
  // Checks the figures themselves first, as two empty reports would be equal as well. The views
  // are 5 and not 2 + 5 = 7.
  expect(before).toMatchObject([
    [{ code: 'step tidy', shown: 2, ctaTapped: 1, up: 1 }],
    { modules: [{ module: 'chek', users: 1 }] },
    { value: 50, base: 2 },
    { rows: [{ screen: '/app/chek/1', views: 5, users: 1 }], reporters: 1 },
  ]);
  await change('DELETE', '/logs?olderThanDays=0&table=telemetry');
  expect(await reports()).toEqual(before);
});

test('a service is measured against what was asked of it by this hour before, and not against the whole day', async () => {
  const yesterday = Date.now() - 86_400_000;
  const [early, late] = [new Date(yesterday).setHours(0, 0, 0, 0), new Date(yesterday).setHours(23, 59, 59, 999)];
  const call = { personId: null, method: 'GET', route: '/dong', status: 200, ms: 1 };
  const caller = { ip: '', device: '', platform: '', version: '' };
  // Written past the HTTP layer, because a real request could not lie in the past. Of the three
  // calls only the one at midnight came before this hour, hence 1 and not 3.
  for (const at of [early, late, late]) keepCall(world.server.db, { ...call, ...caller, at: new Date(at) });
  const { services } = await ask('/services?days=1');
  expect(services.find(({ method, route }: Doc) => method === 'GET' && route === '/dong').prevRequests).toBe(1);
});

test('traffic of a past period is that period’s, and not that of the latest days', async () => {
  const at = new Date(Date.now() - 20 * 86_400_000);
  const call = { at, personId: null, method: 'GET', route: '/dong', status: 200, ms: 1 };
  keepCall(world.server.db, { ...call, ip: '10.0.0.7', device: '', platform: '', version: '' });
  // The period ends at the very moment of the call, so the end has to belong to it and the call to
  // fall into the last bucket.
  const [from, to] = [new Date(+at - 86_400_000).toISOString(), at.toISOString()];
  for (const bucket of ['day', 'hour']) {
    const { summary, timeseries } = await ask(`/traffic?bucket=${bucket}&from=${from}&to=${to}`);
    expect(summary, bucket).toMatchObject({ totalRequests: 1, uniqueIps: 1, uniqueUsers: 0 });
    expect(timeseries.at(-1).total, bucket).toBe(1);
  }
});

test.each([
  'No answer for 09125556677',
  'No answer for +989125556677.',
  'No answer for 989125556677',
  'No answer for 9125556677',
  'پیامک به ۰۹۱۲۵۵۵۶۶۷۷ نرسید',
  'connect ECONNREFUSED 10.1.2.3:443',
  'connect ECONNREFUSED ::1:443',
  'from 2001:db8::7',
])('an error names nobody: %s', (message) => {
  // The first check wants the mark of something left out, the second that no long run of Latin or
  // Persian digits and no piece of an address remains. A port such as 443 is short enough to stay.
  expect(withoutPeople(message)).toMatch(/…/);
  expect(withoutPeople(message)).not.toMatch(/\d{5}|[۰-۹]{5}|10\.1|::/);
});

test('who may not see addresses and phone numbers finds none, in no report and in no news', async () => {
  const told: string[] = [];
  const { db, realtime } = world.server;
  const reader = findPersonByMobile(db, '09120000002')!;
  // News may be a function of who reads it, so it is worked out for this reader as a real line
  // would do, and kept as text to be searched.
  vi.spyOn(realtime, 'publish').mockImplementation((_topic, type, news) => {
    told.push(JSON.stringify([type, typeof news === 'function' ? news(reader) : news]));
  });
  // Six failed logins of one number from one address fill the reports on suspicious addresses and
  // on codes; the counts at the end rest on this.
  for (let times = 0; times < 6; times++) {
    await world.call('/auth/login/mobile/request', { mobile: home });
    await world.call('/auth/login/mobile/verify', { mobile: home, code: '000000' });
  }
  await household.push('create', 'transaction', 'bread', { mablagh: '1000', tarikh: new Date().toISOString() });
  await fail('/profile');
  await settled();
  const now = Date.now();
  const hours = `from=${new Date(now - 86_400_000).toISOString()}&to=${new Date(now).toISOString()}`;
  const { id } = findPersonByMobile(db, home)!;
  const [{ fingerprint }] = (await ask('/error-groups?status=all')).groups;
  const service = 'route=/profile&method=GET';
  const reports =
    `/events /daily /business /suspicious /otp-abuse /day-users /users /user-activity?userId=${id} /platforms
    /heatmap /screens /error-groups?status=all /error-groups/${fingerprint} /services /services/detail?${service}
    /endpoint-activity?${service} /traffic?bucket=hour&${hours} /traffic?bucket=day&${hours} /errors /jobs /dependencies /sync
    /alert-history /infra /log-size /config`.split(/\s+/);
  for (const path of ['', ...reports]) {
    const { status, data } = await helper.send(`/monitor${path}`);
    // A refused report would name nobody either, and so pass the search below without having been
    // tested.
    expect(status, path).toBe(200);
    told.push(JSON.stringify([path, data]));
  }
  // How long a request took may hold the same digits.
  expect(told.filter((text) => /(?<![\d.])0912\d{7}|127\.0\.0\.1/.test(text))).toEqual([]);
  // Had nothing been published, the search would have found nothing for the wrong reason.
  for (const type of ['request', 'security', 'audit']) {
    expect(
      told.some((text) => text.startsWith(`["monitor.${type}"`)),
      type,
    ).toBe(true);
  }
  // Root gets the address and the number from the same reports, which proves that there was
  // something to withhold from the helper.
  expect(await ask('/suspicious')).toMatchObject([{ ip: '127.0.0.1', attempts: 6, identities: 1 }]);
  expect(await ask('/otp-abuse')).toMatchObject([{ receiver: home }]);
});
