/*
 * Pins down the exact query for the untouched filter, for people who never signed in, and for most
 * conditions at once.
 */
import { expect, test } from 'vitest';
import { everybody, userQuery } from './user-filter.ts';

test('a filter becomes what the server is asked, and the last day counts whole', () => {
  expect(userQuery(everybody, '')).toEqual({ preloads: 'role' });
  expect(userQuery({ ...everybody, status: 'neverLoggedIn' }, '')).toEqual({ preloads: 'role', neverLoggedIn: 'true' });
  // Months count from zero, so 2 is March. The start of the range is missing, which leaves four
  // slashes in a row.
  const joinedTo = new Date(2026, 2, 21);
  expect(userQuery({ ...everybody, status: 'active', roleId: 'R', source: 'friend', joinedTo }, 'abc')).toEqual({
    'q[enabled]': 'eq//true',
    'q[firstName,lastName,mobile,email]': 'like//abc',
    'q[roleId]': 'eq//R',
    'q[manbaAshnaei]': 'eq//friend',
    'q[createdAt]': `range////${new Date(2026, 2, 21, 23, 59, 59, 999).toISOString()}`,
    preloads: 'role',
  });
});
