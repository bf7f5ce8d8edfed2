/*
 * Makes one write of a mailing fail as on a full disk, and checks that the repeated attempt leaves
 * each person with exactly one notification.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { findPersonByMobile } from '#server/people/people.ts';
import { listRecords } from '#server/store/records.ts';
import { startServer } from '#server/testing.ts';
import { tellMany } from './mailing.ts';

afterEach(() => vi.useRealTimers());

test('news for many that meet a full disk reach everybody once there is room, and nobody twice', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const world = await startServer();
  const { db } = world.server;
  const mobiles = Array.from({ length: 8 }, (_, place) => `0912000050${place}`);
  for (const mobile of mobiles) await world.device(mobile);
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const write = db.transaction;
  let writes = 0;
  vi.spyOn(db, 'transaction').mockImplementation((work) => {
    writes++;
    // The throw leaves the portion before its people are taken off the waiting list, so the whole
    // portion comes again, and whoever already has the record is skipped.
    if (writes === 5) throw Object.assign(new Error('database or disk is full'), { errcode: 13 });
    return write(work);
  });
  const told = tellMany(world.server, {
    name: 'news',
    news: { event: 'advisor.nudge', title: 'News', message: 'Good' },
  });
  // Faked timers stand still by themselves: awaiting `told` first could wait forever.
  await vi.advanceTimersByTimeAsync(10_000);
  await told;
  const heard = mobiles.map((mobile) => listRecords(db, findPersonByMobile(db, mobile)!.id, 'notification').length);
  expect(heard).toEqual(mobiles.map(() => 1));
  expect(writes).toBeGreaterThan(5);
  await world.app.close();
});
