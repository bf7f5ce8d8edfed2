// The page's side: live lists, whose data the store holds, and when the server is asked.
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Contract } from '#core/model/records/contract.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { apiClientProvider } from '#core/network/index.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { phone } from '#core/platform/phone.ts';
import { appStore, renewAppStore } from '#core/state/app-store.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, SignedOut, sessionControllerProvider } from '#core/state/session.ts';
import { askWithinPeriod, storeIsOpen } from './connection.ts';
import {
  bootstrappedProvider,
  collections,
  laterDeletion,
  queueProvider,
  recordSyncStatesProvider,
  requestSync,
  startSync,
  syncFresh,
  syncStatusProvider,
  waitingDeletions,
  whenRead,
} from './index.ts';
import { restartLists } from './live-lists.ts';
import { memoryPort } from './testing/memory-store.ts';
import { clientOf, ServerModel } from './testing/server-model.ts';

let server: ServerModel;
/**
 * Requests to `/sync/pull-all`, which the tests below take as the number of runs.
 */
let pushes: number;
let isReachable: boolean;

/**
 * Session and client both live in the app store, so the tests call this again after each
 * `renewAppStore`.
 */
const signIn = (userId: string) => {
  const user = { userId, firstName: '', lastName: null, mobile: '', hasPassword: false };
  appStore().set(sessionControllerProvider, SignedIn(user));
  const client = clientOf(server, async () => (isReachable ? undefined : 'request lost'));
  const counted: typeof client.request = (path, ...rest) => {
    // Counted before the request goes out, so that attempts without a network count as well.
    if (path === '/sync/pull-all') pushes++;
    return client.request(path, ...rest);
  };
  appStore().set(apiClientProvider, { ...client, request: counted });
};

const people = collections.contract;
/**
 * The first look gives undefined and starts the reading; tests that need the list settle before
 * they look again.
 */
const shown = () => appStore().get(people.listProvider);
const names = () => shown()?.map(({ firstName }) => firstName);
const person = (id: string, firstName: string) => Contract.read({ id, firstName });

// The app store is renewed before anything is set in it, and signing in comes last. Time is faked
// and stands still until a test moves it, so waits can be checked to the millisecond.
beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.useFakeTimers({ shouldAdvanceTime: false });
  server = new ServerModel();
  pushes = 0;
  isReachable = true;
  renewAppStore();
  storeIsOpen(memoryPort());
  appStore().set(kvStoreProvider, loadKeyValueStore({ length: 0, setItem() {} } as unknown as Storage));
  signIn('parisa');
});
afterEach(() => {
  vi.useRealTimers();
});

/** Lets everything happen that waits for no timer. */
const settle = () => vi.advanceTimersByTimeAsync(0);

test('a live list shows a save at once and keeps what did not change as the same objects', async () => {
  expect(shown()).toBeUndefined();
  await people.create(person('a', 'A'), person('b', 'B'));
  await settle();
  const before = shown()!;
  await people.save(person('b', 'B2'));
  expect(names()).toEqual(['A', 'B2']);
  // Compared by identity: record `a` was not touched, so it must be the very same object, and
  // whatever compares by reference sees no change.
  expect(shown()![0]).toBe(before[0]);
  const afterSave = shown();
  // The server's copy says the same in more words: nothing changed for whoever looks at the list.
  await syncFresh();
  await vi.advanceTimersByTimeAsync(1000);
  expect(shown()).toBe(afterSave);
  await people.remove('a');
  expect(names()).toEqual(['B2']);
});

test('what every household is given is called as its reader does, and keeps the name that it has in the records', async () => {
  const { listProvider, create, save, find } = collections['transaction-category'];
  const called = () =>
    appStore()
      .get(listProvider)
      ?.map(({ name }) => name);
  called();
  await create(
    TransactionCategory.read({ id: 'bread', name: 'نان' }),
    TransactionCategory.read({ id: 'own', name: 'قلک' }),
  );
  appStore().set(localeControllerProvider, 'en');
  await settle();
  expect(called()).toEqual(['Bread', 'قلک']);
  const [bread, own] = appStore().get(listProvider)!;
  // Saved as shown in English. `Bread` goes back to the recorded نان, since it is only the
  // reader's word for it; `Piggy bank` stands for no given name and is kept as written.
  await save({ ...bread!, sortOrder: 5 }, { ...own!, name: 'Piggy bank' });
  expect(called()).toEqual(['Bread', 'Piggy bank']);
  expect(await find('bread')).toMatchObject({ name: 'نان', sortOrder: 5 });
  await save({ ...bread!, name: 'Toast' });
  appStore().set(localeControllerProvider, 'fa');
  expect(called()).toEqual(['Toast', 'Piggy bank']);
});

test('a long list shows its newest records long before the rest, with what is saved meanwhile', async () => {
  const port = memoryPort();
  const rest = Promise.withResolvers<void>();
  storeIsOpen({
    async call(name, args, ...more) {
      if (name === 'readList' && args[1]) await rest.promise;
      return port.call(name, args, ...more);
    },
  });
  const { create, listProvider, beginningProvider } = collections.transaction;
  // Seven and 300 share no divisor, so the 300 records fall on 300 different days, out of order:
  // index 1 gives day 7, index 43 gives 301 % 300 = 1. The newest 200 are thus not simply the last
  // ones created.
  const dayOf = (index: number) => new Date(Date.UTC(2020, 0, (index * 7) % 300)).toISOString();
  const expense = (index: number, tarikh = dayOf(index)) => Transaction.read({ id: `${index}`, tarikh });
  await create(...Array.from({ length: 300 }, (_, index) => expense(index)));
  const days = () =>
    appStore()
      .get(beginningProvider)
      ?.map(({ tarikh }) => tarikh!);
  days();
  await settle();
  expect(days()).toEqual(
    Array.from({ length: 300 }, (_, index) => dayOf(index))
      .sort()
      .reverse()
      .slice(0, 200),
  );
  await create(expense(300, '2030-01-01T00:00:00.000Z'));
  await settle();
  expect(days()![0]).toMatch(/^2030/);
  expect(appStore().get(listProvider)).toBeUndefined();

  rest.resolve();
  await settle();
  const ids = appStore()
    .get(listProvider)!
    .map(({ id }) => id);
  // The record saved during the wait could come in twice, as a change and with the parts read
  // later; 300 + 1 distinct ids rule that out.
  expect(ids).toHaveLength(301);
  expect(new Set(ids).size).toBe(301);
});

test('the last months and years of a long list are told before the rest is read, and never by halves', async () => {
  const port = memoryPort();
  const rest = Promise.withResolvers<void>();
  let parts = 0;
  storeIsOpen({
    async call(name, args, ...more) {
      // The first part reaches behind the last two months, the second behind the last year, the third behind the one before.
      if (name === 'readList' && args[0] === 'transaction' && ++parts > 3) await rest.promise;
      return port.call(name, args, ...more);
    },
  });
  const { create, lastMonthsProvider, lastYearProvider, lastYearsProvider } = collections.transaction;
  const dayOf = (ago: number) => new Date(Date.now() - ago * 86_400_000).toISOString();
  // Two records a day, 1500 days back. The first 200 reach 100 days back, 800 reach 400 and 1800
  // reach 900, which covers two months, one year and two years in turn.
  await create(...Array.from({ length: 3000 }, (_, ago) => Transaction.read({ id: `${ago}`, tarikh: dayOf(ago / 2) })));
  const read: (readonly [string, number | undefined])[] = [];
  const note = (name: string, list: typeof lastYearProvider) =>
    appStore().sub(list, () => read.push([name, appStore().get(list)?.length]));
  const stops = [note('months', lastMonthsProvider), note('year', lastYearProvider), note('years', lastYearsProvider)];
  await settle();
  // Each list is told once, with all that had been read by then, as soon as the reading reaches
  // behind its own span. A further entry with undefined or a smaller number would mean that it was
  // told too early.
  expect(read).toEqual([
    ['months', 200],
    ['year', 800],
    ['years', 1800],
  ]);
  rest.resolve();
  await settle();
  for (const stop of stops) stop();
  expect(read.slice(3)).toEqual([
    ['months', 3000],
    ['year', 3000],
    ['years', 3000],
  ]);
});

test('in a long list one’s own change stands at once, before whatever follows from the whole list', async () => {
  const newest = () => appStore().get(people.beginningProvider)!;
  expect(shown()).toBeUndefined();
  await people.create(...Array.from({ length: 1000 }, (_, index) => person(`${index}`, 'A')));
  await vi.advanceTimersByTimeAsync(1000);
  let isSaved = false;
  const saving = people.save(person('5', 'B')).then(() => (isSaved = true));
  await settle();
  const hasChanged = (list: readonly Contract[]) => list.some(({ firstName }) => firstName === 'B');
  // The short beginning has the change without any time passing; the whole list and the promise of
  // `save` still wait.
  expect([hasChanged(newest()), hasChanged(shown()!), isSaved]).toEqual([true, false, false]);
  // Another one comes in before the first is shown everywhere.
  const removing = people.remove('6');
  await settle();
  await vi.advanceTimersByTimeAsync(300);
  await Promise.all([saving, removing]);
  expect([hasChanged(shown()!), shown()!.length, newest()]).toEqual([true, 999, shown()]);
});

test('a change shows in its list and in the queue in one step: balances would count it twice, or not at all', async () => {
  const lengths = () => [shown()?.length, appStore().get(queueProvider)?.length] as const;
  await people.create(...Array.from({ length: 1000 }, (_, index) => person(`${index}`, 'A')));
  const seen = new Set<string>();
  // Looks at both lengths whenever either list tells of a change, so a moment in which only one
  // had moved would be kept as `999 1000` or `1000 999`.
  const note = () => seen.add(lengths().join(' '));
  const stops = [people.listProvider, queueProvider].map((list) => appStore().sub(list, note));
  await settle();
  expect(lengths()).toEqual([1000, 1000]);
  seen.clear();
  // The creation of this record was never sent, so its removal takes the entry from the queue
  // instead of adding one: 1000 becomes 999 there too.
  void people.remove('5');
  await settle();
  await vi.advanceTimersByTimeAsync(300);
  for (const stop of stops) stop();
  expect([...seen]).toEqual(['999 999']);
});

test('what came shortly before a list was read again stands in it once', async () => {
  expect(shown()).toBeUndefined();
  await settle();
  const record = { id: 'a', doc: { firstName: 'A' }, version: '1' };
  // Written to the store just before the lists start over, so the record can come both as news of
  // the change and with the new reading.
  await askWithinPeriod()('applyPages', [{ kind: 'contract', since: null, next: 1, records: [record] }]);
  restartLists();
  await vi.advanceTimersByTimeAsync(1000);
  expect(names()).toEqual(['A']);
});

test('what comes from the server reaches the list, and a record that does not decode is left out', async () => {
  shown();
  server.write('contract', 'a', { firstName: 'A' });
  server.write('contract', 'bad', { firstName: 7 });
  await syncFresh();
  await vi.advanceTimersByTimeAsync(1000);
  expect(names()).toEqual(['A']);
  expect(await people.find('bad')).toBeUndefined();
});

test('whoever hears that everything was fetched finds it in the lists', async () => {
  shown();
  await settle();
  server.write('contract', 'a', { firstName: 'A' });
  const found: unknown[] = [];
  // The names are read inside the listener, at the very moment of the news; a list that followed a
  // step later would still lack the record here.
  appStore().sub(bootstrappedProvider, () => found.push(names()));
  await syncFresh();
  expect(found).toEqual([['A']]);
});

test('another person finds an empty device, the same person finds their unsent work', async () => {
  await people.create(person('a', 'A'));
  renewAppStore();
  signIn('parisa');
  shown();
  await settle();
  expect(names()).toEqual(['A']);
  // Bound to the first person's time on the device. Used after the second one has signed in, it
  // must be refused, or the record would land among another's.
  const late = askWithinPeriod();
  renewAppStore();
  signIn('omid');
  shown();
  await settle();
  expect(names()).toEqual([]);
  await expect(async () => late('create', 'contract', [person('x', 'X')])).rejects.toMatchObject({
    reason: 'signedOut',
  });
  appStore().set(sessionControllerProvider, SignedOut);
  await expect(people.create(person('y', 'Y'))).rejects.toMatchObject({ reason: 'signedOut' });
});

test('a deletion that waits for its undo outlives the app, also of several kinds, and ends nobody’s newer work', async () => {
  const port = memoryPort();
  storeIsOpen(port);
  server.write('contract', 'a', { firstName: 'A' });
  server.write('contract', 'b', { firstName: 'B' });
  await syncFresh();
  const request = { collection: 'reminder', entityId: 'r', kind: 'delete', path: '/reminder/delete/r' } as const;
  // One hold covers two contracts and a reminder, so one undo or one carrying out decides over all
  // three.
  laterDeletion(['remove', 'contract', ['a', 'b']], ['change', 'reminder', 'r', null, request]).hold('Gone');
  const undone = laterDeletion(['remove', 'contract', ['a']]);
  undone.hold('Not this one');
  await undone.takeBack();

  // The app is killed and comes back.
  storeIsOpen(port);
  // `b` changes on the server after the deletion was held, so its deletion rests on an older
  // version and ends as a conflict; `a` did not change and goes.
  server.write('contract', 'b', { firstName: 'Brother' });
  await syncFresh();
  const [left, ...others] = await waitingDeletions();
  expect([left, others]).toMatchObject([{ ids: ['a', 'b', 'r'], message: 'Gone' }, []]);
  await left!.deletion.carryOut();
  expect(await waitingDeletions()).toEqual([]);
  await syncFresh();
  expect(server.present('contract')).toMatchObject([{ firstName: 'Brother' }]);
  expect((await whenRead(people.listProvider)).map(({ id }) => id)).toEqual(['b']);
  expect(await whenRead(queueProvider)).toMatchObject([{ entityId: 'b', lastError: 'conflict' }]);
});

test('a burst of changes makes one run, failures are tried again less and less often, the network ends the wait', async () => {
  const stop = startSync();
  await settle();
  expect(pushes).toBe(1);
  appStore().get(syncStatusProvider);
  for (const id of ['a', 'b', 'c']) {
    await people.create(person(id, id));
    await vi.advanceTimersByTimeAsync(300);
  }
  // `a` was made 900 ms ago and is still queued, though a single change goes out after 800:
  // further changes put the run off. The last came 300 ms ago, so the next 800 ms hold exactly one
  // run.
  expect(appStore().get(recordSyncStatesProvider('contract')).get('a')).toBe('queued');
  await vi.advanceTimersByTimeAsync(800);
  expect(pushes).toBe(2);
  expect(appStore().get(syncStatusProvider)).toMatchObject({ phase: 'success', pending: 0 });

  isReachable = false;
  await people.create(person('d', 'D'));
  await vi.advanceTimersByTimeAsync(800);
  // The wait doubles from 5 s to 40 s and then stays at 60 s instead of 80. Ten milliseconds
  // before each end nothing may have gone out, so the waits are checked from both sides.
  const waits = [5, 10, 20, 40, 60, 60];
  for (const seconds of waits) {
    const before = pushes;
    await vi.advanceTimersByTimeAsync(seconds * 1000 - 10);
    expect(pushes, `before ${seconds} s`).toBe(before);
    await vi.advanceTimersByTimeAsync(10);
    expect(pushes, `after ${seconds} s`).toBe(before + 1);
  }
  expect(appStore().get(syncStatusProvider)).toMatchObject({ phase: 'failure', pending: 1 });
  isReachable = true;
  // Only `settle` follows, so the run must start from the news of the network and not from the 60
  // s timer.
  phone.setOnline(true);
  await settle();
  expect(appStore().get(syncStatusProvider)).toMatchObject({ phase: 'success', pending: 0 });

  const before = pushes;
  stop();
  phone.resume();
  await vi.advanceTimersByTimeAsync(100_000);
  expect(pushes).toBe(before);
});

test('while a run waits for a silent server, the person learns of it, and at once when it answers', async () => {
  const client = appStore().get(apiClientProvider);
  const silence = Promise.withResolvers<void>();
  // Each request hangs until `silence` resolves and then goes the usual way, so the run is merely
  // late, not failed.
  const request: typeof client.request = (...asked) => silence.promise.then(() => client.request(...asked));
  appStore().set(apiClientProvider, { ...client, request });
  const phase = () => appStore().get(syncStatusProvider).phase;
  const stop = startSync();
  await vi.advanceTimersByTimeAsync(5000);
  expect(phase()).toBe('running');
  await vi.advanceTimersByTimeAsync(10_000);
  // Somewhere between 5 and 15 s the status turns to failure though the run itself goes on; its
  // late answer still turns it to success, with no time passing in between.
  expect(phase()).toBe('failure');
  silence.resolve();
  await settle();
  expect(phase()).toBe('success');
  stop();
});

test('a failure stays told while the device tries again by itself, not for who asks it to', async () => {
  isReachable = false;
  const stop = startSync();
  await vi.advanceTimersByTimeAsync(1000);
  const client = appStore().get(apiClientProvider);
  const { promise: silence, resolve: answer } = Promise.withResolvers<void>();
  const request: typeof client.request = (...asked) => silence.then(() => client.request(...asked));
  appStore().set(apiClientProvider, { ...client, request });
  const status = () => appStore().get(syncStatusProvider);
  expect(status().phase).toBe('failure');
  // The first run failed near the start, so its 5 s are over by now, at 6 s: the second attempt
  // hangs, and the old error is still told beside `running`.
  await vi.advanceTimersByTimeAsync(5000);
  expect(status()).toMatchObject({ phase: 'running', error: { kind: 'network' } });
  // Asked for from outside, so the old error is cleared, although the hanging attempt has not
  // ended.
  requestSync({ now: true });
  await vi.advanceTimersByTimeAsync(10);
  expect(status()).toMatchObject({ phase: 'running', error: undefined });
  // Set before the answer, because reachability is looked up only when the held request goes on to
  // the client.
  isReachable = true;
  answer();
  await settle();
  expect(status().phase).toBe('success');
  stop();
});
