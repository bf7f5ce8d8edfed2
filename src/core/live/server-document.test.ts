// One person with two phones: this one, whose network comes and goes, and another that talks to the server directly.
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { apiClientProvider } from '#core/network/index.ts';
import { clientTo } from '#core/network/testing.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { phone } from '#core/platform/phone.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { storeIsOpen } from '#core/storage/connection.ts';
import { changeGivenUp, type GivenUp, queueProvider, retryQueued, syncFresh, whenRead } from '#core/storage/index.ts';
import { memoryPort } from '#core/storage/testing/memory-store.ts';
import { startServer } from '#server/testing.ts';
import { notificationPreferences } from './notification-preferences.ts';
import { resetServicesLayout, servicesLayout, servicesLayoutProvider } from './services-layout.ts';

/**
 * One server serves all the tests in this file; what keeps them apart is the new device and number
 * that each gets.
 */
let world: Awaited<ReturnType<typeof startServer>>;
let other: Awaited<ReturnType<typeof world.device>>;
/**
 * Goes into the last place of the mobile number, so no test meets what an earlier one left on the
 * server. The number keeps its length for the first ten tests.
 */
let number = 0;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

const { provider, change } = servicesLayout;
/**
 * What this phone shows, whereas `orderThere` asks the server past this phone's own state, and
 * works while `phone.online` is false.
 */
const order = () => appStore().get(servicesLayoutProvider).order;
const orderThere = async () => (await other.send('/services-layout')).data.layout?.order;
/**
 * Replaces the order alone and keeps the rest as held, so `nav` shows whether a change was built
 * on the real layout.
 */
const arrange = (...routes: string[]) => change((held) => ({ ...held, order: routes }));

/**
 * The new store must be started first, since the lines after it write to whatever `appStore()`
 * gives. It also needs `other`, whose `send` carries this phone's calls.
 */
function openFreshPhone() {
  // A storage of length 0 that ignores writes: nothing is remembered from the test before.
  startAppStore([override(kvStoreProvider, loadKeyValueStore({ length: 0, setItem() {} } as unknown as Storage))]);
  appStore().set(apiClientProvider, clientTo(other.send));
  const user = { userId: 'sara', firstName: '', lastName: null, mobile: '', hasPassword: false };
  appStore().set(sessionControllerProvider, SignedIn(user));
  storeIsOpen(memoryPort());
}

beforeEach(async () => {
  // A test that fails while offline would otherwise leave the next one without a network.
  phone.online = true;
  other = await world.device(`0912111007${number++}`);
  openFreshPhone();
});

test('what was changed without a network stays, whatever the server has, until it has arrived there', async () => {
  await other.send('/services-layout', { layout: { order: ['old'] } });
  // Learns the server's layout first; without it the offline changes below would be refused.
  await appStore().set(provider, 'now');
  phone.online = false;
  expect(await arrange('first')).toMatchObject({ ok: true });
  await arrange('latest');
  // Two changes of the same document wait as one entry.
  expect(await whenRead(queueProvider)).toHaveLength(1);
  phone.online = true;
  await appStore().set(provider, 'now');
  // Reading anew while a change waits does not overwrite it: the phone shows its own order and the
  // server still has the old one.
  expect([order(), await orderThere()]).toEqual([['latest'], ['old']]);
  await syncFresh();
  expect(await orderThere()).toEqual(['latest']);

  await other.send('/services-layout', { layout: { order: ['newer'] } });
  await appStore().set(provider, 'now');
  // With nothing left in the queue, the server's answer counts again.
  expect(order()).toEqual(['newer']);

  phone.online = false;
  await resetServicesLayout();
  expect(order()).toEqual([]);
  phone.online = true;
  await syncFresh();
  expect(await orderThere()).toBeUndefined();
});

test('a phone that never learned the arrangement changes none: a guess would destroy the real one', async () => {
  await other.send('/services-layout', { layout: { order: ['real'], nav: ['bar'] } });
  phone.online = false;
  // Refused outright and not queued, as the next change shows: nothing of `guess` turns up in it.
  expect(await arrange('guess')).toEqual({ ok: false, error: { kind: 'network' } });
  phone.online = true;
  // With a network the layout is read before it is changed, so the `nav` set on the other phone
  // survives.
  expect(await arrange('mine')).toEqual({ ok: true, value: { order: ['mine'], nav: ['bar'] } });
});

test('what each phone arranged or muted stays, and both show it', async () => {
  const settings = notificationPreferences.provider;
  const muted = { mutedPush: ['dong'], mutedInbox: [], quietFrom: '', quietTo: '', pushEnabled: true };
  await other.send('/notification/pref', muted);
  await other.send('/services-layout', { layout: { order: ['a', 'b', 'c'], nav: ['a'] } });
  await Promise.all([appStore().set(provider, 'now'), appStore().set(settings, 'now')]);

  phone.online = false;
  await notificationPreferences.change((held) => ({ ...held, mutedPush: [...held.mutedPush, 'budget'] }));
  // Together the two changes add budget and remove dong. Applied to the server's dong and chek,
  // that leaves budget and chek.
  await notificationPreferences.change((held) => ({ ...held, mutedPush: ['budget'] }));
  await arrange('c', 'a', 'b');
  const night = { quietFrom: '23:00', quietTo: '07:00' };
  await other.send('/notification/pref', { mutedPush: ['dong', 'chek'], ...night, before: muted });
  await other.send('/services-layout', { layout: { order: ['a', 'b', 'd'], nav: ['b'] } });

  phone.online = true;
  await syncFresh();
  await expect.poll(() => appStore().get(settings).value).toMatchObject({ mutedPush: ['budget', 'chek'], ...night });
  // This phone had only moved c to the front, and the other removed it and added d. The removal
  // holds, so the move has nothing left to act on.
  await expect.poll(() => appStore().get(provider).value).toEqual({ order: ['a', 'b', 'd'], nav: ['b'] });
  expect((await other.send('/notification/pref')).data).toMatchObject({ mutedPush: ['budget', 'chek'], ...night });
});

test('who set the same as another phone is told, can keep theirs, and loses nothing else', async () => {
  const settings = notificationPreferences.provider;
  const usual = { mutedPush: [], quietFrom: '', quietTo: '' };
  await other.send('/notification/pref', usual);
  await Promise.all([appStore().set(provider, 'now'), appStore().set(settings, 'now')]);
  const told: GivenUp[] = [];
  changeGivenUp.listen((change) => told.push(change));

  phone.online = false;
  // Both phones set the same field to different hours, which cannot be merged; the muted kind is
  // changed here alone and can.
  const [mine, theirs] = ['22:00', '23:00'].map((quietFrom) => ({ quietFrom, quietTo: '07:00' }));
  await notificationPreferences.change((held) => ({ ...held, ...mine, mutedPush: ['dong'] }));
  await arrange('c', 'b', 'a', 'mine');
  await other.send('/notification/pref', { ...theirs, before: usual });
  await other.send('/services-layout', { layout: { order: ['b', 'a', 'c', 'theirs'] } });
  phone.online = true;
  await syncFresh();
  expect(told).toMatchObject([{ isDisputed: true }, { isDisputed: true }]);
  await expect.poll(() => appStore().get(settings).value).toMatchObject({ ...theirs, mutedPush: ['dong'] });
  // The server's order wins where both differ, and `mine` is kept, still right after a as on this
  // phone.
  await expect.poll(order).toEqual(['b', 'a', 'mine', 'c', 'theirs']);

  for (const change of told) await retryQueued(change.opId);
  await syncFresh();
  await expect.poll(() => appStore().get(settings).value).toMatchObject({ ...mine, mutedPush: ['dong'] });
  // After the retry this phone's order wins, and now `theirs` is the one fitted in, behind c as
  // the other phone had it.
  await expect.poll(order).toEqual(['c', 'theirs', 'b', 'a', 'mine']);
  // Keeping one's own version does not raise the same dispute again.
  expect(told).toHaveLength(2);
});
