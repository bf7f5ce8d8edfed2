/*
 * Signs in the mobile that provideFamily returns and expects strayed, which gives up after five
 * failures, to find none.
 */
import { expect } from 'vitest';
import { provideFamily } from '#server/demo/households.ts';
import { strayed, waysOf } from './addresses.ts';
import { test, world } from './road.ts';

test('every address opens its page or leads where the guard sends a member', async ({ phone }) => {
  await phone.signIn(provideFamily(world.server.db));
  expect(await strayed(phone, waysOf('member'))).toEqual([]);
});
