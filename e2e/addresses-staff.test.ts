/*
 * Signs in the first mobile that provideStaff returns and expects every address to lead where
 * waysOf('staff') says it does.
 */
import { expect } from 'vitest';
import { provideStaff } from '#server/demo/staff.ts';
import { strayed, waysOf } from './addresses.ts';
import { test, world } from './road.ts';

test('every address opens its page or leads where the guard sends the office', async ({ phone }) => {
  await phone.signIn(provideStaff(world.server.db)[0]!);
  expect(await strayed(phone, waysOf('staff'))).toEqual([]);
});
