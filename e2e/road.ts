// What every road begins with: a world of its own, and a phone with the hands that hold it for each test that asks.
import { afterAll, afterEach, beforeEach, expect, test as plainTest } from 'vitest';
import { handsOf, openWorld, phones } from './world.ts';

export const world = await openWorld();
afterAll(() => world.close());

// A phone that was opened for one test is closed with it, after its last sight was taken.
beforeEach(({ onTestFinished }) => {
  const lasting = new Set(phones);
  onTestFinished(async () => {
    await Promise.all([...phones].filter((phone) => !lasting.has(phone)).map((phone) => phone.close()));
  });
});

afterEach(() => {
  expect(world.errors.splice(0), 'went wrong unseen').toEqual([]);
});

export const test = plainTest.extend('phone', () => world.newPhone()).extend('hands', ({ phone }) => handsOf(phone));
