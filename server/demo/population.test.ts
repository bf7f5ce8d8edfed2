/*
 * Brings a population to life on a test server at chosen moments and counts what is in its tables.
 * One server and its database serve the whole test, so the steps build on each other: a first
 * start, a second at the same moment, one ten days later, and then a sign-in. The clock is faked
 * for the starts alone.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { startServer } from '#server/testing.ts';
import { startPopulation } from './population.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());
afterEach(() => vi.useRealTimers());

/**
 * The absent are members without a single visit.
 */
const count = (query: 'people' | 'visits' | 'absent') => {
  const { sql } = world.server.db;
  const row = {
    people: () => sql.get`SELECT count(*) AS n FROM person WHERE role = 'member'`,
    visits: () => sql.get`SELECT count(*) AS n FROM visit`,
    absent: () => sql.get`SELECT count(*) AS n FROM person
      WHERE role = 'member' AND NOT EXISTS (SELECT 1 FROM visit WHERE personId = id)`,
  }[query]();
  return Number(row!.n);
};
const liveUntil = async (time: string) => {
  // Only the date is faked; timers stay real, because the population waits for setImmediate
  // between its groups and would otherwise hang.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(time) });
  await startPopulation(world.server.db).done;
};

test('600 people came until today, go on at the next start, and get a household when one of them signs in', async () => {
  await liveUntil('2026-05-10T12:00:00Z');
  expect([count('people'), count('absent')]).toEqual([600, 4]);
  const before = count('visits');
  // The same moment again must add no visit.
  await liveUntil('2026-05-10T12:00:00Z');
  expect(count('visits')).toBe(before);
  await liveUntil('2026-05-20T12:00:00Z');
  expect(count('visits')).toBeGreaterThan(before + 1000);
  expect(count('people')).toBeGreaterThan(600);
  // Signing in runs on the real clock.
  vi.useRealTimers();

  const mobile = String(world.server.db.sql.get`SELECT mobile FROM person WHERE role = 'member' LIMIT 1`!.mobile);
  await world.call('/auth/login/mobile/request', { mobile });
  const code = world.server.network.lastCode(mobile);
  const { data } = await world.call('/auth/login/mobile/verify', { mobile, code });
  const headers = { authorization: `Bearer ${data.token}` };
  const pulled = await world.call('/sync/pull', { entity: 'transaction-category' }, headers);
  expect(pulled.data.changes.length).toBeGreaterThan(20);
});
