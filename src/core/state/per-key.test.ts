/*
 * Checks both ways of holding a value for each key: one keeps all it made, the other drops what
 * nobody holds, which shows only after a forced garbage collection.
 */
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { expect, test } from 'vitest';
import { perKey, perKeyInUse } from './per-key.ts';

setFlagsFromString('--expose-gc');
const collectGarbage = runInNewContext('gc') as () => void;

test('a key of several words keeps them apart', () => {
  const sums = perKey((unit: string, days: number | null) => ({ unit, days }));
  expect(sums('a', 1)).toBe(sums('a', 1));
  expect([sums('a 1', null), sums('a', 1), sums('a', null)]).toEqual([
    { unit: 'a 1', days: null },
    { unit: 'a', days: 1 },
    { unit: 'a', days: null },
  ]);
});

test('what somebody holds stays the same for everybody; what nobody holds is forgotten', async () => {
  const made: string[] = [];
  const answers = perKeyInUse((word: string) => {
    made.push(word);
    return { word };
  }, 2);
  const shown = answers('shown');
  for (const word of ['left', 'b', 'c']) answers(word);
  // Whatever was made in this turn of the loop is kept until it ends.
  await new Promise((resolve) => setTimeout(resolve));
  collectGarbage();
  expect(answers('shown')).toBe(shown);
  // With room for two, the calls so far leave c and shown in the latest ones. So c is still the
  // old object, while left was held by nobody and has to be made a second time.
  for (const word of ['c', 'left']) answers(word);
  expect(made).toEqual(['shown', 'left', 'b', 'c', 'left']);
});
