/*
 * Walks the 'plans' part of the app on one phone and expects no faults back.
 */
import { expect } from 'vitest';
import { faultsInPart } from './accessibility.ts';
import { test, world } from './road.ts';

test('axe finds nothing on any page or sheet of what is owed, planned and shared, in both themes', async ({
  phone,
}) => {
  expect(await faultsInPart(world, phone, 'plans')).toEqual([]);
});
