import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { provideFamily } from '#server/demo/households.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { startServer } from '#server/testing.ts';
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

/** No law, but a score: who teaches the ear may lose one sentence where many are won. */
const leastRight = 0.75;
const mostWrong = 0.15;

test.each(Object.entries(tables))('most people get what their records hold: %s', (_, table) => {
  const { db } = world.server;
  const { count, right, wrong } = scoreOf(db, findPersonByMobile(db, family)!, table);
  expect(wrong.length > count * mostWrong ? wrong : []).toEqual([]);
  expect(right / count).toBeGreaterThan(leastRight);
});
