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
import { queueProvider, syncFresh, whenRead } from '#core/storage/index.ts';
import { memoryPort } from '#core/storage/testing.ts';
import { startServer } from '#server/testing.ts';
import { resetServicesLayout, servicesLayout, servicesLayoutProvider } from './services-layout.ts';

let world: Awaited<ReturnType<typeof startServer>>;
let other: Awaited<ReturnType<typeof world.device>>;
let number = 0;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

const { provider, change } = servicesLayout;
const order = () => appStore().get(servicesLayoutProvider).order;
const orderThere = async () => (await other.send('/services-layout')).data.layout?.order;
const arrange = (...routes: string[]) => change((held) => ({ ...held, order: routes }));

function openFreshPhone() {
  startAppStore([override(kvStoreProvider, loadKeyValueStore({ length: 0, setItem() {} } as unknown as Storage))]);
  appStore().set(apiClientProvider, clientTo(other.send));
  const user = { userId: 'sara', firstName: '', lastName: null, mobile: '', hasPassword: false };
  appStore().set(sessionControllerProvider, SignedIn(user));
  storeIsOpen(memoryPort());
}

beforeEach(async () => {
  phone.online = true;
  other = await world.device(`0912111007${number++}`);
  openFreshPhone();
});

test('what was changed without a network stays, whatever the server has, until it has arrived there', async () => {
  await other.send('/services-layout', { layout: { order: ['old'] } });
  await appStore().set(provider, 'now');
  phone.online = false;
  expect(await arrange('first')).toMatchObject({ ok: true });
  await arrange('latest');
  expect(await whenRead(queueProvider)).toHaveLength(1);
  phone.online = true;
  await appStore().set(provider, 'now');
  expect([order(), await orderThere()]).toEqual([['latest'], ['old']]);
  await syncFresh();
  expect(await orderThere()).toEqual(['latest']);

  await other.send('/services-layout', { layout: { order: ['newer'] } });
  await appStore().set(provider, 'now');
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
  expect(await arrange('guess')).toEqual({ ok: false, error: { kind: 'network' } });
  phone.online = true;
  expect(await arrange('mine')).toEqual({ ok: true, value: { order: ['mine'], nav: ['bar'] } });
});
