/*
 * Checks that equal compares by content, that keyOf agrees with it, and that idFromName is
 * deterministic. Each pair in the table is compared in both directions, because equal branches on
 * the type of its first argument.
 */
import { expect, test } from 'vitest';
import { equal, keyOf } from './equal.ts';
import { idFromName } from './ids.ts';

// The two objects holding undefined have one key each and equal values under a lookup; only the
// check for an own property of the same name tells them apart.
test.each([
  [{ a: 1, tags: ['x', 'y'] }, { tags: ['x', 'y'], a: 1 }, true],
  [{ tags: ['x', 'y'] }, { tags: ['y', 'x'] }, false],
  [{ a: undefined }, { b: undefined }, false],
  [{ a: null }, {}, false],
  [new Set(['x', 'y']), new Set(['y', 'x']), true],
  [new Set(['x']), ['x'], false],
  [new Map([['x', [1]]]), new Map([['x', [1]]]), true],
  [new Map([['x', 1]]), new Map([['x', 2]]), false],
  [new Date(5), new Date(6), false],
  [new URL('https://a.b/'), new URL('https://c.d/'), false],
  ['2024-03-20T00:00:00.000Z', '2024-03-20T00:00:00.000', false],
])('%o and %o: %s', (a, b, same) => expect([equal(a, b), equal(b, a)]).toEqual([same, same]));

test('equal values share one key', () => {
  // Names are sorted at every depth, so both sides become {"a":null,"b":[1,{"c":3,"d":2}]}.
  expect(keyOf({ b: [1, { d: 2, c: 3 }], a: null })).toBe(keyOf({ a: null, b: [1, { c: 3, d: 2 }] }));
  // Quotation marks keep the number apart from the text: {"a":1} against {"a":"1"}.
  expect(keyOf({ a: 1 })).not.toBe(keyOf({ a: '1' }));
});

test('every device derives the same identifier from a name', async () => {
  const dns = '6ba7b810-9dad-11d1-80b4-00c04fd430c8';
  // A fixed result, not a second call, is compared, so a change of algorithm fails here even if it
  // is consistent with itself.
  expect(await idFromName(dns, 'www.example.com')).toBe('2ed6657d-e927-568b-95e1-2665a8aea6a2');
});
