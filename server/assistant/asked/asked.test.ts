import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { provideFamily } from '#server/demo/households.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { startServer } from '#server/testing.ts';
import { households } from './households/index.ts';
import { live } from './households/life.ts';
import { scoreOf } from './score.ts';
import { tables } from './tables.ts';

let world: Awaited<ReturnType<typeof startServer>>;
let family: string;
beforeAll(async () => {
  // They speak of Azar and of yesterday: it is Friday, the 11th of Dey.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-01-01T12:00:00+03:30') });
  world = await startServer();
  family = provideFamily(world.server.db);
});
afterAll(async () => {
  vi.useRealTimers();
  await world.app.close();
});

/** No law, but a score: who teaches the ear may lose a few sentences where many are won. In hundredths of each table. */
const leastRight: Readonly<Record<string, number>> = {
  ...{ questions: 88, goingOn: 62, things: 57, spending: 65, singles: 61, plans: 48, formal: 45, conditions: 80 },
  ...{ told: 78, owned: 60, arabic: 69, english: 62 },
  ...{ strangers: 78, strangersInArabic: 79, strangersInEnglish: 83, driver: 90 },
  ...{ shop: 40, farmer: 40, teacher: 40, tailor: 40 },
};

test.each(Object.entries(tables))('people get what their records hold: %s', (name, table) => {
  const { db } = world.server;
  const person = table.household ? live(db, households[table.household]) : findPersonByMobile(db, family)!;
  const { count, right } = scoreOf(db, person, table);
  expect((100 * right) / count).toBeGreaterThan(leastRight[name]!);
});
