/*
 * Starts the real app on a temporary directory, signs somebody up through injected calls, and
 * reads back what was stored about those calls. The app has to close before the tables are read:
 * calls noted within the last second may still wait in memory, and closing writes them out.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { buildApp } from '#server/app.ts';
import { openDatabase } from '#server/store/database.ts';
import { lastSeen } from './calls.ts';

test('calls are noted by their pattern, also the last ones before an end, and nothing of what they said', async () => {
  const dataDir = mkdtempSync(join(tmpdir(), 'varnu-'));
  // The spy still lets messages through. Errors in listeners and unforeseen failures of calls are
  // logged rather than thrown, so the check at the end is what notices them.
  const error = vi.spyOn(console, 'error');
  const { app, server } = await buildApp({ dataDir });
  const call = async (url: string, body?: object, headers = {}) =>
    (
      await app.inject({ method: body ? 'POST' : 'GET', url: `/api/v1${url}`, headers, ...(body && { payload: body }) })
    ).json();
  const mobile = '09121110061';
  await call('/auth/mobile/check', { mobile });
  const code = server.network.lastCode(mobile);
  const { data } = await call('/auth/register/mobile/verify', { mobile, code });
  const headers = { authorization: `Bearer ${data.token}`, 'x-app-version': '1.0.54' };
  await call('/hadaf/secret-id/members?name=Sara', undefined, headers);
  // Matches no route and is expected to leave no row: four calls, three entries.
  await call('/no-such-address/secret', undefined, headers);
  await app.close();

  const db = openDatabase(dataDir);
  const calls = db.sql.all`SELECT * FROM call ORDER BY number`;
  expect(calls.map(({ method, route, personId, version }) => [method, route, personId, version])).toEqual([
    ['POST', '/auth/mobile/check', null, ''],
    ['POST', '/auth/register/mobile/verify', null, ''],
    ['GET', '/hadaf/:id/members', data.userId, '1.0.54'],
  ]);
  // The daily totals and visits outlive single calls, so they are searched too.
  const kept = JSON.stringify([calls, db.sql.all`SELECT * FROM routeDay`, db.sql.all`SELECT * FROM visit`]);
  for (const secret of [mobile, code!, data.token, data.refreshToken, 'secret', 'Sara'])
    expect(kept).not.toContain(secret);
  expect(Date.now() - Date.parse(lastSeen(db, data.userId)!)).toBeLessThan(60_000);
  expect(error).not.toHaveBeenCalled();
  db.close();
  rmSync(dataDir, { recursive: true });
});
