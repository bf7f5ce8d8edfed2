/*
 * Loads the root without signing in, since strayed follows links inside an app already open.
 */
import { expect } from 'vitest';
import { strayed, waysOf } from './addresses.ts';
import { test } from './road.ts';

test('every address opens its page or leads where the guard sends a stranger', async ({ phone }) => {
  await phone.page.goto('/');
  expect(await strayed(phone, waysOf())).toEqual([]);
});
