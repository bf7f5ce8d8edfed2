/*
 * Runs requests against a started server, as a device would send them, to check how a due is put
 * off and how a debt keeps the name of its contact. The tests share one server, and each takes a
 * device with a number of its own.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

test('only a payment that is there can be put off, in words that are known', async () => {
  const device = await world.device('09121110062');
  const path = '/recurring-transaction/confirm/rent';
  const answer = { answer: 'not_yet', dueDate: '2026-01-01T09:00:00.000Z' };
  // The answer itself is valid here, so the 404 can only come from the missing payment.
  expect((await device.send(path, answer)).status).toBe(404);
  const dates = { startDate: answer.dueDate, nextRunAt: answer.dueDate };
  await device.push('create', 'recurring-transaction', 'rent', { title: 'Rent', mablagh: '5', ...dates });
  expect((await device.send(path, { answer: 'never' })).status).toBe(422);
  expect((await device.send(path, answer)).status).toBe(200);
});

test('a debt keeps the name of its person, also after they were deleted from the contacts', async () => {
  const device = await world.device('09121110063');
  await device.push('create', 'contract', 'reza', { firstName: 'Reza', lastName: 'Old' });
  const { serverEntity } = await device.push('create', 'talab', 'debt', { mablagh: '5', mokhatabId: 'reza' });
  expect(serverEntity.mokhatab).toMatchObject({ id: 'reza', lastName: 'Old' });
  await device.push('update', 'contract', 'reza', { lastName: 'New' });
  const { sideEffects } = await device.push('delete', 'contract', 'reza');
  // The new last name shows that the debt keeps the contact as it was when deleted.
  expect(sideEffects.talab).toMatchObject([{ id: 'debt', mokhatab: { firstName: 'Reza', lastName: 'New' } }]);
});
