/*
 * Two phones are played against one real test server: requests sent straight through `device`
 * stand for the other phone, while the app's own store reaches the same server through a client
 * built on the same device. Each test starts a new app store over an empty memory store, then
 * compares what the server holds, what the store holds and which changes were given up. The server
 * lives for the whole run, so the tests keep apart by using different reminder ids.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { apiClientProvider, type TokenStore, tokenStoreProvider } from '#core/network/index.ts';
import { clientTo } from '#core/network/testing.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { phone } from '#core/platform/phone.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, buildEnvironment } from '#core/state/environment.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { storeIsOpen } from '#core/storage/connection.ts';
import { changeGivenUp, type GivenUp, queueProvider, retryQueued, syncFresh, whenRead } from '#core/storage/index.ts';
import { memoryPort } from '#core/storage/testing/memory-store.ts';
import { startServer } from '#server/testing.ts';
import { datedReminders, reminderDuesProvider } from './reminders.ts';

/**
 * Filled in by `beforeAll`, so they can be read inside a test or a helper it calls, but not while
 * the module loads.
 */
let world: Awaited<ReturnType<typeof startServer>>;
let device: Awaited<ReturnType<typeof world.device>>;
beforeAll(async () => {
  world = await startServer();
  device = await world.device('09121110064');
});
afterAll(() => world.app.close());

/**
 * This storage reports no entries and drops what is written to it, so no saved choice gets into a
 * test.
 */
const preferences = loadKeyValueStore({ length: 0, setItem() {} } as unknown as Storage);

/** Somebody looks at the dues on a phone that starts with an empty store; gives what they see. */
function lookAtDues() {
  startAppStore([
    override(kvStoreProvider, preferences),
    override(appEnvironmentProvider, buildEnvironment('http://localhost')),
    override(tokenStoreProvider, {} as TokenStore),
  ]);
  // The client can only be set once the store has started, and before the dues are subscribed to
  // below, since that starts the reading.
  appStore().set(apiClientProvider, clientTo(device.send));
  const user = { userId: 'sara', firstName: '', lastName: null, mobile: '', hasPassword: false };
  appStore().set(sessionControllerProvider, SignedIn(user));
  storeIsOpen(memoryPort());
  // The empty listener keeps the atom mounted in Jotai, so it goes on following the list while the
  // returned function merely reads its present value.
  appStore().sub(reminderDuesProvider, () => {});
  return () => appStore().get(reminderDuesProvider);
}

test('nobody says that nothing is due before the server was heard once', async () => {
  // Set before the store starts, so that its first reading already fails. Undefined means not read
  // yet and 'failed' means not reachable; an empty list would wrongly say that nothing is due.
  phone.online = false;
  const unheard = lookAtDues();
  expect(unheard()).toBeUndefined();
  await expect.poll(unheard).toBe('failed');

  phone.online = true;
  const at = new Date(Date.now() + 86_400_000).toISOString();
  await device.send('/reminder/custom', { id: 'insurance', title: 'Insurance', at });
  // `lookAtDues` runs once here, with a new empty store, and the poll repeats only the function it
  // returned.
  await expect.poll(lookAtDues()).toMatchObject([{ kind: 'reminder', id: 'insurance', flow: 'none' }]);
});

test('a rename and a new date from two phones both stay; of two names, the person is asked for one', async () => {
  const [at, nextMonth] = [1, 30].map((days) => new Date(Date.now() + days * 86_400_000).toISOString());
  const before = { title: 'Insurance', type: 'custom', payload: '', at, active: true };
  await device.send('/reminder/custom', { id: 'car', ...before });
  lookAtDues();
  await datedReminders.refresh();
  // Kept as the record before either phone changed it. The saves below pass it as their base,
  // which shows what this phone itself changed.
  const opened = (await datedReminders.find('car'))!;
  const there = async () =>
    (await device.send('/reminder/custom')).data.data.find(({ id }: { id: string }) => id === 'car');

  await device.send('/reminder/custom/edit/car', { ...before, at: nextMonth, before });
  // The saved record still carries the old date, but against its base only the title differs. So
  // the new date from the other phone is not put back.
  await datedReminders.save({ ...opened, title: 'Car insurance' }, opened);
  await syncFresh();
  expect(await there()).toMatchObject({ title: 'Car insurance', at: nextMonth });
  expect(await datedReminders.find('car')).toMatchObject({ title: 'Car insurance', at: nextMonth });

  const told: GivenUp[] = [];
  // Listening starts after the merge above, so `told[0]` is the disputed title and `told[1]` the
  // change to a deleted reminder.
  changeGivenUp.listen((change) => told.push(change));
  await device.send('/reminder/custom/edit/car', { title: 'Hers' });
  // The base still says 'Insurance' while the server now says 'Hers': both sides changed the same
  // field, so this change is given up and the store shows the server's title.
  await datedReminders.save({ ...opened, title: 'His' }, opened);
  await syncFresh();
  expect(told).toMatchObject([{ isDisputed: true }]);
  expect(await datedReminders.find('car')).toMatchObject({ title: 'Hers', at: nextMonth });
  // Retrying the given up change is the person's answer: 'His' now replaces 'Hers', and the date
  // stays.
  await retryQueued(told[0]!.opId);
  await syncFresh();
  expect(await there()).toMatchObject({ title: 'His', at: nextMonth });

  await device.send('/reminder/custom/delete/car', {});
  const held = (await datedReminders.find('car'))!;
  await datedReminders.save({ ...held, title: 'Still wanted' }, held);
  await syncFresh();
  expect(told.slice(1)).toMatchObject([{ isDeleted: true }]);
  expect(await datedReminders.find('car')).toBeUndefined();
  // Here the retry brings the deleted reminder back, with the date it had.
  await retryQueued(told[1]!.opId);
  await syncFresh();
  expect([await there(), await datedReminders.find('car')]).toMatchObject(
    Array(2).fill({ title: 'Still wanted', at: nextMonth }),
  );
});

test('a change that came too late waits for the person, who decides about it also by changing the same again', async () => {
  const at = new Date(Date.now() + 86_400_000).toISOString();
  await device.send('/reminder/custom', { id: 'tyres', title: 'Tyres', type: 'custom', payload: '', at, active: true });
  lookAtDues();
  await datedReminders.refresh();
  // Reads the record anew for each change, so the base is what the store holds at that moment.
  const change = async (changes: { title?: string; active?: boolean }) => {
    const opened = (await datedReminders.find('tyres'))!;
    await datedReminders.save({ ...opened, ...changes }, opened);
  };
  const undecided = async () => (await whenRead(queueProvider)).filter(({ status }) => status === 'failed');

  await device.send('/reminder/custom/edit/tyres', { title: 'Hers' });
  await change({ title: 'His' });
  await syncFresh();
  // Another field of the same reminder is changed while the title is undecided. It goes through
  // without settling the dispute, so only 'His' is left in the queue as failed.
  await change({ active: false });
  await syncFresh();
  expect(await undecided()).toMatchObject([{ entity: 'reminder', payload: { title: 'His' } }]);
  // Changing the disputed field again is a decision too. The failed entry is gone before any sync.
  await change({ title: 'Ours' });
  expect(await undecided()).toEqual([]);
});
