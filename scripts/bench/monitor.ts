// What watching over the server costs the server.

import { startPopulation } from '#server/demo/population.ts';
import { provideStaff } from '#server/demo/staff.ts';
import type { Call } from '#server/http/calls.ts';
import { keepCall } from '#server/http/calls.ts';
import { startServer } from '#server/testing.ts';
import { once, type Reading, repeat } from './readings.ts';

/** An office that has been at work for over a year, and somebody who may see all of it. */
const office = once(async () => {
  const { server, device } = await startServer();
  await startPopulation(server.db).done;
  const [, root] = provideStaff(server.db);
  return { db: server.db, ask: (await device(root!)).send };
});

const together = 20;

/** For each of the calls that are written at once. */
export async function noteTime(): Promise<Reading> {
  const { db } = await office();
  const person = db.sql.get`SELECT personId FROM visit LIMIT 1`!;
  const call = (number: number): Call => ({
    at: new Date(),
    personId: String(person.personId),
    method: 'GET',
    route: `/bench/${number}`,
    status: 200,
    ms: number,
    ip: '127.0.0.1',
    device: 'bench',
    platform: 'android',
    version: '1',
  });
  return repeat(51, async () => {
    const start = performance.now();
    db.transaction(() => {
      for (let number = 0; number < together; number++) keepCall(db, call(number));
    });
    return { value: (performance.now() - start) / together, mainly: 'writing the notes of a call' };
  });
}

/** All that the page asks of the last 90 days; the pages of the app are counted over 30. */
const reports = ['services', 'users', 'error-groups', 'platforms', 'heatmap', 'daily', 'jobs', 'dependencies', 'sync'];

/** The slowest of them. */
export async function monitorReportTime(): Promise<Reading> {
  const { ask } = await office();
  const readings: Reading[] = [];
  for (const report of reports) {
    readings.push(
      await repeat(9, async () => {
        const start = performance.now();
        await ask(`/monitor/${report}?days=90`);
        return { value: performance.now() - start, mainly: report };
      }),
    );
  }
  return readings.toSorted((a, b) => b.value - a.value)[0]!;
}
