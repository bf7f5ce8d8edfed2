// Asks the sentences of some tables. They are spread over several test files, since together they take minutes.
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { provideFamily } from '#server/demo/households.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { startServer } from '#server/testing.ts';
import { households } from './households/index.ts';
import { live } from './households/life.ts';
import { scoreOf } from './score.ts';
import { tables } from './tables.ts';

/**
 * No law, but a score: who teaches the ear may lose a few sentences where many are won.
 * @param leastRight in hundredths of each table
 */
export function testTables(leastRight: Readonly<Record<string, number>>) {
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

  test.each(Object.entries(leastRight))('people get what their records hold: %s', (name, least) => {
    const { db } = world.server;
    const table = tables[name]!;
    const person = table.household ? live(db, households[table.household]) : findPersonByMobile(db, family)!;
    const { count, right } = scoreOf(db, person, table);
    expect((100 * right) / count).toBeGreaterThan(least);
  });
}
